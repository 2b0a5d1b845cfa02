/*
 * Holds a rectangle as its lower and upper corner and derives width, height, size and center from
 * them. The constructors take a size instead and add it to the lower corner. It is a mutable
 * struct, so setters change only the copy they are called on. CollisionSystem builds the areas of
 * its queries with CreateRect and lets the trees look for bounds that overlap them.
 */
using Lockstep.Collision2D;
using Lockstep.Math;

namespace Lockstep.UnsafeCollision2D;

/// <summary>An axis-aligned rectangle on the ground plane, kept as two corners. The upper edges don't belong to it.</summary>
public struct LRect : IEquatable<LRect>
{
    /// <summary>
    /// Writing x or y alone moves the lower edge and so changes the width or height too.
    /// </summary>
    public LFloat x;
    public LFloat y;
    public LFloat xMax;
    public LFloat yMax;

    public LRect(LFloat x, LFloat y, LFloat width, LFloat height)
    {
        this.x = x;
        this.y = y;
        xMax = x + width;
        yMax = y + height;
    }

    public LRect(LVector2 position, LVector2 size)
        : this(position.x, position.y, size.x, size.y) { }

    public static LRect zero => default;

    /// <summary>
    /// Takes half the size: center (5, 5) with (2, 1) gives the corners (3, 4) and (7, 6).
    /// </summary>
    public static LRect CreateRect(LVector2 center, LVector2 halfSize) => new(center - halfSize, halfSize * 2);

    /// <summary>
    /// Goes through width and height, which the constructor adds back to the lower corner. Swapped
    /// corners stay swapped, with a negative size, until OrderMinMax is used.
    /// </summary>
    public static LRect MinMaxRect(LFloat xmin, LFloat ymin, LFloat xmax, LFloat ymax) =>
        new(xmin, ymin, xmax - xmin, ymax - ymin);

    public void Set(LFloat x, LFloat y, LFloat width, LFloat height) => this = new(x, y, width, height);

    /// <summary>
    /// The setter keeps x and moves xMax.
    /// </summary>
    public LFloat width
    {
        readonly get => xMax - x;
        set => xMax = x + value;
    }

    public LFloat height
    {
        readonly get => yMax - y;
        set => yMax = y + value;
    }

    /// <summary>The lower corner. Setting it doesn't move the upper one.</summary>
    public LVector2 position
    {
        readonly get => new(x, y);
        set => (x, y) = (value.x, value.y);
    }

    public LVector2 min
    {
        readonly get => position;
        set => position = value;
    }

    /// <summary>
    /// Setting it leaves the lower corner, so the size changes.
    /// </summary>
    public LVector2 max
    {
        readonly get => new(xMax, yMax);
        set => (xMax, yMax) = (value.x, value.y);
    }

    public LVector2 size
    {
        readonly get => new(width, height);
        set => (width, height) = (value.x, value.y);
    }

    public readonly LVector2 halfSize => size / 2;

    /// <summary>Setting it keeps the size.</summary>
    public LVector2 center
    {
        // The setter reads halfSize and size from the old corners before it replaces them.
        readonly get => (min + max) / 2;
        set => this = new(value - halfSize, size);
    }

    /// <summary>
    /// From 0 to 10, 0 is inside and 10 is not, so a point on the edge between two neighbours
    /// belongs to just one. A rectangle without width or height contains no point.
    /// </summary>
    public readonly bool Contains(LVector2 point) => point.x >= x && point.x < xMax && point.y >= y && point.y < yMax;

    /// <summary>Whether a point is inside, by its x and y only.</summary>
    public readonly bool Contains(LVector3 point) => Contains(new LVector2(point.x, point.y));

    /// <summary>Rectangles that only share an edge don't overlap.</summary>
    public readonly bool Overlaps(LRect other) => other.xMax > x && other.x < xMax && other.yMax > y && other.y < yMax;

    /// <summary>With <paramref name="allowInverse"/>, swapped corners are corrected first.</summary>
    public readonly bool Overlaps(LRect other, bool allowInverse) =>
        allowInverse ? OrderMinMax(this).Overlaps(OrderMinMax(other)) : Overlaps(other);

    /// <summary>Whether a ray meets the rectangle, and how far along it; 0 from inside.</summary>
    public readonly bool IntersectRay(Ray2D ray, out LFloat distance) =>
        Utils.TestRayAABB(ray.origin, ray.direction, min, max, out distance);

    /// <summary>
    /// Works on its own copy, so the caller's rectangle is unchanged. Each axis is ordered
    /// separately: x 5 and xMax 2 become 2 and 5.
    /// </summary>
    public static LRect OrderMinMax(LRect rect)
    {
        if (rect.x > rect.xMax)
            (rect.x, rect.xMax) = (rect.xMax, rect.x);
        if (rect.y > rect.yMax)
            (rect.y, rect.yMax) = (rect.yMax, rect.y);
        return rect;
    }

    /// <summary>
    /// Each axis has its own fraction: (0, 0) is the lower corner, (1, 1) the upper one.
    /// </summary>
    public static LVector2 NormalizedToPoint(LRect rectangle, LVector2 t) =>
        new(LMath.Lerp(rectangle.x, rectangle.xMax, t.x), LMath.Lerp(rectangle.y, rectangle.yMax, t.y));

    public static bool operator ==(LRect a, LRect b) => a.min == b.min && a.max == b.max;

    public static bool operator !=(LRect a, LRect b) => !(a == b);

    public readonly bool Equals(LRect other) => this == other;

    public override readonly bool Equals(object? other) => other is LRect rect && this == rect;

    /// <summary>
    /// Uses the same four values as the comparison, so equal rectangles have equal hashes. Changing
    /// a field changes the hash; don't do that to a key in a dictionary.
    /// </summary>
    public override readonly int GetHashCode() =>
        x.GetHashCode() ^ (xMax.GetHashCode() << 2) ^ (y.GetHashCode() >> 2) ^ (yMax.GetHashCode() >> 1);

    public override readonly string ToString() => $"(x:{x}, y:{y}, width:{width}, height:{height})";
}
