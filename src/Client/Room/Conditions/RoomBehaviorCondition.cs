using Engine;

/// <summary>What a behaviour on the same object waits for.</summary>
public abstract class RoomBehaviorCondition : Component
{
    public enum CompareType
    {
        Equal,
        Less,
        LessOrEqual,
        Greater,
        GreaterOrEqual,
    }

    /// <summary>Forgets what has happened so far; the behaviour has ended.</summary>
    public virtual void Clear() { }

    /// <summary>Asked in each simulated step while the behaviour waits, unless another condition has decided already.</summary>
    public abstract bool Evaluate();

    protected static bool Compare(double left, CompareType type, double right) =>
        type switch
        {
            CompareType.Equal => left == right,
            CompareType.Less => left < right,
            CompareType.LessOrEqual => left <= right,
            CompareType.Greater => left > right,
            CompareType.GreaterOrEqual => left >= right,
            _ => false,
        };
}
