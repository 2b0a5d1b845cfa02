using Engine;

/// <summary>The folders of scripts, and switches for their debugging libraries.</summary>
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
