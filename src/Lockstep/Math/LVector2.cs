namespace Lockstep.Math;

/// <summary>A point or direction on the ground plane of the simulation, where y is the world's z.</summary>
/// <remarks>
/// The product with and the quotient by an <see cref="LFloat"/> keep only the low 32 bits of each component, as in
/// <see cref="LVector3"/>; those with a whole number and everything else keep 64 bits.
/// </remarks>
[Engine.FixedPoint((int)LFloat.Precision)]
public struct LVector2 : IEquatable<LVector2>
{
    public const int ROTATE_CW_90 = 1;
    public const int ROTATE_CW_180 = 2;
    public const int ROTATE_CW_270 = 3;
    public const int ROTATE_CW_360 = 4;

    public static readonly LVector2 zero = new(0, 0);
    public static readonly LVector2 one = new(1, 1);
    public static readonly LVector2 half = new(LFloat.half, LFloat.half);
    public static readonly LVector2 up = new(0, 1);
    public static readonly LVector2 down = new(0, -1);
    public static readonly LVector2 right = new(1, 0);
    public static readonly LVector2 left = new(-1, 0);

    /// <summary>The raw components; scene data and scripts know them by these names.</summary>
    public long _x;
    public long _y;

    /// <summary>Takes raw values; the flag only tells this constructor from the other.</summary>
    public LVector2(bool isUseRawVal, long x, long y)
    {
        _x = x;
        _y = y;
    }

    public LVector2(LFloat x, LFloat y)
        : this(true, x._val, y._val) { }

    public LFloat x
    {
        readonly get => LFloat.FromRaw(_x);
        set => _x = value._val;
    }

    public LFloat y
    {
        readonly get => LFloat.FromRaw(_y);
        set => _y = value._val;
    }

    public LFloat this[int index]
    {
        readonly get =>
            index switch
            {
                0 => x,
                1 => y,
                _ => throw new IndexOutOfRangeException("vector idx invalid" + index),
            };
        set
        {
            switch (index)
            {
                case 0:
                    x = value;
                    break;
                case 1:
                    y = value;
                    break;
                default:
                    throw new IndexOutOfRangeException("vector idx invalid" + index);
            }
        }
    }

    public static LVector2 operator +(LVector2 a, LVector2 b) => new(true, a._x + b._x, a._y + b._y);

    public static LVector2 operator -(LVector2 a, LVector2 b) => new(true, a._x - b._x, a._y - b._y);

    public static LVector2 operator -(LVector2 a) => new(true, -a._x, -a._y);

    public static LVector2 operator *(LVector2 a, LFloat f) => Narrow(a.x * f, a.y * f);

    public static LVector2 operator *(LFloat f, LVector2 a) => a * f;

    public static LVector2 operator *(LVector2 a, int n) => new(a.x * n, a.y * n);

    public static LVector2 operator *(int n, LVector2 a) => a * n;

    public static LVector2 operator /(LVector2 a, LFloat f) => Narrow(a.x / f, a.y / f);

    public static LVector2 operator /(LVector2 a, int n) => new(a.x / n, a.y / n);

    public static bool operator ==(LVector2 a, LVector2 b) => a._x == b._x && a._y == b._y;

    public static bool operator !=(LVector2 a, LVector2 b) => !(a == b);

    private static LVector2 Narrow(LFloat x, LFloat y) => new(true, (int)x._val, (int)y._val);

    public readonly LFloat sqrMagnitude => Dot(this, this);

    public readonly long rawSqrMagnitude => _x * _x + _y * _y;

    public readonly LFloat magnitude => LFloat.FromRaw(LMath.Sqrt(rawSqrMagnitude));

    /// <summary>A copy of length one; zero stays zero.</summary>
    public readonly LVector2 normalized
    {
        get
        {
            LFloat length = magnitude;
            return new(x / length, y / length);
        }
    }

    public void Normalize() => this = normalized;

    public static LVector2 Min(LVector2 a, LVector2 b) => new(LMath.Min(a.x, b.x), LMath.Min(a.y, b.y));

    public static LVector2 Max(LVector2 a, LVector2 b) => new(LMath.Max(a.x, b.x), LMath.Max(a.y, b.y));

    public void Min(LVector2 r) => this = Min(this, r);

    public void Max(LVector2 r) => this = Max(this, r);

    public static LFloat Dot(LVector2 u, LVector2 v) => LFloat.FromRaw((u._x * v._x + u._y * v._y) / LFloat.Precision);

    public static LFloat Cross(LVector2 a, LVector2 b) =>
        LFloat.FromRaw((a._x * b._y - a._y * b._x) / LFloat.Precision);

    public static LVector2 Cross(LVector2 a, LFloat s) => new(a.y * s, -(a.x * s));

    public static LVector2 Cross(LFloat s, LVector2 a) => new(-(a.y * s), a.x * s);

    /// <summary>The point at the share <paramref name="f"/> of the way; below 0 and above 1 it lies outside.</summary>
    public static LVector2 Lerp(LVector2 a, LVector2 b, LFloat f) => a + (b - a) * f;

    /// <summary>Turns by <paramref name="r"/> quarter turns clockwise.</summary>
    public static LVector2 Rotate(LVector2 v, int r) =>
        (r % 4) switch
        {
            0 => v,
            ROTATE_CW_90 => new(v.y, -v.x),
            ROTATE_CW_180 => -v,
            ROTATE_CW_270 => new(-v.y, v.x),
            _ => throw new IndexOutOfRangeException("quarter turns invalid" + r),
        };

    /// <summary>A copy turned by an angle in degrees, from x toward y.</summary>
    public readonly LVector2 Rotate(LFloat deg)
    {
        LMath.SinCos(out LFloat sin, out LFloat cos, deg * LMath.Deg2Rad);
        return new(x * cos - y * sin, x * sin + y * cos);
    }

    /// <summary>The point at height zero of the world.</summary>
    public readonly LVector3 ToInt3 => LVector3.FromRaw(_x, 0, _y);

    public readonly bool Equals(LVector2 other) => this == other;

    public override readonly bool Equals(object? obj) => obj is LVector2 other && this == other;

    public override readonly int GetHashCode() => (int)_x * 49157 + (int)_y * 98317;

    public override readonly string ToString() => $"({x},{y})";
}
