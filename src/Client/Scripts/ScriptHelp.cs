using KvPackSystem;
using Lua;

/// <summary>What the script machine does for C#, partly with global functions of the scripts.</summary>
public static class ScriptHelp
{
    /// <summary>Where the scripts are at this moment; null while none run.</summary>
    public static string? Stack() => LuaManager.Instance?.DoString<string>("return debug.traceback()", "LuaState");

    public static TableHandle NewTable(int arrayCapacity, int hashCapacity) =>
        LuaManager.Instance?.NewTable(arrayCapacity, hashCapacity)
        ?? throw new InvalidOperationException("There is no script machine yet");

    public static string? ToJson(TableHandle table) => CallScript("jsonEncode", table) as string;

    public static TableHandle? ToLuaTable(string text) => CallScript("jsonDecode", text) as TableHandle;

    public static TableHandle? DeepCopy(TableHandle table) => CallScript("deepcopy", table) as TableHandle;

    public static string? DumpToString(TableHandle table) => CallScript("valueToString", table) as string;

    /// <summary>The first result; there has to be one.</summary>
    private static object? CallScript(string function, object argument) =>
        LuaManager.Instance?.CallFunction(function, argument) is [var result, ..]
            ? result
            : throw new InvalidOperationException($"The script function '{function}' is missing or gave no result");
}
