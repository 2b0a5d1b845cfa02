using KvPackSystem;
using Lua;

// Help that the scripts themselves give, as global functions.
public static partial class CommonExtern
{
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
