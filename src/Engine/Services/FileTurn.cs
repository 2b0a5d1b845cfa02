namespace Engine;

/// <summary>
/// A lock between processes, for files that several windows of the game share. It is released when it is disposed or
/// its process ends.
/// </summary>
public static class FileTurn
{
    /// <summary>The error codes of Linux, macOS and Windows for a file that is locked by another process.</summary>
    private static readonly int[] held = [11, 35, unchecked((int)0x80070020)];

    /// <summary>Tries to take the lock; null while another window holds it.</summary>
    /// <param name="gate">The path of the lock file, which must serve no other purpose.</param>
    /// <exception cref="IOException">The lock file can't be created, for example on a read-only disk.</exception>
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
