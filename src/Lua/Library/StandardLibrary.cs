namespace Lua;

/// <summary>Puts the functions that every script expects into a machine's globals.</summary>
internal static class StandardLibrary
{
    public static void Open(LuaState state)
    {
        BaseLibrary.Open(state);
        CoroutineLibrary.Open(state);
        TableLibrary.Open(state);
        StringLibrary.Open(state);
        MathLibrary.Open(state);
        OsLibrary.Open(state);
        DebugLibrary.Open(state);
        PackageLibrary.Open(state);
    }

    /// <summary>Makes a global table of functions, which scripts can also <c>require</c>.</summary>
    public static LuaTable AddLibrary(this LuaState state, string name, params (string, HostCode)[] functions)
    {
        var library = new LuaTable(0, functions.Length);
        state.AddFunctions(library, functions);
        state.Globals.Set(state.Intern(name), library);
        state.LoadedModules.Set(state.Intern(name), library);
        return library;
    }

    public static void AddFunctions(this LuaState state, LuaTable table, params (string, HostCode)[] functions)
    {
        foreach (var (name, code) in functions)
            table.Set(state.Intern(name), new HostFunction(code));
    }
}
