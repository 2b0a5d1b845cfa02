using Engine;

namespace EventHandler;

/// <summary>What an event handler waits for. It is asked in each drawn frame.</summary>
public abstract class BaseCondition : Component
{
    /// <summary>Actions of the same group run when the condition holds.</summary>
    public int group;

    /// <summary>Further conditions, one of which has to hold, too.</summary>
    public BaseCondition?[] subConditions = [];

    public abstract void Init();

    public abstract bool Evaluate();

    /// <summary>Does nothing. It is there for conditions that lead on to another state.</summary>
    public virtual void ChangeToTransitionState() { }

    public virtual void BeforeActionExcute() { }

    public virtual void AfterActionExcuted() { }

    public void HandleInit()
    {
        Init();
        ForEachSub(static condition => condition.HandleInit());
    }

    public bool HandleEvaluate() => Enabled && Evaluate() && CheckSubConditions();

    public bool CheckSubConditions() =>
        subConditions.Length == 0
        || Array.Exists(subConditions, static condition => condition.IsAlive() && condition.HandleEvaluate());

    public void BeforeExcuteAction()
    {
        BeforeActionExcute();
        ForEachSub(static condition => condition.BeforeExcuteAction());
    }

    public void AfterExcuteAction()
    {
        AfterActionExcuted();
        ForEachSub(static condition => condition.AfterExcuteAction());
    }

    private void ForEachSub(Action<BaseCondition> call)
    {
        foreach (BaseCondition? condition in subConditions)
        {
            if (condition.IsAlive())
                call(condition);
        }
    }
}
