using System.Text;
using Engine;
using Lockstep.Math;

/// <summary>
/// One state of a <see cref="Vantrels"/>. In each tick it looks at its triggers and then acts, unless one of them held.
/// </summary>
public abstract partial class BaseState : AIComponent
{
    /// <summary>Identifies the state in lookups, transition rules and dumps.</summary>
    public string name = "";

    /// <summary>Looked at in their order; the first that holds ends the tick for this state.</summary>
    public BaseTrigger?[] triggers = [];

    public LFloat movementSpeed = LFloat.one;

    /// <summary>Degrees a second.</summary>
    public LFloat rotationSpeed = 360;

    public AIAnimationState?[] animationStates = [null];

    /// <summary>Changes to the machine's variables on entry.</summary>
    public Variable[] variables = [];

    // Templates may set both, without effect: a state's sounds are its audio infos.
    [Unread]
    public bool isEnabled = true;

    [Unread]
    public Sound[] sounds = [];

    [Data]
    public class Sound
    {
        public SoundSample? clip;
        public float volume = 1f;
        public float pitch = 1f;
        public float pitchRandomness;
        public bool loop;
    }

    /// <summary>True from the beginning of the state's entry to the beginning of its exit.</summary>
    [NotData]
    public bool isInitialized { get; set; }

    /// <summary>The number of the state, unique in this process.</summary>
    [NotData]
    public int stateID { get; set; }

    /// <summary>The place in the machine, from 1.</summary>
    [NotData]
    public int stateIndex { get; set; }

    /// <summary>What the last change to this state brought along.</summary>
    [NotData]
    public InitParam initParam { get; set; } = new();

    /// <summary>Entering the state plays an animation.</summary>
    public virtual bool playAnimation => true;

    /// <summary>The state's own triggers aren't evaluated.</summary>
    public virtual bool disableTriggers => false;

    /// <summary>The state's work on entry.</summary>
    public abstract void Init(Vantrels machine, InitParam? param);

    /// <summary>False keeps the state from acting in this tick.</summary>
    public abstract bool Reason(Vantrels machine);

    /// <summary>The state's work in a tick.</summary>
    public abstract void Action(Vantrels machine);

    /// <summary>
    /// The state's work on exit. It undoes what the state did to others even if its own object was destroyed.
    /// </summary>
    public abstract void StateEnded(Vantrels machine);

    /// <summary>Triggers pass over a state that isn't available.</summary>
    public virtual bool Available() => true;

    public virtual bool CanSwitchToState() => true;

    /// <summary>For other callers: the machine itself doesn't ask, and can leave any state.</summary>
    public virtual bool CanSwitchFromState() => true;

    /// <summary>Whether the machine turns its object in each tick, before it looks at any trigger.</summary>
    public virtual bool RotatesTowardTarget() => false;

    /// <summary>The object's next position, for other callers. This base returns the displayed position.</summary>
    public virtual Vector3 GetNextMovement(Vantrels machine) => machine.Transform.Position;

    /// <summary>
    /// While the machine changes states, only another state that leads into death may replace this one.
    /// </summary>
    public virtual bool leadsIntoDeath => false;

    /// <summary>Called just before the state ends for another one, or for itself.</summary>
    public virtual void BeforeSwitchState(BaseState newState) { }

    /// <summary>
    /// Sets <see cref="isInitialized"/> first, so that the state is ended properly even if its entry is interrupted.
    /// </summary>
    public virtual void InitState(Vantrels machine, InitParam? param)
    {
        isInitialized = true;
        initParam.ClearFlags();
        InitObjectFinder(machine.objectFinder);
        InitTriggers(machine);
        Init(machine, param);
        // The entry may have returned the object to its pool, which ends the state.
        if (!isInitialized)
            return;
        ChangeVars(machine);
        if (playAnimation)
            PlayRandomAnimation(machine);
    }

    /// <summary>
    /// Clears <see cref="isInitialized"/> first, so that the state ends only once, even if its exit requests another.
    /// </summary>
    public void EndState(Vantrels machine)
    {
        isInitialized = false;
        foreach (BaseTrigger? trigger in triggers)
            trigger?.HandleUninit(machine);
        StateEnded(machine);
    }

    /// <summary>Whether the state acts in this tick.</summary>
    public bool HandleReason(Vantrels machine) => (disableTriggers || !CheckTriggers(machine)) && Reason(machine);

    public virtual void HandleAction(Vantrels machine) => Action(machine);

    public virtual void PlayRandomAnimation(Vantrels machine)
    {
        if (animationStates.Length > 0)
            machine.PlayAnimation(animationStates[0]);
    }

    /// <summary>Numbers the triggers and their direct sub-triggers.</summary>
    public virtual void DoInitTriggerID()
    {
        foreach (BaseTrigger? trigger in triggers)
        {
            if (trigger == null)
                continue;
            trigger.triggerID = ++Vantrels.autoTriggerID;
            foreach (BaseTrigger sub in trigger.subTriggers)
                sub.triggerID = ++Vantrels.autoTriggerID;
        }
    }

    public virtual void Dump(JsonObject j)
    {
        j["state"] = $"{GetType().Name}({name})";
        j["stateID"] = stateID;
        j["index"] = stateIndex;
        BaseTrigger.Dump(j, "triggers", triggers);
    }

    public virtual void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"{GetType().Name}:{name} ");
        foreach (BaseTrigger? trigger in triggers)
            trigger?.DumpBuffer(sb);
    }

    public override string ToString() => name;

    protected override void OnCreated() => objectFinder.CacheTransforms(TaggedObjectFinder.CachePoint.Created);

    private void InitTriggers(Vantrels machine)
    {
        for (int i = 0; i < triggers.Length; i++)
        {
            if (triggers[i] is not { } trigger)
            {
                Log.Warning($"Null subTrigger in state: {GetDisplayName()}");
                continue;
            }
            trigger.HandleInit(machine, objectFinder);
            trigger.triggerIndex = i + 1;
        }
    }

    /// <summary>True if a trigger holds, even if it leads to no other state.</summary>
    private bool CheckTriggers(Vantrels machine)
    {
        foreach (BaseTrigger? trigger in triggers)
        {
            if (trigger != null && trigger.CheckEvaluate(machine))
                return trigger.HandleEvaluate(machine);
        }
        return false;
    }
}
