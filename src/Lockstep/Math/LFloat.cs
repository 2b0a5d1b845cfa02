using System.Globalization;

namespace Lockstep.Math;

/// <summary>The number of the simulation: a 64-bit integer that counts ten-thousandths.</summary>
/// <remarks>
/// Every client computes the same bits because all of this is integer arithmetic: sums and products wrap around in
/// 64 bits, every quotient is cut toward zero, and a zero divisor gives zero. A whole number in a sum or a comparison
/// is converted; as a factor or divisor it applies to the raw value directly, which keeps the full range.
/// </remarks>
[Engine.FixedPoint((int)LFloat.Precision)]
public struct LFloat : IEquatable<LFloat>, IComparable<LFloat>
{
    public const long Precision = 10000;
    public const long HalfPrecision = 5000;
    public const long RateOfOldPrecision = 1000;
    public const float PrecisionFactor = 0.0001f;

    public static readonly LFloat zero = FromRaw(0);
    public static readonly LFloat one = FromRaw(Precision);
    public static readonly LFloat two = FromRaw(2 * Precision);
    public static readonly LFloat three = FromRaw(3 * Precision);
    public static readonly LFloat four = FromRaw(4 * Precision);
    public static readonly LFloat five = FromRaw(5 * Precision);
    public static readonly LFloat f10 = FromRaw(10 * Precision);
    public static readonly LFloat f100 = FromRaw(100 * Precision);
    public static readonly LFloat f1000 = FromRaw(1000 * Precision);
    public static readonly LFloat f45 = FromRaw(45 * Precision);
    public static readonly LFloat f90 = FromRaw(90 * Precision);
    public static readonly LFloat f180 = FromRaw(180 * Precision);
    public static readonly LFloat f360 = FromRaw(360 * Precision);
    public static readonly LFloat negOne = FromRaw(-Precision);
    public static readonly LFloat half = FromRaw(HalfPrecision);
    public static readonly LFloat FLT_MAX = FromRaw(long.MaxValue);

    /// <summary>The most negative value, not the smallest positive one.</summary>
    public static readonly LFloat FLT_MIN = FromRaw(long.MinValue);
    public static readonly LFloat EPSILON = FromRaw(1);
    public static readonly LFloat INTERVAL_EPSI_LON = FromRaw(1);

    /// <summary>0.001; the three grow with their number.</summary>
    public static readonly LFloat EN1 = FromRaw(10);
    public static readonly LFloat EN2 = FromRaw(100);
    public static readonly LFloat EN3 = FromRaw(1000);
    public static readonly LFloat MaxValue = FromRaw(long.MaxValue);
    public static readonly LFloat MinValue = FromRaw(long.MinValue);

    /// <summary>The raw value; scripts and scene data know it by this name.</summary>
    public long _val;

    /// <summary>Takes a raw value; the flag only tells this constructor from the others.</summary>
    public LFloat(bool isUseRawVal, long rawVal) => _val = rawVal;

    public LFloat(int val) => _val = val * Precision;

    public LFloat(long val) => _val = val * Precision;

    /// <summary>For scripts, whose fractions the constructors above would round.</summary>
    public LFloat(LFloat val) => _val = val._val;

    /// <summary>Takes tenths, the unit of older script data; the text only tells this constructor from the others.</summary>
    public LFloat(string isUseRawVal1000, long rawVal1000) => _val = rawVal1000 * RateOfOldPrecision;

    public static LFloat FromRaw(long rawValue) => new(true, rawValue);

    public readonly long RawValue => _val;

    public static LFloat operator +(LFloat a, LFloat b) => FromRaw(a._val + b._val);

    public static LFloat operator -(LFloat a, LFloat b) => FromRaw(a._val - b._val);

    public static LFloat operator -(LFloat a) => FromRaw(-a._val);

    public static LFloat operator *(LFloat a, LFloat b) => FromRaw(a._val * b._val / Precision);

    public static LFloat operator *(LFloat a, long n) => FromRaw(a._val * n);

    public static LFloat operator *(long n, LFloat a) => FromRaw(a._val * n);

    public static LFloat operator /(LFloat a, LFloat b) => FromRaw(Quotient(a._val * Precision, b._val));

    public static LFloat operator /(LFloat a, long n) => FromRaw(Quotient(a._val, n));

    public static bool operator ==(LFloat a, LFloat b) => a._val == b._val;

    public static bool operator !=(LFloat a, LFloat b) => a._val != b._val;

    public static bool operator <(LFloat a, LFloat b) => a._val < b._val;

    public static bool operator >(LFloat a, LFloat b) => a._val > b._val;

    public static bool operator <=(LFloat a, LFloat b) => a._val <= b._val;

    public static bool operator >=(LFloat a, LFloat b) => a._val >= b._val;

    /// <summary>Serves every width of integer.</summary>
    public static implicit operator LFloat(long v) => new(v);

    /// <summary>Multiplies in single precision, so that 2.3f, which is a little less than 2.3, becomes 2.3.</summary>
    public static implicit operator LFloat(float v) => FromRaw((long)(v * Precision));

    public static implicit operator LFloat(double v) => FromRaw((long)(v * Precision));

    public static explicit operator int(LFloat a) => a.ToInt();

    public static explicit operator long(LFloat a) => a.ToLong();

    public static explicit operator float(LFloat a) => a.ToFloat();

    public static explicit operator double(LFloat a) => a._val * (double)PrecisionFactor;

    /// <summary>
    /// Division toward zero that never throws, since an exception would stop the simulation: a divisor of 0 gives 0,
    /// and the overflow with -1 wraps around.
    /// </summary>
    public static long Quotient(long dividend, long divisor) =>
        divisor is 0 or -1 ? dividend * divisor : dividend / divisor;

    public readonly int ToInt() => (int)(_val / Precision);

    public readonly long ToLong() => _val / Precision;

    public readonly float ToFloat() => _val * PrecisionFactor;

    public readonly double ToDouble() => ToFloat();

    /// <summary>The largest whole number that is not above the value.</summary>
    public readonly int Floor()
    {
        long whole = _val / Precision;
        return (int)(whole * Precision > _val ? whole - 1 : whole);
    }

    /// <summary>The smallest whole number that is not below the value.</summary>
    public readonly int Ceil()
    {
        long whole = _val / Precision;
        return (int)(whole * Precision < _val ? whole + 1 : whole);
    }

    public readonly bool Equals(LFloat other) => _val == other._val;

    public override readonly bool Equals(object? obj) => obj is LFloat other && Equals(other);

    public readonly int CompareTo(LFloat other) => _val.CompareTo(other._val);

    public override readonly int GetHashCode() => (int)_val;

    /// <summary>For display and logs: seven digits at most.</summary>
    public override readonly string ToString() => ToFloat().ToString("G7", CultureInfo.InvariantCulture);
}
