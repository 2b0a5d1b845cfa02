using Engine;
using Lockstep.Collision;

/// <summary>
/// The state machine of a simulated object. Its owner ticks it once a simulated step: global triggers first, then the
/// current state's own triggers, then the state acts.
/// </summary>
public partial class Vantrels : AIComponent
{
    /// <summary>
    /// Entered by the first tick or by the first request for another state, and by the object's start and respawn.
    /// </summary>
    public BaseState? initialState;

    /// <summary>
    /// The states; by default all on <see cref="statesObject"/>. A merge of AI templates replaces the array.
    /// </summary>
    public BaseState[] states = [];

    /// <summary>Global triggers: all of them are evaluated in every tick, whatever the current state is.</summary>
    public BaseTrigger[] triggers = [];

    /// <summary>The object that carries the states and their triggers as components.</summary>
    public SceneObject? statesObject;

    /// <summary>Gets the animations that states play, unless <see cref="onPlayAnimation"/> does.</summary>
    public Component? animationCallbackComponent;
    public string animationCallbackMethodName = "";

    /// <summary>Variables that states can change on their entry.</summary>
    public VantrelVariable[] userVariables = [];

    /// <summary>Has no effect: states and triggers that look for targets have distances of their own.</summary>
    [Unread]
    public float sightDistance;

    private AIAnimationStates? foundAnimations;
    private KvTransform? foundTransform;

    /// <summary>While it is false, a tick only enters the initial state, if that is still to be done.</summary>
    public bool isActive { get; private set; }

    /// <summary>Clear it to have the next tick number the states anew and begin with the initial one.</summary>
    [NotData]
    public bool InitStated { get; set; }

    public AIAnimationStates? animationStates => foundAnimations ??= GetComponent<AIAnimationStates>();

    public KvTransform? transform3D => foundTransform ??= GetComponent<KvTransform>();

    public void SetActive(bool active) => isActive = active;

    /// <summary>Numbers states and triggers and enters the initial state, once in a life.</summary>
    public void ChangeInitState()
    {
        if (InitStated || SceneObject.IsResting)
            return;
        InitTriggers();
        for (int i = 0; i < states.Length; i++)
        {
            states[i].stateIndex = i + 1;
            states[i].stateID = ++autoStateID;
            states[i].DoInitTriggerID();
        }
        InitStated = true;
        ChangeActiveState(initialState, null);
    }

    /// <summary>Runs one simulated step of the machine.</summary>
    public void OnFixedUpdate()
    {
        int life = SceneObject.Life;
        ChangeInitState();
        if (!isActive)
            return;
        if (currentState.IsAlive() && currentState.RotatesTowardTarget())
            RotateAgent();
        if (life != SceneObject.Life)
            return;
        foreach (BaseTrigger trigger in triggers)
        {
            if (trigger.CheckEvaluate(this))
                trigger.HandleEvaluate(this);
            if (life != SceneObject.Life)
                return;
        }
        if (currentState.IsAlive() && currentState.HandleReason(this) && life == SceneObject.Life)
            currentState.HandleAction(this);
    }

    /// <summary>
    /// Ends the current state and resets the machine when its object returns to the pool. Until the next life, requests
    /// for a change are ignored.
    /// </summary>
    public void EndLife()
    {
        if (currentState is { isInitialized: true } left)
            Guard.Run(left, this, static (left, machine) => left.EndState(machine));
        currentState = previousState = null;
        InitStated = isActive = isChanging = false;
        next = null;
        changeCount = 0;
        damageMultiplier = 1f;
        transitionRules.Clear();
    }

    /// <summary>
    /// Passes an animation to <see cref="onPlayAnimation"/> or, without one, to the callback component.
    /// </summary>
    public void PlayAnimation(AIAnimationState? animState)
    {
        if (onPlayAnimation != null)
            Guard.Tell(onPlayAnimation, animState);
        else if (animState != null && animationCallbackComponent.IsAlive() && animationCallbackMethodName != "")
            Guard.Run(
                animationCallbackComponent.SceneObject,
                (animationCallbackMethodName, animState),
                static (player, call) => player.SendMessage(call.animationCallbackMethodName, call.animState)
            );
    }

    /// <summary>
    /// Turns the object in each tick of a state that asks for it. This base does nothing: states turn the object
    /// themselves.
    /// </summary>
    public virtual void RotateAgent() { }

    /// <summary>Gathers the states, which others may need before the machine itself is created.</summary>
    internal void FindStates()
    {
        if (states.Length == 0 && statesObject.IsAlive())
            states = statesObject.GetComponents<BaseState>();
    }

    protected override void OnCreated()
    {
        FindStates();
        isActive = true;
    }

    private void InitTriggers()
    {
        foreach (BaseTrigger trigger in triggers)
            trigger.HandleInit(this, objectFinder);
    }
}
