using Engine;

/// <summary>What a behaviour on the same object waits for.</summary>
public abstract class RoomBehaviorCondition : Component
{
    /// <summary>Forgets what has happened so far.</summary>
    public virtual void Clear() { }

    public abstract bool Evaluate();
}
