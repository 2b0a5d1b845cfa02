using Engine;
using KvPackSystem;
using Lua;

/// <summary>Functions of the script machine for C#; some of them call global functions of the scripts.</summary>
public static class ScriptHelp
{
    /// <summary>The present call stack of the scripts; null without a script machine.</summary>
    public static string? Stack() => LuaManager.Instance?.DoString<string>("return debug.traceback()", "LuaState");

    public static TableHandle NewTable(int arrayCapacity, int hashCapacity) =>
        LuaManager.Instance?.NewTable(arrayCapacity, hashCapacity)
        ?? throw new InvalidOperationException("There is no script machine yet");

    public static string? ToJson(TableHandle table) => CallScript("jsonEncode", table) as string;

    public static TableHandle? ToLuaTable(string text) => CallScript("jsonDecode", text) as TableHandle;

    public static TableHandle? DeepCopy(TableHandle table) => CallScript("deepcopy", table) as TableHandle;

    public static string? DumpToString(TableHandle table) => CallScript("valueToString", table) as string;

    /// <summary>
    /// Calls a function that a script has set, if there is one. An error in it is logged and ends only that call.
    /// </summary>
    internal static void Tell(FunctionHandle? function, params object?[] what) =>
        Guard.Run("A script's function", (function, what), static (_, call) => call.function?.Call(call.what));

    /// <summary>Calls a global function of the scripts in the same way.</summary>
    internal static void Tell(string function, params object?[] what) =>
        Guard.Run(function, what, static (name, what) => LuaManager.Instance?.CallFunction(name, what));

    /// <summary>The first result. Throws if there is none.</summary>
    private static object? CallScript(string function, object argument) =>
        LuaManager.Instance?.CallFunction(function, argument) is [var result, ..]
            ? result
            : throw new InvalidOperationException($"The script function '{function}' is missing or gave no result");
}
