namespace Lua;

/// <summary>The steps that the generated code of members and delegates consists of.</summary>
internal static class Border
{
    /// <summary>An expression that calls one of the methods below.</summary>
    public static Code Step(string method, Type? type, params Code[] arguments) =>
        Code.Call(typeof(Border), method, type == null ? null : [type], arguments);

    public static T Argument<T>(Binder binder, LuaCall call, int index) =>
        index < call.Count && Conversion<T>.Instance.TryRead(binder, call[index], out var result)
            ? result
            : throw Refuse<T>(call, index);

    /// <summary>An argument that mustn't be nil.</summary>
    public static T NeededArgument<T>(Binder binder, LuaCall call, int index) =>
        call.IsAbsentOrNil(index) ? throw Refuse<T>(call, index) : Argument<T>(binder, call, index);

    public static T OptionalArgument<T>(Binder binder, LuaCall call, int index, T absent) =>
        call.IsAbsentOrNil(index) ? absent : Argument<T>(binder, call, index);

    /// <summary>The arguments of a <c>params</c> parameter: all that are left, or a single array or table of them.</summary>
    public static T[] RemainingArguments<T>(Binder binder, LuaCall call, int first)
    {
        if (call.Count == first + 1 && !call.IsAbsentOrNil(first))
        {
            LuaValue only = call[first];
            bool isElement = only.AsTable != null && Conversion<T>.Instance.Fit(binder, only) != Conversion.Misfit;
            if (!isElement && Conversion<T[]>.Instance.TryRead(binder, only, out var array))
                return array;
        }
        if (call.Count <= first)
            return [];
        var arguments = new T[call.Count - first];
        for (int i = 0; i < arguments.Length; i++)
            arguments[i] = Argument<T>(binder, call, first + i);
        return arguments;
    }

    /// <summary>What a list holds that was made of a script's table; null for one that came from C#.</summary>
    public static T[]? Remember<T>(LuaCall call, int index, IList<T>? list) =>
        list != null && call[index].AsTable != null ? [.. list] : null;

    /// <summary>
    /// Changes a table as a method has changed the list that it got for it. The other elements stay as the script wrote
    /// them.
    /// </summary>
    public static void Fill<T>(Binder binder, LuaCall call, int index, IList<T> list, T[]? former)
    {
        if (former == null)
            return;
        var table = call[index].AsTable!;
        for (int i = 0; i < list.Count; i++)
        {
            if (i >= former.Length || !EqualityComparer<T>.Default.Equals(former[i], list[i]))
                table[i + 1] = ToScript(binder, list[i]);
        }
        for (int last = former.Length; last > list.Count; last--)
            table[last] = default;
    }

    /// <summary>The value that a script assigns to a field or property: the third argument of <c>__newindex</c>.</summary>
    public static T AssignedValue<T>(Binder binder, LuaCall call, int index)
    {
        if (Conversion<T>.Instance.TryRead(binder, call[index], out var result))
            return result;
        throw new LuaException($"bad value for '{call[1]}' ({Conversion<T>.Instance.Explain(call[index])})");
    }

    public static LuaValue ToScript<T>(Binder binder, T value) => Conversion<T>.Instance.ToScript(binder, value);

    public static int Return(LuaCall call, LuaValue result) => call.Return(result);

    public static int ReturnAll(LuaCall call, LuaValue[] results) => call.Return(results);

    /// <summary>What a script's function gave, for C# code that wants a certain type; nil is that type's default.</summary>
    public static T? Result<T>(Binder binder, LuaValue value) => Read<T>(binder, value, "result of a function");

    /// <summary>A value of a certain type, or one that can be converted to it; nil is that type's default.</summary>
    public static T? Read<T>(Binder binder, LuaValue value, string role)
    {
        if (value.IsNil)
            return default;
        return Conversion<T>.Instance.TryRead(binder, value, out var result)
            ? result
            : throw new LuaException($"bad {role} ({Conversion<T>.Instance.Explain(value)})");
    }

    /// <summary>The new value of a <c>ref</c> or <c>out</c> parameter, if the function gave one.</summary>
    public static T FurtherResult<T>(Binder binder, LuaValue[] results, int index, T standard) =>
        index < results.Length && !results[index].IsNil ? Result<T>(binder, results[index])! : standard;

    // Calls without an array for the usual numbers of arguments.

    public static LuaValue Call0(Binder binder, LuaFunction function) =>
        binder.IsClosed ? default : binder.State.Call(function);

    public static LuaValue Call1(Binder binder, LuaFunction function, LuaValue a) =>
        binder.IsClosed ? default : binder.State.Call(function, a);

    public static LuaValue Call2(Binder binder, LuaFunction function, LuaValue a, LuaValue b) =>
        binder.IsClosed ? default : binder.State.Call(function, a, b);

    public static LuaValue Call3(Binder binder, LuaFunction function, LuaValue a, LuaValue b, LuaValue c) =>
        binder.IsClosed ? default : binder.State.Call(function, a, b, c);

    public static LuaValue[] CallAll(Binder binder, LuaFunction function, LuaValue[] arguments) =>
        binder.IsClosed ? [] : binder.State.CallAll(function, arguments);

    public static LuaValue FirstOf(LuaValue[] results) => results.Length > 0 ? results[0] : default;

    private static LuaException Refuse<T>(LuaCall call, int index)
    {
        string reason = Conversion<T>.Instance.Explain(call[index]);
        return call.ArgumentError(index, index < call.Count ? reason : reason.Replace("got nil", "got no value"));
    }
}
