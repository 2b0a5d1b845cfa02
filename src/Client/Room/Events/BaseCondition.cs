using Engine;

namespace EventHandler;

/// <summary>A condition of an event handler, evaluated in each drawn frame.</summary>
public abstract class BaseCondition : Component
{
    /// <summary>When the condition holds, the actions of the same group run.</summary>
    public int group;

    /// <summary>Further conditions. If there are any, at least one of them has to hold as well.</summary>
    public BaseCondition?[] subConditions = [];

    public abstract void Init();

    public abstract bool Evaluate();

    /// <summary>Does nothing. Exists for conditions that switch to another state.</summary>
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
