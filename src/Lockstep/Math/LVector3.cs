namespace Lockstep.Math;

/// <summary>A position, direction or speed of the simulation: x right, y up, z forward.</summary>
/// <remarks>
/// The products with a number or another vector and the quotient keep only the low 32 bits of each component, so they
/// wrap around beyond 214748.3647. Everything else keeps 64 bits. Dot and cross products add up the raw products and
/// divide the sum once. All clients rely on these differences.
/// </remarks>
[Engine.FixedPoint((int)LFloat.Precision)]
public struct LVector3 : IEquatable<LVector3>
{
    public static readonly LVector3 zero = new(0, 0, 0);
    public static readonly LVector3 one = new(1, 1, 1);
    public static readonly LVector3 half = new(LFloat.half, LFloat.half, LFloat.half);
    public static readonly LVector3 forward = new(0, 0, 1);
    public static readonly LVector3 up = new(0, 1, 0);
    public static readonly LVector3 right = new(1, 0, 0);
    public static readonly LVector3 back = new(0, 0, -1);
    public static readonly LVector3 down = new(0, -1, 0);
    public static readonly LVector3 left = new(-1, 0, 0);

    /// <summary>The raw components; scene data and scripts know them by these names.</summary>
    public long _x;
    public long _y;
    public long _z;

    public LVector3(LFloat x, LFloat y, LFloat z)
        : this(true, x._val, y._val, z._val) { }

    /// <summary>Takes raw values; the flag only tells this constructor from the others.</summary>
    public LVector3(bool isUseRawVal, long _x, long _y, long _z)
    {
        this._x = _x;
        this._y = _y;
        this._z = _z;
    }

    /// <summary>Takes whole numbers, not raw values.</summary>
    public LVector3(long _x, long _y, long _z)
        : this(true, _x * LFloat.Precision, _y * LFloat.Precision, _z * LFloat.Precision) { }

    public static LVector3 FromRaw(long _x, long _y, long _z) => new(true, _x, _y, _z);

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

    public LFloat z
    {
        readonly get => LFloat.FromRaw(_z);
        set => _z = value._val;
    }

    public LFloat this[int index]
    {
        readonly get =>
            index switch
            {
                0 => x,
                1 => y,
                2 => z,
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
                case 2:
                    z = value;
                    break;
                default:
                    throw new IndexOutOfRangeException("vector idx invalid" + index);
            }
        }
    }

    public static LVector3 operator +(LVector3 a, LVector3 b) => FromRaw(a._x + b._x, a._y + b._y, a._z + b._z);

    public static LVector3 operator -(LVector3 a, LVector3 b) => FromRaw(a._x - b._x, a._y - b._y, a._z - b._z);

    public static LVector3 operator -(LVector3 a) => FromRaw(-a._x, -a._y, -a._z);

    public static LVector3 operator *(LVector3 a, LFloat f) => Narrow(a.x * f, a.y * f, a.z * f);

    public static LVector3 operator *(LFloat f, LVector3 a) => a * f;

    public static LVector3 operator *(LVector3 a, LVector3 b) => Narrow(a.x * b.x, a.y * b.y, a.z * b.z);

    public static LVector3 operator /(LVector3 a, LFloat f) => Narrow(a.x / f, a.y / f, a.z / f);

    public static bool operator ==(LVector3 a, LVector3 b) => a._x == b._x && a._y == b._y && a._z == b._z;

    public static bool operator !=(LVector3 a, LVector3 b) => !(a == b);

    private static LVector3 Narrow(LFloat x, LFloat y, LFloat z) => FromRaw((int)x._val, (int)y._val, (int)z._val);

    public readonly LFloat sqrMagnitude => Dot(this, this);

    public readonly LFloat magnitude => LFloat.FromRaw(LMath.Sqrt(RawSqrMagnitude()));

    public readonly long RawSqrMagnitude() => _x * _x + _y * _y + _z * _z;

    public readonly LVector3 abs => FromRaw(LMath.Abs(_x), LMath.Abs(_y), LMath.Abs(_z));

    /// <summary>A copy of length one; zero stays zero.</summary>
    public readonly LVector3 normalized => WithMagnitude(LFloat.one);

    /// <summary>Scales this vector to length one and returns it; zero stays zero.</summary>
    public LVector3 Normalize() => this = normalized;

    /// <summary>Scales this vector to the given length and returns it; zero stays zero.</summary>
    public LVector3 Normalize(LFloat newMagn) => this = WithMagnitude(newMagn);

    private readonly LVector3 WithMagnitude(LFloat length)
    {
        long magnitude = LMath.Sqrt(RawSqrMagnitude());
        return FromRaw(
            LFloat.Quotient(_x * length._val, magnitude),
            LFloat.Quotient(_y * length._val, magnitude),
            LFloat.Quotient(_z * length._val, magnitude)
        );
    }

    public void Scale(LVector3 other) => this = Scale(this, other);

    public static LVector3 Scale(LVector3 vecA, LVector3 vecB) =>
        new(vecA.x * vecB.x, vecA.y * vecB.y, vecA.z * vecB.z);

    public static LFloat Dot(LVector3 lhs, LVector3 rhs) =>
        LFloat.FromRaw((lhs._x * rhs._x + lhs._y * rhs._y + lhs._z * rhs._z) / LFloat.Precision);

    public static LVector3 Cross(LVector3 lhs, LVector3 rhs) =>
        FromRaw(
            (lhs._y * rhs._z - lhs._z * rhs._y) / LFloat.Precision,
            (lhs._z * rhs._x - lhs._x * rhs._z) / LFloat.Precision,
            (lhs._x * rhs._y - lhs._y * rhs._x) / LFloat.Precision
        );

    /// <summary>The point at the share <paramref name="f"/> of the way; below 0 and above 1 it lies outside.</summary>
    public static LVector3 Lerp(LVector3 a, LVector3 b, LFloat f) =>
        new(a.x + (b.x - a.x) * f, a.y + (b.y - a.y) * f, a.z + (b.z - a.z) * f);

    /// <summary>Cuts each axis' square on its own, so that short distances come out a little smaller than a length.</summary>
    public static LFloat Distance(LVector3 v1, LVector3 v2)
    {
        LVector3 way = v1 - v2;
        return LMath.Sqrt(way.x * way.x + way.y * way.y + way.z * way.z);
    }

    public static LVector3 Transform(LVector3 position, LMatrix33 matrix) => matrix * position;

    public readonly bool Equals(LVector3 other) => this == other;

    public override readonly bool Equals(object? obj) => obj is LVector3 other && this == other;

    public override readonly int GetHashCode() => (int)_x * 73856093 ^ (int)_y * 19349663 ^ (int)_z * 83492791;

    public override readonly string ToString() => $"({x},{y},{z})";
}
