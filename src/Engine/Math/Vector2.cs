/*
 * Provides two-dimensional vector arithmetic that works component by component and returns new
 * values. Comparison comes in two kinds: the == operator allows a small distance, while Equals and
 * GetHashCode go by the exact components. Implicit conversions let it stand in for a Vector3 and
 * back.
 */
namespace Engine;

/// <summary>A point or direction in the plane. Two of them are == when their squared distance is below 1e-10.</summary>
public struct Vector2(float x, float y) : IEquatable<Vector2>
{
    public float x = x;
    public float y = y;

    public static readonly Vector2 Zero = new(0f, 0f);
    public static readonly Vector2 One = new(1f, 1f);
    public static readonly Vector2 Up = new(0f, 1f);
    public static readonly Vector2 Right = new(1f, 0f);

    public readonly float SqrMagnitude => x * x + y * y;
    public readonly float Magnitude => MathF.Sqrt(SqrMagnitude);
    /// <summary>
    /// Lengths up to 0.00001 give Zero instead of a direction made of rounding noise, so callers
    /// can test the result against Zero.
    /// </summary>
    public readonly Vector2 Normalized => Magnitude > 1e-5f ? this / Magnitude : Zero;

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.x + b.x, a.y + b.y);

    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.x - b.x, a.y - b.y);

    public static Vector2 operator -(Vector2 a) => new(-a.x, -a.y);

    public static Vector2 operator *(Vector2 a, float b) => new(a.x * b, a.y * b);

    public static Vector2 operator *(float a, Vector2 b) => b * a;

    public static Vector2 operator *(Vector2 a, Vector2 b) => new(a.x * b.x, a.y * b.y);

    public static Vector2 operator /(Vector2 a, float b) => new(a.x / b, a.y / b);

    /// <summary>
    /// A zero divisor gives infinity or NaN here, whereas Vector3.Divide gives 0.
    /// </summary>
    public static Vector2 operator /(Vector2 a, Vector2 b) => new(a.x / b.x, a.y / b.y);

    public static bool operator ==(Vector2 a, Vector2 b) => (a - b).SqrMagnitude < 1e-10f;

    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);

    /// <summary>
    /// Drops z without a cast, so a trip through Vector2 and back sets z to 0.
    /// </summary>
    public static implicit operator Vector2(Vector3 v) => new(v.x, v.y);

    public static implicit operator Vector3(Vector2 v) => new(v.x, v.y, 0f);

    public static float Dot(Vector2 a, Vector2 b) => a.x * b.x + a.y * b.y;

    public static float Distance(Vector2 a, Vector2 b) => (a - b).Magnitude;

    /// <summary>
    /// t is limited to 0 to 1, so the result stays between the ends.
    /// </summary>
    public static Vector2 Lerp(Vector2 a, Vector2 b, float t) => a + (b - a) * Mathf.Clamp01(t);

    public readonly bool Equals(Vector2 other) => x.Equals(other.x) && y.Equals(other.y);

    public override readonly bool Equals(object? other) => other is Vector2 vector && Equals(vector);

    public override readonly int GetHashCode() => HashCode.Combine(x, y);

    public override readonly string ToString() => $"({x:F2}, {y:F2})";
}
