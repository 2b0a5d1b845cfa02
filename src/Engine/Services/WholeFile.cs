namespace Engine;

/// <summary>Writes files whole or not at all: a crash or a full disk leaves what was there before.</summary>
public static class WholeFile
{
    /// <param name="former">Where the file that was there before goes, if it is to be kept.</param>
    public static void Write(string path, byte[] content, string? former = null)
    {
        string draft = path + ".draft";
        try
        {
            File.WriteAllBytes(draft, content);
            if (former != null && File.Exists(path))
                File.Replace(draft, path, former);
            else
                File.Move(draft, path, overwrite: true);
        }
        catch
        {
            File.Delete(draft); // Its half may fill the disk.
            throw;
        }
    }
}
