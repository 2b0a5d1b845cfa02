/// <summary>Holds while the character's number of subordinates meets the comparison.</summary>
public class PuppetCountTrigger : CharacterBaseTrigger
{
    public enum Mode
    {
        Equals,
        LessThanOrEquals,
        GreaterThanOrEquals,
    }

    public Mode mode;
    public int expectedCount;

    /// <summary>
    /// Without a character the count is null and the trigger doesn't hold, even for an
    /// expectedCount of 0. With 2 subordinates and an expectedCount of 3, only LessThanOrEquals
    /// holds.
    /// </summary>
    public override bool Evaluate(Vantrels machine) =>
        character?.GetSubordinateCount() is { } count
        && mode switch
        {
            Mode.Equals => count == expectedCount,
            Mode.LessThanOrEquals => count <= expectedCount,
            Mode.GreaterThanOrEquals => count >= expectedCount,
            _ => false,
        };
}
