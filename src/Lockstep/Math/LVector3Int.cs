/*
 * Calculates with triples of ints: the operators work axis by axis and return new vectors, and the
 * methods that change a vector in place assign such a result to it. Distance runs through
 * subtraction, the squared length in int and a root in LFloat, so it shares the int range of that
 * square. Explicit conversions link the type to LVector2Int.
 */
using System.Globalization;

namespace Lockstep.Math;

/// <summary>Three whole numbers. All sums and products wrap around in 32 bits.</summary>
public struct LVector3Int(int x, int y, int z) : IEquatable<LVector3Int>
{
    public int x { readonly get; set; } = x;
    public int y { readonly get; set; } = y;
    public int z { readonly get; set; } = z;

    public static LVector3Int zero => new(0, 0, 0);
    public static LVector3Int one => new(1, 1, 1);
    public static LVector3Int up => new(0, 1, 0);
    public static LVector3Int down => new(0, -1, 0);
    public static LVector3Int left => new(-1, 0, 0);
    public static LVector3Int right => new(1, 0, 0);

    /// <summary>
    /// Serves 0, 1 and 2 as x, y and z; another index throws on reading and on writing, before a
    /// component changes.
    /// </summary>
    public int this[int index]
    {
        readonly get =>
            index switch
            {
                0 => x,
                1 => y,
                2 => z,
                _ => throw InvalidIndex(index),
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
                    throw InvalidIndex(index);
            }
        }
    }

    private static IndexOutOfRangeException InvalidIndex(int index) =>
        new($"Invalid Vector3Int index addressed: {index}!");

    public static LVector3Int operator +(LVector3Int a, LVector3Int b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static LVector3Int operator -(LVector3Int a, LVector3Int b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static LVector3Int operator *(LVector3Int a, LVector3Int b) => new(a.x * b.x, a.y * b.y, a.z * b.z);

    public static LVector3Int operator *(LVector3Int a, int n) => new(a.x * n, a.y * n, a.z * n);

    public static bool operator ==(LVector3Int a, LVector3Int b) => a.x == b.x && a.y == b.y && a.z == b.z;

    public static bool operator !=(LVector3Int a, LVector3Int b) => !(a == b);

    /// <summary>
    /// Drops z, so a trip to LVector2Int and back returns with z at 0.
    /// </summary>
    public static explicit operator LVector2Int(LVector3Int v) => new(v.x, v.y);

    /// <summary>
    /// Cannot wrap while each component lies within 26754 of zero, since three such squares add up
    /// to 2147329548; (1, 2, 2) gives 9 and thus a magnitude of 3.
    /// </summary>
    public readonly int sqrMagnitude => x * x + y * y + z * z;

    public readonly LFloat magnitude => LMath.Sqrt((LFloat)sqrMagnitude);

    /// <summary>
    /// Subtracts first, so the gap between the points must fit the range of sqrMagnitude, not their
    /// coordinates.
    /// </summary>
    public static LFloat Distance(LVector3Int a, LVector3Int b) => (a - b).magnitude;

    public static LVector3Int Min(LVector3Int lhs, LVector3Int rhs) =>
        new(LMath.Min(lhs.x, rhs.x), LMath.Min(lhs.y, rhs.y), LMath.Min(lhs.z, rhs.z));

    public static LVector3Int Max(LVector3Int lhs, LVector3Int rhs) =>
        new(LMath.Max(lhs.x, rhs.x), LMath.Max(lhs.y, rhs.y), LMath.Max(lhs.z, rhs.z));

    public static LVector3Int Scale(LVector3Int a, LVector3Int b) => a * b;

    /// <summary>
    /// Multiplies by the vector operator, axis by axis. Called on a vector that a property
    /// returned, it changes only that copy.
    /// </summary>
    public void Scale(LVector3Int scale) => this *= scale;

    /// <summary>Applies the minimum first, then the maximum.</summary>
    public void Clamp(LVector3Int min, LVector3Int max) => this = Min(Max(this, min), max);

    public void Set(int x, int y, int z) => this = new(x, y, z);

    public readonly bool Equals(LVector3Int other) => this == other;

    public override readonly bool Equals(object? other) => other is LVector3Int vector && this == vector;

    /// <summary>
    /// The shifts spread y and z over other bits than x, yet different vectors can meet: (1, 0, 0)
    /// and (0, 0, 16) both give 1.
    /// </summary>
    public override readonly int GetHashCode() => x ^ (y << 4) ^ (y >> 28) ^ (z >> 4) ^ (z << 28);

    public override readonly string ToString() => $"({x}, {y}, {z})";

    public readonly string ToString(string format)
    {
        // The invariant culture keeps signs and separators the same whatever the machine's
        // regional settings.
        var culture = CultureInfo.InvariantCulture;
        return $"({x.ToString(format, culture)}, {y.ToString(format, culture)}, {z.ToString(format, culture)})";
    }
}
