using System.Numerics;
using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>
/// Every C# number is a script's number. On the way back whole types take the nearest number, halves the even one. Only
/// an unsigned 64-bit number that a double can't hold, such as a seed, stays an object, so that it comes back unchanged.
/// </summary>
internal sealed class NumberConversion<T> : Conversion<T>
    where T : struct, INumberBase<T>, IMinMaxValue<T>
{
    private const ulong LastExact = 1ul << 53;

    private static readonly bool IsWhole = T.IsZero(T.CreateTruncating(0.5));
    private static readonly double Least = double.CreateTruncating(T.MinValue);

    /// <summary>One more than the largest number, which a double holds exactly even where it can't hold that one.</summary>
    private static readonly double Limit = double.CreateTruncating(T.MaxValue) + 1;

    private static readonly int WholeFit = Type.GetTypeCode(typeof(T)) switch
    {
        TypeCode.Int32 => Exact,
        TypeCode.Int64 => Exact - 1,
        TypeCode.Double => Exact - 2,
        TypeCode.Single => Exact - 3,
        _ => 4,
    };

    private static readonly int FractionFit = typeof(T) == typeof(double) ? Exact : Exact - 1;

    public override string Wanted => "number";

    public override int Fit(Binder binder, LuaValue value)
    {
        if (!TryRead(binder, value, out _))
            return Misfit;
        if (!value.TryGetNumber(out double number))
            return 0;
        bool isWhole = number == Math.Floor(number);
        if (IsWhole && !isWhole)
            return Lossy;
        return !value.IsNumber ? 0
            : isWhole ? WholeFit
            : FractionFit;
    }

    public override bool TryRead(Binder binder, LuaValue value, out T result)
    {
        if (!value.TryGetNumber(out double number))
        {
            result = value.Content is T whole ? whole : default;
            return value.Content is T;
        }
        if (IsWhole)
        {
            number = Math.Round(number, MidpointRounding.ToEven);
            if (!(number >= Least && number < Limit))
            {
                result = default;
                return false;
            }
        }
        result = T.CreateTruncating(number);
        return true;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public override LuaValue ToScript(Binder binder, T value) =>
        typeof(T) == typeof(ulong) && ulong.CreateTruncating(value) > LastExact
            ? LuaValue.FromObject(value)
            : double.CreateTruncating(value);

    public override string Explain(LuaValue value) =>
        value.TryGetNumber(out _) ? $"{value} is out of range for {typeof(T).Name}" : base.Explain(value);
}

/// <summary>
/// Scripts see the members of an enumeration as their numbers. A fraction is refused, since rounding would choose some
/// member.
/// </summary>
internal sealed class EnumConversion<T, TNumber> : Conversion<T>
    where T : struct, Enum
    where TNumber : struct, INumberBase<TNumber>, IMinMaxValue<TNumber>
{
    private static readonly Conversion<TNumber> Number = Conversion<TNumber>.Instance;

    public override string Wanted => typeof(T).Name;

    public override int Fit(Binder binder, LuaValue value) =>
        value.IsNumber && TryRead(binder, value, out _) ? 3 : Misfit;

    public override bool TryRead(Binder binder, LuaValue value, out T result)
    {
        bool isNumber = Number.TryRead(binder, value, out var number);
        bool isFraction = value.TryGetNumber(out double given) && given != Math.Floor(given);
        result = Unsafe.BitCast<TNumber, T>(number);
        return isNumber && !isFraction;
    }

    public override LuaValue ToScript(Binder binder, T value) =>
        Number.ToScript(binder, Unsafe.BitCast<T, TNumber>(value));

    public override string Explain(LuaValue value) =>
        value.TryGetNumber(out _) ? $"{Wanted} expected, got {value}" : base.Explain(value);
}

internal sealed class NullableConversion<T> : Conversion<T?>
    where T : struct
{
    private static readonly Conversion<T> Inner = Conversion<T>.Instance;

    public override string Wanted => Inner.Wanted;

    public override int Fit(Binder binder, LuaValue value) => value.IsNil ? 1 : Inner.Fit(binder, value);

    public override bool TryRead(Binder binder, LuaValue value, out T? result)
    {
        result = null;
        if (value.IsNil)
            return true;
        bool isRead = Inner.TryRead(binder, value, out T inner);
        result = inner;
        return isRead;
    }

    public override LuaValue ToScript(Binder binder, T? value) =>
        value == null ? default : Inner.ToScript(binder, value.Value);

    public override string Explain(LuaValue value) => Inner.Explain(value);
}
