using Engine;

/// <summary>A condition that the behaviour on the same object waits for.</summary>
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

    /// <summary>Resets the condition when the behaviour ends.</summary>
    public virtual void Clear() { }

    /// <summary>
    /// Called in each simulated step while the behaviour waits, unless an earlier condition has already decided.
    /// </summary>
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
