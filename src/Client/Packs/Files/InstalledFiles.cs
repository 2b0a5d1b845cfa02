using Engine;

/// <summary>Checks the installed packs against the lists that were built with them.</summary>
public static class InstalledFiles
{
    /// <summary>The files that are missing or differ from the lists, and the lists that can't be read.</summary>
    /// <param name="program">The game's folder.</param>
    public static string[] FindDamaged(string program) =>
        [.. VersionFileList.Paths.SelectMany(list => FindDamaged(program, list)).Order(StringComparer.Ordinal)];

    private static IEnumerable<string> FindDamaged(string program, string list)
    {
        try
        {
            string folder = Path.GetDirectoryName(list)!;
            VersionFileInfo[] files =
            [
                .. VersionFileInfo.ReadList(File.ReadAllText(Path.Combine(program, list)), folder),
            ];
            return
            [
                .. files
                    .AsParallel()
                    .Where(file => !IsWhole(file, Path.Combine(program, file.AssetPath)))
                    .Select(static file => file.AssetPath),
            ];
        }
        catch (Exception exception)
            when (exception is IOException or UnauthorizedAccessException or FormatException or InvalidDataException)
        {
            return [list];
        }
    }

    private static bool IsWhole(VersionFileInfo file, string path)
    {
        try
        {
            return file.IsWhole(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
