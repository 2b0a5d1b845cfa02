using Engine;

/// <summary>
/// Folders of loose scripts, and switches for their debugging libraries, for tools. The game itself runs the scripts of
/// its packs.
/// </summary>
public static class LuaConst
{
    public static string luaDir = GamePaths.Usual.Program.TrimEnd(Path.DirectorySeparatorChar) + "/Lua";
    public static string bindingDir = luaDir + "/Binding";
    public static string osDir = "Android";
    public static string luaResDir = $"{GamePaths.Usual.PersistentData}/{osDir}/Lua";
    public static string zbsDir = luaResDir + "/mobdebug/";
    public static bool openLuaSocket = true;
    public static bool openLuaDebugger;
}
