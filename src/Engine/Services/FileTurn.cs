namespace Engine;

/// <summary>
/// Lets the game's windows take turns with files that they share. A turn ends when it is disposed, or when its window does.
/// </summary>
public static class FileTurn
{
    /// <summary>How Linux, macOS and Windows say that somebody else holds a file.</summary>
    private static readonly int[] held = [11, 35, unchecked((int)0x80070020)];

    /// <summary>Null while it is another window's turn.</summary>
    /// <param name="gate">A file for nothing else.</param>
    /// <exception cref="IOException">Nobody can have a turn, such as on a disk that can't be written.</exception>
    public static FileStream? TryTake(string gate)
    {
        try
        {
            return new(gate, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception) when (held.Contains(exception.HResult))
        {
            return null;
        }
    }
}
