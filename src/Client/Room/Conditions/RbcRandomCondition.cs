/// <summary>Holds at random. Each evaluation draws a number.</summary>
public class RbcRandomCondition : RoomBehaviorCondition
{
    /// <summary>The probability in percent, minus 1: 0 for 1 %, -1 for never.</summary>
    public int value;

    public override bool Evaluate() => SimulationRandom.Range(0, 100) <= value;
}
