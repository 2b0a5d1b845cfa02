using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace KvPackSystem;

/// <summary>Supplies the script machine with the packs' scripts, which are all kept in memory.</summary>
public class LuaLoader
{
    private readonly Dictionary<string, byte[]> scripts = [];

    private static string Bundle => Environment.Is64BitProcess ? "lua64" : "lua";

    /// <summary>The scripts by name. A scene that is opened without the game's start-up reads them here.</summary>
    private Dictionary<string, byte[]> Files
    {
        get
        {
            Assets assets = World.Current.Assets;
            if (scripts.Count == 0 && assets.Has<LuaHolder>(Bundle))
                Read(assets.Find<LuaHolder>(Bundle));
            return scripts;
        }
    }

    /// <summary>Loads all scripts, then lets the game manager go on with the start-up.</summary>
    public void Init()
    {
        Log.Info(Environment.Is64BitProcess ? "LuaLoader Init 64" : "LuaLoader Init");
        ResourceManager.Instance.LoadLuaBundle(
            Bundle,
            ResourceType.Lua,
            holder =>
            {
                Read(holder);
                Korvane.GameManager.Instance?.OnResourceInited();
            }
        );
    }

    /// <summary>Reads a script such as "GameMain.lua" or "ui/login"; null when there is none in any pack.</summary>
    public byte[]? ReadFile(string fileName)
    {
        string name = fileName.EndsWith(".lua", StringComparison.Ordinal) ? fileName[..^4] : fileName;
        if (Files.TryGetValue(name.Replace('/', '.'), out byte[]? content))
            return content;
        string path = name.Replace('.', '/');
        Assets assets = World.Current.Assets;
        return assets.Has<TextAsset>(path) ? assets.Find<TextAsset>(path)?.Bytes : null;
    }

    /// <summary>How often the scripts of the packs have a text.</summary>
    /// <param name="pattern">A regular expression.</param>
    internal int Count(string pattern) =>
        Files.Values.Sum(content => Regex.Count(Encoding.UTF8.GetString(content), pattern));

    private void Read(LuaHolder? holder)
    {
        foreach (LuaFileInfo file in holder?.fileInfos ?? [])
            scripts[file.fileName] = file.content;
    }
}
