using System.Numerics;

namespace Lockstep.Math;

/// <summary>The functions of the simulation's numbers. They use integers only, so that every client agrees.</summary>
public static partial class LMath
{
    public const long LPIQuad = 7854;
    public const long LPIHalf = 15708;
    public const long LPI = 31416;
    public const long LPI2 = 62832;
    public const long LRad2Deg = 572958;
    public const long LDeg2Rad = 175;
    public const long LDeg2Rad360 = 87;

    public static readonly LFloat PIQuad = LFloat.FromRaw(LPIQuad);
    public static readonly LFloat PIHalf = LFloat.FromRaw(LPIHalf);
    public static readonly LFloat PI = LFloat.FromRaw(LPI);
    public static readonly LFloat PI2 = LFloat.FromRaw(LPI2);
    public static readonly LFloat Rad2Deg = LFloat.FromRaw(LRad2Deg);

    /// <summary>0.0175 and no finer: 60 degrees are 1.05 radians to every client.</summary>
    public static readonly LFloat Deg2Rad = LFloat.FromRaw(LDeg2Rad);

    /// <summary>Turns degrees into half the angle in radians.</summary>
    public static readonly LFloat Deg2Rad360 = LFloat.FromRaw(LDeg2Rad360);

    public static LFloat Pi => PI;

    public static uint Sqrt32(uint a) => (uint)System.Math.Sqrt(a);

    /// <summary>Above the signed range, calculated from the root of a quarter plus a last digit.</summary>
    public static uint Sqrt64(ulong a)
    {
        if (a <= long.MaxValue)
            return (uint)Sqrt((long)a);
        ulong root = 2 * (ulong)Sqrt((long)(a >> 2));
        return (uint)((root + 1) * (root + 1) <= a ? root + 1 : root);
    }

    public static int Sqrt(int a) => a < 1 ? 0 : (int)System.Math.Sqrt(a);

    /// <summary>The exact root, cut to a whole number; 0 for negative values.</summary>
    /// <remarks>
    /// The processor's root is never too small, because rounding keeps the order of numbers and leaves the roots of
    /// squares whole. Beyond 52 bits it may have been rounded up to the next whole number, but no further.
    /// </remarks>
    public static long Sqrt(long a)
    {
        if (a <= 0)
            return 0;
        long root = (long)System.Math.Sqrt(a);
        return root * root > a ? root - 1 : root;
    }

    public static LFloat Sqrt(LFloat a) => a._val <= 0 ? LFloat.zero : LFloat.FromRaw(Sqrt(a._val * LFloat.Precision));

    public static LFloat Sqr(LFloat a) => a * a;

    public static int Abs(int a) => a < 0 ? -a : a;

    public static long Abs(long a) => a < 0 ? -a : a;

    public static LFloat Abs(LFloat a) => LFloat.FromRaw(Abs(a._val));

    public static int Sign(LFloat val) => System.Math.Sign(val._val);

    public static bool SameSign(LFloat a, LFloat b) => a._val * b._val > 0;

    /// <summary>The nearest whole number; exact halves go toward zero.</summary>
    public static LFloat Round(LFloat val)
    {
        long fraction = val._val % LFloat.Precision;
        long whole = val._val - fraction;
        if (fraction > LFloat.HalfPrecision)
            whole += LFloat.Precision;
        if (fraction < -LFloat.HalfPrecision)
            whole -= LFloat.Precision;
        return LFloat.FromRaw(whole);
    }

    public static int FloorToInt(LFloat a) => a.Floor();

    public static int Min(int a, int b) => b < a ? b : a;

    public static long Min(long a, long b) => b < a ? b : a;

    public static LFloat Min(LFloat a, LFloat b) => b < a ? b : a;

    public static int Max(int a, int b) => b < a ? a : b;

    public static long Max(long a, long b) => b < a ? a : b;

    public static LFloat Max(LFloat a, LFloat b) => b < a ? a : b;

    /// <summary>The smallest of any number of values; 0 for none.</summary>
    public static int Min(params int[] values) => values.DefaultIfEmpty().Min();

    public static LFloat Min(params LFloat[] values) => values.DefaultIfEmpty().Min();

    /// <summary>The largest of any number of values; 0 for none.</summary>
    public static int Max(params int[] values) => values.DefaultIfEmpty().Max();

    public static LFloat Max(params LFloat[] values) => values.DefaultIfEmpty().Max();

    // The lower bound is applied first, which defines the result for swapped bounds.
    public static int Clamp(int value, int min, int max) => (int)Clamp((long)value, min, max);

    public static long Clamp(long a, long min, long max) =>
        a < min ? min
        : a > max ? max
        : a;

    public static LFloat Clamp(LFloat a, LFloat min, LFloat max) => LFloat.FromRaw(Clamp(a._val, min._val, max._val));

    public static LFloat Clamp01(LFloat a) => Clamp(a, LFloat.zero, LFloat.one);

    /// <summary>Adds <paramref name="f"/> up to the limit <paramref name="b"/>; angles don't wrap around.</summary>
    public static LFloat MoveTowardsAngle(LFloat a, LFloat b, LFloat f) => Min(a + f, b);

    /// <summary>Keeps the low 32 bits of the offset from <paramref name="a"/>; doesn't limit the factor.</summary>
    public static LFloat Lerp(LFloat a, LFloat b, LFloat f) => LFloat.FromRaw(a._val + (int)((b - a) * f)._val);

    /// <summary>Where the value lies between a and b, from 0 to 1.</summary>
    public static LFloat InverseLerp(LFloat a, LFloat b, LFloat value) => Clamp01((value - a) / (b - a));

    /// <summary>The smallest power of two that is not below the value, and at least 1.</summary>
    public static uint RoundPowOfTwo(uint x) => x == 0 ? 1 : BitOperations.RoundUpToPowerOf2(x);

    public static ulong RoundPowOfTwo(ulong x) => x == 0 ? 1 : BitOperations.RoundUpToPowerOf2(x);

    /// <summary>Whether a number is a power of two. Zero counts as one.</summary>
    public static bool IsPowerOfTwo(int x) => (x & (x - 1)) == 0;

    /// <summary>The same as <see cref="RoundPowOfTwo(uint)"/> for positive values; 0 for others.</summary>
    public static int CeilPowerOfTwo(int x) => (int)BitOperations.RoundUpToPowerOf2((uint)x);
}
