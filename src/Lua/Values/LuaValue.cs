using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>The kinds of values that scripts tell apart.</summary>
public enum LuaKind
{
    Nil,
    Boolean,
    Number,
    String,
    Table,
    Function,
    Thread,
    HostObject,
}

/// <summary>
/// One script value: nil, a boolean, a number, a string, a table, a function, a coroutine or an object of C#.
/// </summary>
public struct LuaValue : IEquatable<LuaValue>
{
    // Literals are in memory that the garbage collector never moves, so comparing and storing them is cheap.
    internal static readonly object NumberMarker = "number";
    internal static readonly object TrueMarker = "true";
    internal static readonly object FalseMarker = "false";

    /// <summary>Null for nil, a marker for numbers and booleans, otherwise the object itself.</summary>
    internal object? Content;

    /// <summary>The number, if <see cref="Content"/> is the marker of numbers.</summary>
    internal double Number;

    public static LuaValue Nil => default;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public LuaValue(double number)
    {
        Content = NumberMarker;
        Number = number;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public LuaValue(bool truth)
    {
        Content = truth ? TrueMarker : FalseMarker;
        Number = 0;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private LuaValue(object? content)
    {
        Content = content;
        Number = 0;
    }

    /// <summary>
    /// Wraps a string, table, function or coroutine of the script machine, or an object of C#, as itself.
    /// C#'s own strings, numbers and booleans have conversions and don't belong here.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static LuaValue FromObject(object? content) => new(content);

    public static implicit operator LuaValue(double number) => new(number);

    public static implicit operator LuaValue(bool truth) => new(truth);

    public static implicit operator LuaValue(string? text) => new(text == null ? null : LuaString.FromText(text));

    public static implicit operator LuaValue(LuaString? text) => new((object?)text);

    public static implicit operator LuaValue(LuaTable? table) => new((object?)table);

    public static implicit operator LuaValue(LuaFunction? function) => new((object?)function);

    public readonly LuaKind Kind =>
        Content switch
        {
            null => LuaKind.Nil,
            string marker => (object)marker == NumberMarker ? LuaKind.Number : LuaKind.Boolean,
            LuaString => LuaKind.String,
            LuaTable => LuaKind.Table,
            LuaFunction => LuaKind.Function,
            LuaThread => LuaKind.Thread,
            _ => LuaKind.HostObject,
        };

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal void SetNumber(double number)
    {
        Content = NumberMarker;
        Number = number;
    }

    /// <summary>The same as <c>this = value</c>, but quick for a number over a number.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal void Assign(in LuaValue value)
    {
        if (value.Content == NumberMarker)
            SetNumber(value.Number);
        else
            this = value;
    }

    internal static readonly string[] KindNames =
    [
        "nil",
        "boolean",
        "number",
        "string",
        "table",
        "function",
        "thread",
        "userdata",
    ];

    /// <summary>The kind's name as the script function <c>type</c> gives it.</summary>
    public readonly string KindName => KindNames[(int)Kind];

    public readonly bool IsNil => Content == null;
    public readonly bool IsNumber => Content == NumberMarker;
    public readonly bool IsBoolean => Content == TrueMarker || Content == FalseMarker;

    /// <summary>False for nil and false only.</summary>
    public readonly bool IsTruthy
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get => Content != null && Content != FalseMarker;
    }

    public readonly LuaString? AsString => Content as LuaString;
    public readonly LuaTable? AsTable => Content as LuaTable;
    public readonly LuaFunction? AsFunction => Content as LuaFunction;

    /// <summary>The object of C# that the value stands for; null for every value of the script machine itself.</summary>
    public readonly object? AsHostObject => Kind == LuaKind.HostObject ? Content : null;

    /// <summary>The number, also of a string that reads as one.</summary>
    public readonly bool TryGetNumber(out double number)
    {
        if (Content == NumberMarker)
        {
            number = Number;
            return true;
        }
        if (Content is LuaString text)
            return NumberText.TryParse(text.Bytes, out number);
        number = 0;
        return false;
    }

    /// <summary>The string, also of a number, which scripts turn into text silently.</summary>
    public readonly bool TryGetString([NotNullWhen(true)] out LuaString? text)
    {
        text = Content as LuaString;
        if (text == null && Content == NumberMarker)
            text = new LuaString(NumberText.Format(Number));
        return text != null;
    }

    /// <summary>Equality as by the script function <c>rawequal</c>: no metatable is asked.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool RawEquals(in LuaValue a, in LuaValue b)
    {
        if (a.Content == b.Content)
            return a.Content != NumberMarker || a.Number == b.Number;
        return a.Content is LuaString text && b.Content is LuaString other && text.Equals(other);
    }

    public readonly bool Equals(LuaValue other) => RawEquals(this, other);

    public override readonly bool Equals(object? other) => other is LuaValue value && RawEquals(this, value);

    public override readonly int GetHashCode() =>
        Content switch
        {
            null => 0,
            LuaString text => text.Hash,
            string marker when (object)marker == NumberMarker => NumberHash(Number),
            var content => RuntimeHelpers.GetHashCode(content),
        };

    internal static int NumberHash(double number)
    {
        // Adding zero makes one key of 0 and -0.
        long bits = BitConverter.DoubleToInt64Bits(number + 0.0);
        return (int)(bits ^ (bits >> 32) ^ (bits >> 49));
    }

    /// <summary>The text that <c>tostring</c> gives where no metatable has a say.</summary>
    public override readonly string ToString() =>
        Content switch
        {
            null => "nil",
            LuaString text => text.ToString(),
            string marker when (object)marker == NumberMarker => NumberText.Format(Number),
            string marker => marker,
            var content => $"{KindName}: 0x{RuntimeHelpers.GetHashCode(content):x8}",
        };
}
