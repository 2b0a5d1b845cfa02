namespace Battles;

/// <summary>What is the same for all who share a fight.</summary>
internal sealed class SharedFight
{
    public SharedFight(int number)
    {
        var chance = new System.Random(~number);
        RoundSeconds = chance.Next(10, 40);
        Frames = chance.Next(400, 1600);
    }

    public int RoundSeconds { get; }

    /// <summary>So long they all stay, or come back until then.</summary>
    public int Frames { get; }
}
