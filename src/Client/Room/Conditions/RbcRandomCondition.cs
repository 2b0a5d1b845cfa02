/// <summary>Holds by chance, and draws a number each time that it is asked.</summary>
public class RbcRandomCondition : RoomBehaviorCondition
{
    /// <summary>One less than the percentage: 0 for once in a hundred times, -1 for never.</summary>
    public int value;

    public override bool Evaluate() => SimulationRandom.Range(0, 100) <= value;
}
