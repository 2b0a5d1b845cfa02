namespace Lockstep.Util;

public static class PathUtil
{
    /// <summary>
    /// Calls back for a single file, or for each file in a folder. Only files whose names end as in "*.txt|*.json"
    /// count.
    /// </summary>
    public static void Walk(
        string path,
        string? exts,
        Action<string>? callback,
        bool _is_save_assets = false,
        bool _is_all_directories = true
    )
    {
        // An empty ending matches every path.
        string[] endings = exts is null or "*.*" ? [""] : exts.Replace("*", "").Split('|');
        if (!Directory.Exists(path))
        {
            foreach (string _ in endings.Where(ending => HasEnding(path, ending)))
                callback?.Invoke(path);
            return;
        }
        var depth = _is_all_directories ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly;
        foreach (string file in Directory.GetFiles(path, "*", depth))
        {
            if (Array.Exists(endings, ending => HasEnding(file, ending)))
                callback?.Invoke(file);
        }
    }

    private static bool HasEnding(string path, string ending) =>
        path.EndsWith(ending, StringComparison.OrdinalIgnoreCase);
}
