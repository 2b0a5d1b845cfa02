namespace Battles;

/// <summary>Conditions that differ between the clients of a battle but must not affect its result.</summary>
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

    /// <summary>The number of waiting frames above which the client speeds up.</summary>
    public int Buffer { get; }

    /// <summary>The number of copies of each template to preload; 0 for no preloading.</summary>
    public int Preloaded { get; }

    /// <summary>The delay, in seconds, before this client has loaded and joins the battle.</summary>
    public float StartSeconds { get; }

    public bool HasScreen { get; }

    /// <summary>Selects the player of this client, modulo their number.</summary>
    public int Seat { get; }

    /// <summary>Whether the connection is cut at a time. Afterwards all missed frames arrive at once.</summary>
    public bool IsCut(float time) => time >= cutStart && time < cutStart + CutSeconds;

    public override string ToString() =>
        $"{1f / FrameSeconds:0} frames/s, {Preloaded} preloaded, start after {StartSeconds:0} s, cut at "
        + $"{(cutStart == float.MaxValue ? "no time" : $"{cutStart:0} s")}, {(HasScreen ? "with" : "without")} a screen";
}
