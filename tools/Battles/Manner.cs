namespace Battles;

/// <summary>What differs between the clients of one battle, and may make no difference to it.</summary>
internal sealed class Manner
{
    private const float CutSeconds = 10f;

    private static readonly float[] frameRates = [12f, 20f, 30f, 60f, 144f];

    private readonly float cutStart;

    public Manner(int battle, int side, int seconds)
    {
        var chance = new System.Random(battle * 2 + side);
        FrameSeconds = 1f / frameRates[chance.Next(frameRates.Length)];
        Buffer = chance.Next(4);
        Preloaded = chance.Next(6);
        StartSeconds = chance.Next(2) == 0 ? 0f : chance.Next(1, seconds / 2);
        cutStart = chance.Next(2) == 0 ? float.MaxValue : chance.Next(seconds);
        HasScreen = chance.Next(4) == 0;
        Seat = chance.Next(1000);
    }

    public float FrameSeconds { get; }

    /// <summary>How many frames wait before the client hurries.</summary>
    public int Buffer { get; }

    /// <summary>Of each kind that may come; 0 for nothing at all.</summary>
    public int Preloaded { get; }

    /// <summary>The others play that long before this client has loaded.</summary>
    public float StartSeconds { get; }

    public bool HasScreen { get; }

    /// <summary>Which of the people sits here, counted around.</summary>
    public int Seat { get; }

    /// <summary>Whether no frames arrive; afterwards all come at once.</summary>
    public bool IsCut(float time) => time >= cutStart && time < cutStart + CutSeconds;

    public override string ToString() =>
        $"{1f / FrameSeconds:0} frames/s, {Preloaded} preloaded, start after {StartSeconds:0} s, cut at "
        + $"{(cutStart == float.MaxValue ? "no time" : $"{cutStart:0} s")}, {(HasScreen ? "with" : "without")} a screen";
}
