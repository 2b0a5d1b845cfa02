namespace Engine;

/// <summary>Reads the files in which Linux describes the machine.</summary>
public static class SystemFile
{
    /// <summary>The text of a file; empty if it is missing, or may not be read, as in a sandbox.</summary>
    public static string Read(string path)
    {
        try
        {
            return File.ReadAllText(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return "";
        }
    }
}
