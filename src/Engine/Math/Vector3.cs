/*
 * Provides the three-dimensional vector arithmetic that the rotations, matrices and planes build
 * on. Operators and helpers return new values; SmoothDamp alone also writes to an argument, the
 * velocity its caller keeps. Normalized returns Zero for vectors too short to have a direction,
 * and Quaternion's builders test for that to fall back. The == operator tolerates a small
 * distance, while Equals and GetHashCode use exact components.
 */
namespace Engine;

/// <summary>A point or direction in space: x right, y up, z forward. Two of them are == when their squared distance is below 1e-10.</summary>
public struct Vector3(float x, float y, float z) : IEquatable<Vector3>
{
    public float x = x;
    public float y = y;
    public float z = z;

    public static readonly Vector3 Zero = new(0f, 0f, 0f);
    public static readonly Vector3 One = new(1f, 1f, 1f);
    public static readonly Vector3 Up = new(0f, 1f, 0f);
    public static readonly Vector3 Down = new(0f, -1f, 0f);
    public static readonly Vector3 Right = new(1f, 0f, 0f);
    public static readonly Vector3 Left = new(-1f, 0f, 0f);
    public static readonly Vector3 Forward = new(0f, 0f, 1f);
    public static readonly Vector3 Back = new(0f, 0f, -1f);

    public readonly float SqrMagnitude => x * x + y * y + z * z;
    public readonly float Magnitude => MathF.Sqrt(SqrMagnitude);
    /// <summary>
    /// The result has length 1 or is exactly Zero; the limit of 0.00001 avoids dividing by nearly
    /// nothing.
    /// </summary>
    public readonly Vector3 Normalized => Magnitude > 1e-5f ? this / Magnitude : Zero;

    public static Vector3 operator +(Vector3 a, Vector3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static Vector3 operator -(Vector3 a, Vector3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static Vector3 operator -(Vector3 a) => new(-a.x, -a.y, -a.z);

    public static Vector3 operator *(Vector3 a, float b) => new(a.x * b, a.y * b, a.z * b);

    public static Vector3 operator *(float a, Vector3 b) => b * a;

    public static Vector3 operator /(Vector3 a, float b) => new(a.x / b, a.y / b, a.z / b);

    /// <summary>
    /// The limit is on the squared distance, so points less than 0.00001 apart match. Such
    /// closeness doesn't carry over: a == b and b == c don't imply a == c.
    /// </summary>
    public static bool operator ==(Vector3 a, Vector3 b) => (a - b).SqrMagnitude < 1e-10f;

    public static bool operator !=(Vector3 a, Vector3 b) => !(a == b);

    /// <summary>Multiplies two vectors component by component.</summary>
    public static Vector3 Scale(Vector3 a, Vector3 b) => new(a.x * b.x, a.y * b.y, a.z * b.z);

    /// <summary>Component by component; a zero divisor gives zero.</summary>
    public static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.x == 0f ? 0f : a.x / b.x, b.y == 0f ? 0f : a.y / b.y, b.z == 0f ? 0f : a.z / b.z);

    public static float Dot(Vector3 a, Vector3 b) => a.x * b.x + a.y * b.y + a.z * b.z;

    /// <summary>
    /// Square to both inputs, with length |a| |b| sin(angle), so it vanishes for parallel ones.
    /// Swapping the inputs flips the sign: Up with Forward gives Right, Forward with Up gives Left.
    /// </summary>
    public static Vector3 Cross(Vector3 a, Vector3 b) =>
        new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

    public static float Distance(Vector3 a, Vector3 b) => (a - b).Magnitude;

    /// <summary>The unsigned angle in degrees.</summary>
    public static float Angle(Vector3 a, Vector3 b) =>
        Mathf.Acos(System.Math.Clamp(Dot(a.Normalized, b.Normalized), -1f, 1f)) * Mathf.Rad2Deg;

    public static Vector3 Lerp(Vector3 a, Vector3 b, float t) => a + (b - a) * Mathf.Clamp01(t);

    public static Vector3 Min(Vector3 a, Vector3 b) =>
        new(MathF.Min(a.x, b.x), MathF.Min(a.y, b.y), MathF.Min(a.z, b.z));

    public static Vector3 Max(Vector3 a, Vector3 b) =>
        new(MathF.Max(a.x, b.x), MathF.Max(a.y, b.y), MathF.Max(a.z, b.z));

    public static Vector3 MoveTowards(Vector3 current, Vector3 target, float maxDelta)
    {
        Vector3 way = target - current;
        float distance = way.Magnitude;
        // Returning the target itself lands on it without overshoot or rounding. The test for 0
        // matters when maxDelta is negative, where 0 / 0 would give NaN. From the origin towards
        // (10, 0, 0) with 3, the result is (3, 0, 0).
        return distance <= maxDelta || distance == 0f ? target : current + way / distance * maxDelta;
    }

    /// <summary>
    /// Each axis is damped by itself, so one may reach its target and have its velocity reset to 0
    /// while the others still move. Pass the same velocity variable on each step of one motion; a
    /// delta of 0 or less changes neither position nor velocity.
    /// </summary>
    public static Vector3 SmoothDamp(
        Vector3 current,
        Vector3 target,
        ref Vector3 velocity,
        float smoothTime,
        float delta
    ) =>
        new(
            Mathf.SmoothDamp(current.x, target.x, ref velocity.x, smoothTime, delta),
            Mathf.SmoothDamp(current.y, target.y, ref velocity.y, smoothTime, delta),
            Mathf.SmoothDamp(current.z, target.z, ref velocity.z, smoothTime, delta)
        );

    /// <summary>
    /// Compares without tolerance to agree with GetHashCode; vectors that are == may still differ
    /// here and count as separate dictionary keys.
    /// </summary>
    public readonly bool Equals(Vector3 other) => x.Equals(other.x) && y.Equals(other.y) && z.Equals(other.z);

    public override readonly bool Equals(object? other) => other is Vector3 vector && Equals(vector);

    public override readonly int GetHashCode() => HashCode.Combine(x, y, z);

    public override readonly string ToString() => $"({x:F2}, {y:F2}, {z:F2})";
}
