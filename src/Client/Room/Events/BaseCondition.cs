using Engine;

namespace EventHandler;

/// <summary>What an event handler waits for.</summary>
public abstract class BaseCondition : Component
{
    /// <summary>Actions of the same group run when the condition holds.</summary>
    public int group;

    /// <summary>One of them has to hold, too.</summary>
    public BaseCondition?[] subConditions = [];

    public abstract void Init();

    public abstract bool Evaluate();

    public virtual void ChangeToTransitionState() { }

    public virtual void BeforeActionExcute() { }

    public virtual void AfterActionExcuted() { }
}
