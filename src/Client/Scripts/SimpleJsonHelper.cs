using System.Collections;
using Lua;

/// <summary>
/// Functions for JSON values. A script's callback gets its arguments in a single array that starts at 0; only
/// <see cref="ArrayEach"/> passes them separately.
/// </summary>
public static partial class SimpleJsonHelper
{
    public static JsonObject NewJsonObject() => [];

    public static bool ContainsKey(JsonObject jsObj, string key) => jsObj.ContainsKey(key);

    /// <summary>Its <c>Current</c> has a <c>Key</c> and a <c>Value</c>.</summary>
    public static IEnumerator GetEnumerator(JsonObject jsObj)
    {
        foreach (KeyValuePair<string, object?> pair in jsObj)
            yield return pair;
    }

    public static bool MoveNext(object enumerator) => ((IEnumerator)enumerator).MoveNext();

    /// <summary>An array of [key, value].</summary>
    public static JsonArray ObjectPairs(JsonObject o) =>
        new(o.Select(static pair => new JsonArray([pair.Key, pair.Value])));

    public static JsonArray ObjectValues(JsonObject o) => new(o.Select(static pair => pair.Value));

    /// <param name="f">Gets [key, value, index].</param>
    public static void ObjectEach(JsonObject o, FunctionHandle f)
    {
        int index = 0;
        foreach ((string key, object? value) in o)
            CallLua<object>(f, key, value, index++);
    }

    /// <summary>The function's result for each pair, without nil.</summary>
    /// <param name="f">Gets [key, value, index].</param>
    public static JsonArray ObjectMap(JsonObject o, FunctionHandle f) =>
        new(o.Select((pair, index) => CallLua<object>(f, pair.Key, pair.Value, index)).Where(IsThere));

    /// <summary>Stops and returns nil when the function returns nil.</summary>
    /// <param name="f">Gets [memo, key, value], and gives the next memo.</param>
    public static object? ObjectReduce(JsonObject o, object? memo, FunctionHandle f)
    {
        foreach ((string key, object? value) in o)
        {
            memo = CallLua<object>(f, memo, key, value);
            if (memo == null)
                return null;
        }
        return memo;
    }

    /// <summary>Calls a function that has to return a value; throws if it returns nil.</summary>
    private static T Ask<T>(FunctionHandle f, params object?[] args)
        where T : struct =>
        CallLua<T?>(f, args)
        ?? throw new LuaException($"bad result of a function ({typeof(T).Name} expected, got nil)");

    private static T? CallLua<T>(FunctionHandle f, params object?[] args) => f.Call<T>([args]);

    private static bool IsThere(object? value) => value != null;
}
