using Engine;
using Lockstep.Math;

/// <summary>A step of a stage's script: waits for its conditions, does its work and starts or ends others.</summary>
public abstract class RoomBehavior : Component
{
    public enum ConditionCheckType
    {
        Any,
        All,
    }

    /// <summary>What happens to other behaviours.</summary>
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

    public ConditionCheckType conditionCheckType;

    /// <summary>Simulated seconds from the moment when the conditions hold.</summary>
    public LFloat activeDelay;
    public Action[] actionsOnActivated = [];
    public Action[] actionsOnFinished = [];

    /// <summary>Ends when the conditions don't hold at their first test.</summary>
    public bool checkOnce;

    /// <summary>Those on the same object.</summary>
    public RoomBehaviorCondition[] conditions { get; private set; } = [];
    public bool isRunning { get; protected set; }
    public bool isActivated { get; protected set; }

    /// <summary>At the first load.</summary>
    public void BeginRaw()
    {
        Begin();
        OnFixedUpdate();
    }

    public virtual void OnFixedUpdate() { }

    public virtual bool Begin() => false;

    public virtual bool End() => false;

    public void SetActivated(bool act) { }

    protected virtual void OnTriggeredInternal() { }

    protected virtual void OnActivatedInternal() { }

    protected virtual void OnFinishedInternal() { }

    protected override void OnCreated() => conditions = [.. SceneObject.GetComponents<RoomBehaviorCondition>()];
}
