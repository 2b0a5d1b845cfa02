namespace Engine;

/// <summary>
/// Lets the game's windows take turns with files that they share. A turn ends when it is disposed, or when its window does.
/// </summary>
public static class FileTurn
{
    /// <summary>Null while it is another window's turn.</summary>
    /// <param name="gate">A file for nothing else.</param>
    public static FileStream? TryTake(string gate)
    {
        try
        {
            return new(gate, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException) when (File.Exists(gate))
        {
            return null;
        }
    }
}
