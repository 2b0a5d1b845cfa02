/*
 * Adds, subtracts and scales pairs of integers component by component, with the exact equality and
 * hash code that a record struct generates.
 */
namespace Engine;

/// <summary>A pair of whole numbers.</summary>
public record struct Vector2Int(int x, int y)
{
    public int x = x;
    public int y = y;

    public static Vector2Int operator +(Vector2Int a, Vector2Int b) => new(a.x + b.x, a.y + b.y);

    public static Vector2Int operator -(Vector2Int a, Vector2Int b) => new(a.x - b.x, a.y - b.y);

    public static Vector2Int operator *(Vector2Int a, int b) => new(a.x * b, a.y * b);

    public override readonly string ToString() => $"({x}, {y})";
}
