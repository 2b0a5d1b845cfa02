/*
 * Stores a rectangle as corner and size and derives its edges and centre from them on each read,
 * so moving x or y moves the whole rectangle. Contains and Overlaps expect sizes of 0 or more.
 */
namespace Engine;

/// <summary>An axis-aligned rectangle by its lowest corner and size.</summary>
public record struct Rect(float x, float y, float width, float height)
{
    public float x = x;
    public float y = y;
    public float width = width;
    public float height = height;

    public Rect(Vector2 position, Vector2 size)
        : this(position.x, position.y, size.x, size.y) { }

    /// <summary>
    /// The bounds aren't sorted: a maximum below its minimum gives a negative size, and Contains is
    /// then always false.
    /// </summary>
    public static Rect MinMax(float xMin, float yMin, float xMax, float yMax) =>
        new(xMin, yMin, xMax - xMin, yMax - yMin);

    public readonly float XMin => x;
    public readonly float YMin => y;
    public readonly float XMax => x + width;
    public readonly float YMax => y + height;
    public readonly Vector2 Position => new(x, y);
    public readonly Vector2 Size => new(width, height);
    public readonly Vector2 Center => new(x + width / 2f, y + height / 2f);

    /// <summary>The upper edges don't count as inside.</summary>
    public readonly bool Contains(Vector2 point) => point.x >= x && point.x < XMax && point.y >= y && point.y < YMax;

    /// <summary>
    /// Rectangles that merely share an edge don't overlap.
    /// </summary>
    public readonly bool Overlaps(Rect other) => other.XMax > x && other.x < XMax && other.YMax > y && other.y < YMax;
}
