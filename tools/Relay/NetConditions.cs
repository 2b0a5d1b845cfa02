namespace Relay;

/// <summary>How bad the net is that clients are to cope with. All of it concerns what the server sends.</summary>
public sealed record NetConditions
{
    /// <summary>Milliseconds that everything takes longer, more or less.</summary>
    public int Delay { get; init; }

    /// <summary>Packages arrive in pieces of so many bytes; 0 for whole ones.</summary>
    public int PieceSize { get; init; }

    /// <summary>Every so-manieth answer gets lost; 0 for none.</summary>
    public int DropEvery { get; init; }
}
