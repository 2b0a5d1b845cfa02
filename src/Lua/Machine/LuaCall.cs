using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>
/// One call of a C# function by a script: its arguments by position, counted from 0, and the way to give results.
/// Valid only until the function returns.
/// </summary>
public readonly partial struct LuaCall
{
    internal readonly LuaThread Thread;
    internal readonly int First;

    /// <summary>How many arguments were given.</summary>
    public readonly int Count;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal LuaCall(LuaThread thread, int first, int count)
    {
        Thread = thread;
        First = first;
        Count = count;
    }

    public LuaState State => Thread.State;

    /// <summary>An argument; nil where none was given.</summary>
    public LuaValue this[int index]
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => index < Count ? Thread.Stack[First + index] : default;
    }

    /// <summary>All arguments. Calling a script from C# may move the stack: read the span before.</summary>
    public ReadOnlySpan<LuaValue> Arguments => Thread.Stack.AsSpan(First, Count);

    public bool IsAbsentOrNil(int index) => index >= Count || Thread.Stack[First + index].Content == null;

    /// <summary>An argument as a number; a string that reads as one will do.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public double Number(int index)
    {
        if (index < Count)
        {
            ref LuaValue value = ref Thread.Stack[First + index];
            if (value.Content == LuaValue.NumberMarker)
                return value.Number;
        }
        return ConvertedNumber(index);
    }

    public double Number(int index, double fallback) => IsAbsentOrNil(index) ? fallback : Number(index);

    /// <summary>An argument as a whole number; a fraction is cut off.</summary>
    public int Integer(int index) => (int)NumberText.ToInt64(Number(index));

    public int Integer(int index, int fallback) => IsAbsentOrNil(index) ? fallback : Integer(index);

    /// <summary>An argument as a byte string; a number will do.</summary>
    public LuaString String(int index) =>
        this[index].TryGetString(out var text) ? text : throw WrongKind(index, "string");

    /// <summary>An argument as text of C#.</summary>
    public string Text(int index) => String(index).ToString();

    public string Text(int index, string fallback) => IsAbsentOrNil(index) ? fallback : Text(index);

    public LuaTable Table(int index) => this[index].Content as LuaTable ?? throw WrongKind(index, "table");

    public LuaFunction Function(int index) => this[index].Content as LuaFunction ?? throw WrongKind(index, "function");

    /// <summary>An argument as an object of C# of the given type.</summary>
    public T Host<T>(int index)
        where T : notnull => this[index].Content is T host ? host : throw WrongKind(index, typeof(T).Name);

    /// <summary>An argument that may be anything but must be given.</summary>
    public LuaValue Any(int index) => index < Count ? this[index] : throw ArgumentError(index, "value expected");

    /// <summary>No result.</summary>
    public int Return() => 0;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public int Return(LuaValue result)
    {
        // The slot of the called function is free by now.
        Thread.Stack[First - 1] = result;
        Thread.ResultStart = First - 1;
        return 1;
    }

    public int ReturnNil() => Return(default(LuaValue));

    public int Return(LuaValue first, LuaValue second)
    {
        Thread.EnsureStack(First + 2);
        Thread.Stack[First - 1] = first;
        Thread.Stack[First] = second;
        Thread.ResultStart = First - 1;
        return 2;
    }

    public int Return(params ReadOnlySpan<LuaValue> results)
    {
        Thread.EnsureStack(First + results.Length);
        results.CopyTo(Thread.Stack.AsSpan(First - 1));
        Thread.ResultStart = First - 1;
        return results.Length;
    }

    /// <summary>
    /// Room for many results, to be filled by the caller, which then returns their number. The arguments are gone.
    /// </summary>
    public Span<LuaValue> ReserveResults(int count)
    {
        Thread.EnsureStack(First + count);
        Thread.ResultStart = First - 1;
        return Thread.Stack.AsSpan(First - 1, count);
    }

    /// <summary>Gives the arguments from <paramref name="index"/> on as the results.</summary>
    public int ReturnArguments(int index)
    {
        index = Math.Min(index, Count);
        Thread.ResultStart = First + index;
        return Count - index;
    }

    /// <summary>The error for an argument that can't be used: "bad argument #1 to 'name' (reason)".</summary>
    public LuaException ArgumentError(int index, string reason) => Thread.ArgumentError(index, reason);

    private LuaException WrongKind(int index, string wanted) =>
        ArgumentError(index, $"{wanted} expected, got {(index < Count ? this[index].KindName : "no value")}");

    private double ConvertedNumber(int index) =>
        this[index].TryGetNumber(out double number) ? number : throw WrongKind(index, "number");
}
