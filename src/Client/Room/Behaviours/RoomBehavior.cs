using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// A part of a stage's script: it waits for its conditions, does its work and starts or ends others. The room gives it a turn
/// in each step; one that belongs to all battles of a scene has two.
/// </summary>
public abstract class RoomBehavior : Component
{
    public enum ConditionCheckType
    {
        Any,
        All,
    }

    /// <summary>What a behaviour does to others when it begins or ends.</summary>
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

    /// <summary>Each end counts, so that what a run has begun can tell whether it is still the same.</summary>
    private int ends;
    private bool isEnding;
    private SharedCause? shown;

    /// <summary>The delay counts.</summary>
    private bool startActivateInternal;
    private LFloat passedDelayTime;

    public ConditionCheckType conditionCheckType;

    /// <summary>Simulated seconds from the moment when the conditions hold to the work.</summary>
    public LFloat activeDelay;
    public Action[] actionsOnActivated = [];
    public Action[] actionsOnFinished = [];

    /// <summary>Ends, without its work, when the conditions don't hold at their first test.</summary>
    public bool checkOnce;

    /// <summary>Those on the same object. Without any, only another behaviour's action starts the work.</summary>
    public RoomBehaviorCondition[] conditions { get; private set; } = [];

    /// <summary>Between <see cref="Begin"/> and <see cref="End"/>.</summary>
    public bool isRunning { get; private set; }

    /// <summary>The conditions held in this run, or an action took their place.</summary>
    public bool isActivated { get; private set; }

    /// <summary>Whether each turn tests the conditions.</summary>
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
        if (!isRunning || !isActivated || !startActivateInternal)
            return;
        passedDelayTime += LockstepManager.DeltaTime;
        if (passedDelayTime < activeDelay)
            return;
        startActivateInternal = false;
        OnActivated();
    }

    /// <summary>Starts the behaviour; false while it runs.</summary>
    public virtual bool Begin()
    {
        if (isRunning)
            return false;
        isRunning = true;
        isActivated = false;
        startActivate = conditions.Length > 0;
        return true;
    }

    /// <summary>False when it doesn't run, or is ending already: what happens at the end may ask for it again.</summary>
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

    /// <summary>Starts the work of one that waits, whatever its conditions say, or ends one that works.</summary>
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

    /// <summary>Whether the conditions hold. Those after the deciding one aren't asked: some draw random numbers.</summary>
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

    /// <summary>The conditions hold; the delay is still to come.</summary>
    protected virtual void OnTriggeredInternal() { }

    /// <summary>The work. It may call <see cref="End"/>; the actions that go with the start follow all the same.</summary>
    protected virtual void OnActivatedInternal() { }

    protected virtual void OnFinishedInternal() { }

    /// <summary>Does something in a later step, unless this run is over by then.</summary>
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

    /// <summary>Shows something now or in a later step, even if this run is over by then.</summary>
    protected void ShowAfter(float seconds, System.Action show)
    {
        if (seconds > 0f)
            this.InStepAfter(seconds, show);
        else
            Guard.Run(this, show, static (_, show) => show());
    }

    /// <summary>
    /// What a panel or a camera calls when it is through: on all clients the first one ends this run. Ask for it in a step.
    /// </summary>
    protected System.Action EndWhenShown => (shown ??= new(this, EndShown, () => ends)).InThisRun();

    /// <summary>Tells the author of a stage what he left out.</summary>
    protected void LogMissing(string field) =>
        Log.Warning($"[{SceneObject.Scene.Name}] {SceneObject.Path}: {GetType().Name} has no {field}");

    protected override void OnCreated() => conditions = [.. SceneObject.GetComponents<RoomBehaviorCondition>()];

    protected override void OnEnabled()
    {
        if (isRunning && !isActivated)
            startActivate = conditions.Length > 0;
    }

    /// <summary>The work of one that has begun it goes on.</summary>
    protected override void OnDisabled()
    {
        if (!isActivated)
            startActivate = false;
    }

    /// <summary>A peer may say so before anything was shown.</summary>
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
        startActivateInternal = true;
        passedDelayTime = LFloat.zero;
    }
}
