using Engine;

namespace KvPackSystem;

/// <summary>Detects which script files have changed while the game runs, so that they can be reloaded.</summary>
public sealed class LuaReloader
{
    private readonly Dictionary<string, DateTime> fileTimestamps = [];

    public LuaReloader()
    {
        Walk(file => fileTimestamps[file] = File.GetLastWriteTimeUtc(file));
        Log.Info("==== LUA HOT RELOADING STARTED ====");
    }

    /// <summary>Calls back with the name of each module whose file has changed since the last call.</summary>
    public void DoHotfixModules(Action<string> reload)
    {
        Walk(file =>
        {
            if (!fileTimestamps.TryGetValue(file, out DateTime known))
            {
                Log.Warning($"File path incorrected:{file}");
                return;
            }
            DateTime written = File.GetLastWriteTimeUtc(file);
            if (written <= known)
                return;
            fileTimestamps[file] = written;
            reload(ModuleOf(file));
        });
        Log.Info("lua DoHotfixModules done.");
    }

    private static void Walk(Action<string> action)
    {
        if (Directory.Exists(FilePathUtil.LuaPath))
            FilePathUtil.WalkDir(FilePathUtil.LuaPath, action, "*.lua");
    }

    private static string ModuleOf(string file) =>
        FilePathUtil.ReplaceDirSepChar(
            Path.ChangeExtension(Path.GetRelativePath(FilePathUtil.LuaPath, file), null),
            '.'
        );
}
