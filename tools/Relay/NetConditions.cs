namespace Relay;

/// <summary>Simulates a bad connection. Applies only to what the server sends.</summary>
public sealed record NetConditions
{
    /// <summary>The additional delay in milliseconds, with some random variation.</summary>
    public int Delay { get; init; }

    /// <summary>Packages are split into pieces of that many bytes; 0 for none.</summary>
    public int PieceSize { get; init; }

    /// <summary>One in that many responses is dropped; 0 for none.</summary>
    public int DropEvery { get; init; }
}
