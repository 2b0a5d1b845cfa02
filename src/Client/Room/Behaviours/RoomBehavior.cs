using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// A part of a stage's script: it waits for its conditions, does its work, and can start or end other behaviours. The
/// room updates it once in each step, global behaviours of a scene twice.
/// </summary>
public abstract class RoomBehavior : Component
{
    public enum ConditionCheckType
    {
        Any,
        All,
    }

    /// <summary>Starts or ends other behaviours when a behaviour begins its work or ends.</summary>
    [Data]
    public class Action
    {
        public enum Type
        {
            Activate,
            Deactivate,
        }

        public Type type;
        public RoomBehavior?[] behavoirs = [];
    }

    /// <summary>The number of ended runs, by which delayed calls recognise whether their run is over.</summary>
    private int ends;
    private bool isEnding;
    private SharedCause? shown;

    /// <summary>Whether <see cref="activeDelay"/> is running.</summary>
    private bool isDelayed;
    private LFloat delayPassed;

    public ConditionCheckType conditionCheckType;

    /// <summary>Simulated seconds between the fulfilment of the conditions and the work.</summary>
    public LFloat activeDelay;
    public Action[] actionsOnActivated = [];
    public Action[] actionsOnFinished = [];

    /// <summary>Ends the behaviour without its work if the conditions aren't fulfilled at the first check.</summary>
    public bool checkOnce;

    /// <summary>The conditions on the same object. Without any, only an action starts the work.</summary>
    public RoomBehaviorCondition[] conditions { get; private set; } = [];

    /// <summary>Between <see cref="Begin"/> and <see cref="End"/>.</summary>
    public bool isRunning { get; private set; }

    /// <summary>Whether the conditions were fulfilled in this run, or an action activated the behaviour.</summary>
    public bool isActivated { get; private set; }

    /// <summary>Whether each update checks the conditions.</summary>
    public bool startActivate { get; private set; }

    /// <summary>Called when the room is loaded for the first time.</summary>
    public void BeginRaw()
    {
        Begin();
        OnFixedUpdate();
    }

    public virtual void OnFixedUpdate()
    {
        if (isRunning && !isActivated && startActivate)
            TestConditions();
        if (!isRunning || !isActivated || !isDelayed)
            return;
        delayPassed += LockstepManager.DeltaTime;
        if (delayPassed < activeDelay)
            return;
        isDelayed = false;
        OnActivated();
    }

    /// <summary>Starts the behaviour; false if it is already running.</summary>
    public virtual bool Begin()
    {
        if (isRunning)
            return false;
        isRunning = true;
        isActivated = false;
        startActivate = conditions.Length > 0;
        return true;
    }

    /// <summary>
    /// Ends the behaviour; false if it isn't running or is already ending, since actions at the end may call this
    /// again.
    /// </summary>
    public virtual bool End()
    {
        if (!isRunning || isEnding)
            return false;
        isEnding = true;
        try
        {
            OnFinshed();
        }
        finally
        {
            ends++;
            isEnding = startActivate = isRunning = isActivated = false;
        }
        return true;
    }

    /// <summary>Starts a waiting behaviour's work, whatever its conditions, or ends a working one.</summary>
    public void SetActivated(bool act)
    {
        if (!isRunning || isEnding || act == isActivated)
            return;
        if (act)
            SetActivatedInternal();
        else
            End();
    }

    public static void DoActions(Action[] actions)
    {
        foreach (Action action in actions)
        {
            foreach (RoomBehavior? behavior in action.behavoirs)
                behavior.OrNone()?.SetActivated(action.type == Action.Type.Activate);
        }
    }

    /// <summary>
    /// Whether the conditions are fulfilled. Stops at the first one that decides, since some draw random numbers.
    /// </summary>
    public bool CheckConditions() =>
        conditionCheckType == ConditionCheckType.Any ? CheckAnyConditions() : CheckAllCnditions();

    public bool CheckAnyConditions() => Array.Exists(conditions, static condition => condition.Evaluate());

    public bool CheckAllCnditions() => Array.TrueForAll(conditions, static condition => condition.Evaluate());

    public void OnTriggered() => OnTriggeredInternal();

    public void OnActivated()
    {
        OnActivatedInternal();
        DoActions(actionsOnActivated);
    }

    public void OnFinshed()
    {
        OnFinishedInternal();
        DoActions(actionsOnFinished);
        foreach (RoomBehaviorCondition condition in conditions)
            condition.Clear();
    }

    /// <summary>Called when the conditions are fulfilled, before the delay.</summary>
    protected virtual void OnTriggeredInternal() { }

    /// <summary>
    /// The behaviour's work. It may call <see cref="End"/>; <see cref="actionsOnActivated"/> run nevertheless.
    /// </summary>
    protected virtual void OnActivatedInternal() { }

    protected virtual void OnFinishedInternal() { }

    /// <summary>Calls a function in a later step, unless this run has ended by then.</summary>
    protected void AfterSeconds(float seconds, System.Action work)
    {
        int run = ends;
        this.InStepAfter(
            seconds,
            () =>
            {
                if (run == ends)
                    work();
            }
        );
    }

    /// <summary>Shows something now or in a later step, even if this run has ended by then.</summary>
    protected void ShowAfter(float seconds, System.Action show)
    {
        if (seconds > 0f)
            this.InStepAfter(seconds, show);
        else
            Guard.Run(this, show, static (_, show) => show());
    }

    /// <summary>
    /// Shows a panel that ends this run when it closes. If the script fails, nobody can close it, so the run ends at once.
    /// </summary>
    protected void ShowUntilClosed(Action<System.Action> show)
    {
        System.Action closed = EndWhenShown;
        if (!Guard.TryTell(show, show => show(closed)))
            closed();
    }

    /// <summary>
    /// The callback for a panel or camera that has finished: its first call on any client ends this run on all clients.
    /// Get it within a simulated step.
    /// </summary>
    protected System.Action EndWhenShown => (shown ??= new(this, EndShown, () => ends)).InThisRun();

    /// <summary>Warns a stage's author about a missing field.</summary>
    protected void LogMissing(string field) =>
        Log.Warning($"[{SceneObject.Scene.Name}] {SceneObject.Path}: {GetType().Name} has no {field}");

    protected override void OnCreated() => conditions = [.. SceneObject.GetComponents<RoomBehaviorCondition>()];

    protected override void OnEnabled()
    {
        if (isRunning && !isActivated)
            startActivate = conditions.Length > 0;
    }

    /// <summary>A behaviour that has already begun its work continues it.</summary>
    protected override void OnDisabled()
    {
        if (!isActivated)
            startActivate = false;
    }

    /// <summary>Undoes its work, such as a lock on all AIs, unless the room ends as well.</summary>
    protected override void OnDestroyed()
    {
        if (BaseRoom.current != null)
            SetActivated(false);
    }

    /// <summary>Another client's callback may arrive before this client has shown anything.</summary>
    private void EndShown()
    {
        if (isActivated)
            End();
    }

    private void TestConditions()
    {
        if (!CheckConditions())
        {
            if (checkOnce)
                End();
        }
        else if (isRunning && !isActivated)
        {
            SetActivatedInternal();
        }
    }

    private void SetActivatedInternal()
    {
        isActivated = true;
        OnTriggered();
        if (activeDelay <= LFloat.zero)
        {
            OnActivated();
            return;
        }
        isDelayed = true;
        delayPassed = LFloat.zero;
    }
}
