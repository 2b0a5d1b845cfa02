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

    private static readonly int WholeFit = FitOf(whole: true);
    private static readonly int FractionFit = FitOf(whole: false);

    public override string Wanted => "number";

    public override int Fit(Binder binder, LuaValue value)
    {
        if (!TryRead(binder, value, out _))
            return Misfit;
        if (!value.IsNumber)
            return 0;
        return value.Number == Math.Floor(value.Number) ? WholeFit : FractionFit;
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

    private static int FitOf(bool whole) =>
        Type.GetTypeCode(typeof(T)) switch
        {
            TypeCode.Int32 => whole ? Exact : 2,
            TypeCode.Int64 => whole ? Exact - 1 : 2,
            TypeCode.Double => whole ? Exact - 2 : Exact,
            TypeCode.Single => whole ? Exact - 3 : Exact - 1,
            _ => whole ? 4 : 2,
        };
}

/// <summary>Scripts see the members of an enumeration as their numbers.</summary>
internal sealed class EnumConversion<T, TNumber> : Conversion<T>
    where T : struct, Enum
    where TNumber : struct, INumberBase<TNumber>, IMinMaxValue<TNumber>
{
    private static readonly Conversion<TNumber> Number = Conversion<TNumber>.Instance;

    public override string Wanted => typeof(T).Name;

    public override int Fit(Binder binder, LuaValue value) =>
        value.IsNumber && value.Number == Math.Floor(value.Number) && Number.TryRead(binder, value, out _) ? 3 : Misfit;

    public override bool TryRead(Binder binder, LuaValue value, out T result)
    {
        bool isNumber = Number.TryRead(binder, value, out var number);
        result = Unsafe.BitCast<TNumber, T>(number);
        return isNumber;
    }

    public override LuaValue ToScript(Binder binder, T value) =>
        Number.ToScript(binder, Unsafe.BitCast<T, TNumber>(value));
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
