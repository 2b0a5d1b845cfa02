namespace Battles;

/// <summary>The settings that all players of a shared fight have in common.</summary>
internal sealed class SharedFight
{
    public SharedFight(int number)
    {
        var chance = new System.Random(~number);
        RoundSeconds = chance.Next(10, 40);
        Frames = chance.Next(400, 1600);
    }

    public int RoundSeconds { get; }

    /// <summary>The number of frames for which all players stay, or by which they rejoin.</summary>
    public int Frames { get; }
}
