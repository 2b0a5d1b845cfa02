/*
 * Calculates with pairs of ints, mostly axis by axis: the operators return new vectors, while
 * Scale, Clamp and Set overwrite the whole vector with such a result. Equality and hashing read
 * both components, so a vector must not change while it is a key in a hashed collection. A length
 * stays in int up to the squared sum, which is then converted to LFloat for the root.
 */
namespace Lockstep.Math;

/// <summary>Two whole numbers, such as a grid cell. All sums and products wrap around in 32 bits.</summary>
public struct LVector2Int(int x, int y) : IEquatable<LVector2Int>
{
    public int x { readonly get; set; } = x;
    public int y { readonly get; set; } = y;

    public static LVector2Int zero => new(0, 0);
    public static LVector2Int one => new(1, 1);
    public static LVector2Int up => new(0, 1);
    public static LVector2Int down => new(0, -1);
    public static LVector2Int left => new(-1, 0);
    public static LVector2Int right => new(1, 0);

    public int this[int index]
    {
        readonly get =>
            index switch
            {
                0 => x,
                1 => y,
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
                default:
                    throw InvalidIndex(index);
            }
        }
    }

    /// <summary>
    /// Returns the exception rather than throwing it, so that the getter can write the throw as an
    /// arm of its switch expression.
    /// </summary>
    private static IndexOutOfRangeException InvalidIndex(int index) =>
        new($"Invalid Vector2Int index addressed: {index}!");

    public static LVector2Int operator +(LVector2Int a, LVector2Int b) => new(a.x + b.x, a.y + b.y);

    public static LVector2Int operator -(LVector2Int a, LVector2Int b) => new(a.x - b.x, a.y - b.y);

    public static LVector2Int operator *(LVector2Int a, LVector2Int b) => new(a.x * b.x, a.y * b.y);

    public static LVector2Int operator *(LVector2Int a, int n) => new(a.x * n, a.y * n);

    public static bool operator ==(LVector2Int a, LVector2Int b) => a.x == b.x && a.y == b.y;

    public static bool operator !=(LVector2Int a, LVector2Int b) => !(a == b);

    /// <summary>
    /// Keeps y as y and sets z to 0, unlike LVector2.ToInt3, which puts y on the world's z.
    /// </summary>
    public static explicit operator LVector3Int(LVector2Int v) => new(v.x, v.y, 0);

    /// <summary>
    /// Exact while the sum stays below 2^31: (3, 4) gives 25, but (46341, 0) makes 2147488281 and
    /// wraps to a negative number.
    /// </summary>
    public readonly int sqrMagnitude => x * x + y * y;

    public readonly LFloat magnitude => LMath.Sqrt((LFloat)sqrMagnitude);

    public static LFloat Distance(LVector2Int a, LVector2Int b) => (a - b).magnitude;

    /// <summary>
    /// Picks per axis, so the result may equal neither argument: (1, 5) and (3, 2) give (1, 2).
    /// </summary>
    public static LVector2Int Min(LVector2Int lhs, LVector2Int rhs) =>
        new(LMath.Min(lhs.x, rhs.x), LMath.Min(lhs.y, rhs.y));

    public static LVector2Int Max(LVector2Int lhs, LVector2Int rhs) =>
        new(LMath.Max(lhs.x, rhs.x), LMath.Max(lhs.y, rhs.y));

    public static LVector2Int Scale(LVector2Int a, LVector2Int b) => a * b;

    public void Scale(LVector2Int scale) => this *= scale;

    /// <summary>Applies the minimum first, then the maximum.</summary>
    public void Clamp(LVector2Int min, LVector2Int max) => this = Min(Max(this, min), max);

    public void Set(int x, int y) => this = new(x, y);

    public readonly bool Equals(LVector2Int other) => this == other;

    public override readonly bool Equals(object? other) => other is LVector2Int vector && this == vector;

    /// <summary>
    /// Equal vectors hash alike, but not the reverse: (4, 0) and (0, 1) both give 4.
    /// </summary>
    public override readonly int GetHashCode() => x ^ (y << 2);

    public override readonly string ToString() => $"({x}, {y})";
}
