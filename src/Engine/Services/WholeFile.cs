namespace Engine;

/// <summary>Writes files atomically: after a crash or on a full disk the old content is still there.</summary>
public static class WholeFile
{
    /// <param name="former">
    /// Where the file that was there before goes, if it is to be kept. Readers look there too while the file is missing.
    /// </param>
    /// <param name="isSecret">No other user of the machine may read the file.</param>
    public static void Write(string path, byte[] content, string? former = null, bool isSecret = false)
    {
        string draft = path + ".draft";
        try
        {
            // Should the game end now, the file is as before, beside a draft that nobody reads.
            using (var file = new FileStream(draft, MakeOptions(isSecret)))
                file.Write(content);
            // From here to the next step there is no file, and the former one has the old content. It is moved and not
            // copied, since its old bytes also survive a power cut that the new ones may not.
            if (former != null && File.Exists(path))
                File.Move(path, former, overwrite: true);
            // Now the file has the new content, and the former one the old.
            File.Move(draft, path, overwrite: true);
        }
        catch
        {
            File.Delete(draft); // The incomplete file may be what fills the disk.
            throw;
        }
    }

    /// <summary>On Windows the permissions of the player's folder protect secret files.</summary>
    private static FileStreamOptions MakeOptions(bool isSecret)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isSecret && !OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }
}
