using Engine;

/// <summary>Where scripts lie, and what they may load.</summary>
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
