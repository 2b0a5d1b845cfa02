/*
 * Represents rotations as unit quaternions: x, y and z hold the axis times the sine of half the
 * angle, w the cosine of that half. AngleAxis, Euler, FromTo and FromAxes build them, LookRotation
 * rests on the last two, and the product chains them. Rotating vectors, Inverse, Angle and
 * EulerAngles expect length 1 and don't check it; Normalized restores it after rounding has built
 * up. A quaternion and its negation turn vectors alike, so the blends and Angle look at the sign
 * of the dot product to take the shorter way.
 */
namespace Engine;

/// <summary>A rotation. Euler angles are in degrees and apply around z, then x, then y.</summary>
public struct Quaternion(float x, float y, float z, float w) : IEquatable<Quaternion>
{
    public float x = x;
    public float y = y;
    public float z = z;
    public float w = w;

    public static readonly Quaternion Identity = new(0f, 0f, 0f, 1f);

    /// <summary>Applies <paramref name="b"/> first, then <paramref name="a"/>.</summary>
    public static Quaternion operator *(Quaternion a, Quaternion b) =>
        new(
            a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,
            a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x,
            a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z
        );

    /// <summary>
    /// Gives the same as q * v * inverse(q) with two cross products, for a q of length 1. For 90
    /// degrees around y, q is (0, 0.7071, 0, 0.7071); Forward gives turn (1.4142, 0, 0), and (0, 0,
    /// 1) + (1, 0, 0) + (0, 0, -1) is Right.
    /// </summary>
    public static Vector3 operator *(Quaternion q, Vector3 v)
    {
        var axis = new Vector3(q.x, q.y, q.z);
        Vector3 turn = Vector3.Cross(axis, v) * 2f;
        return v + turn * q.w + Vector3.Cross(axis, turn);
    }

    /// <summary>
    /// For unit quaternions the dot product is the cosine of half the angle between them, so this
    /// accepts differences up to about 0.16 degrees. q and -q have a dot product of -1 and are not
    /// ==, although they turn vectors alike.
    /// </summary>
    public static bool operator ==(Quaternion a, Quaternion b) => Dot(a, b) > 1f - 1e-6f;

    public static bool operator !=(Quaternion a, Quaternion b) => !(a == b);

    public static float Dot(Quaternion a, Quaternion b) => a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;

    /// <summary>
    /// Flipping the axis undoes the turn only at length 1; otherwise the result is also off by the
    /// squared length.
    /// </summary>
    public readonly Quaternion Inverse => new(-x, -y, -z, w);

    public readonly Quaternion Normalized
    {
        get
        {
            // A length near zero holds no direction to scale up, so it becomes no rotation instead
            // of a division by almost nothing.
            float length = MathF.Sqrt(Dot(this, this));
            return length < 1e-8f ? Identity : new(x / length, y / length, z / length, w / length);
        }
    }

    public static Quaternion AngleAxis(float degrees, Vector3 axis)
    {
        // The axis may have any length; one too short to normalise comes back as Zero and means no
        // turn.
        Vector3 unit = axis.Normalized;
        if (unit == Vector3.Zero)
            return Identity;
        (float sin, float cos) = Mathf.SinCos(degrees * Mathf.Deg2Rad / 2f);
        // The angle was halved because rotating a vector applies the quaternion twice, once from
        // each side: 90 degrees stores the sine and cosine of 45, both 0.7071.
        return new(unit.x * sin, unit.y * sin, unit.z * sin, cos);
    }

    public static Quaternion Euler(Vector3 degrees) => Euler(degrees.x, degrees.y, degrees.z);

    /// <summary>
    /// The rightmost factor acts first. EulerAngles is derived for exactly this order, so the two
    /// must change together.
    /// </summary>
    public static Quaternion Euler(float x, float y, float z) =>
        AngleAxis(y, Vector3.Up) * AngleAxis(x, Vector3.Right) * AngleAxis(z, Vector3.Forward);

    /// <summary>The angles, each 0 to 360, that <see cref="Euler(Vector3)"/> turns into this rotation.</summary>
    public readonly Vector3 EulerAngles
    {
        get
        {
            // This is the sine of the x angle, the downward tilt of the turned forward axis.
            float sinX = 2f * (w * x - y * z);
            // Within about 0.26 degrees of straight up or down, y and z turn around the same line
            // and can't be told apart, so z is set to 0 and y takes the whole turn. This also
            // keeps Asin from arguments that rounding pushed beyond 1, where it gives NaN.
            if (MathF.Abs(sinX) > 0.99999f)
                return Positive(new(MathF.CopySign(90f, sinX), 2f * Mathf.Atan2(y, w) * Mathf.Rad2Deg, 0f));
            return Positive(
                new Vector3(
                    Mathf.Asin(sinX),
                    Mathf.Atan2(2f * (w * y + x * z), 1f - 2f * (x * x + y * y)),
                    Mathf.Atan2(2f * (w * z + x * y), 1f - 2f * (x * x + z * z))
                ) * Mathf.Rad2Deg
            );

            static Vector3 Positive(Vector3 angles) => new(Turn(angles.x), Turn(angles.y), Turn(angles.z));
            // Without the cut to 0, a tiny negative angle such as -0.000001 would wrap to 360 in
            // single precision instead of 0.
            static float Turn(float angle) => MathF.Abs(angle) < 1e-4f ? 0f : Mathf.Repeat(angle, 360f);
        }
    }

    public static Quaternion LookRotation(Vector3 forward) => LookRotation(forward, Vector3.Up);

    /// <summary>Turns z to <paramref name="forward"/> and y as near to <paramref name="up"/> as it can.</summary>
    public static Quaternion LookRotation(Vector3 forward, Vector3 up)
    {
        Vector3 z = forward.Normalized;
        if (z == Vector3.Zero)
            return Identity;
        // The order matters: up cross forward points right in these axes. It vanishes when both
        // lie on one line; then no sideways direction is defined, and FromTo settles for the
        // shortest turn.
        Vector3 x = Vector3.Cross(up, z).Normalized;
        if (x == Vector3.Zero)
            return FromTo(Vector3.Forward, z);
        // z and x are already square and of length 1, so their cross product needs no normalising.
        // It replaces up, which need not have been square to forward.
        return FromAxes(x, Vector3.Cross(z, x), z);
    }

    /// <summary>The shortest turn from one direction to another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        Vector3 a = from.Normalized;
        Vector3 b = to.Normalized;
        float dot = Vector3.Dot(a, b);
        // For opposite directions the cross product and 1 + dot both approach zero, leaving no
        // axis. Any axis square to a then serves for the half turn; when a itself lies along
        // Right, that is Up.
        if (dot < -0.99999f)
        {
            Vector3 side = Vector3.Cross(Vector3.Right, a);
            return AngleAxis(180f, side.SqrMagnitude < 1e-6f ? Vector3.Up : side);
        }
        Vector3 axis = Vector3.Cross(a, b);
        // The cross product has length sin(angle) and 1 + dot is 1 + cos(angle); their ratio is
        // the tangent of half the angle, so normalising gives the half-angle form without
        // trigonometry. At 90 degrees, 1 and 1 become 0.7071 each.
        return new Quaternion(axis.x, axis.y, axis.z, 1f + dot).Normalized;
    }

    /// <summary>The rotation whose turned axes are the given ones, which stand square to each other.</summary>
    public static Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z)
    {
        // The axes must have length 1 and x cross y must equal z, as a mirrored set is no
        // rotation. The trace equals 4w² - 1, so above 0 w exceeds a half and is fit to divide by.
        // Otherwise the largest diagonal entry picks the largest of x, y and z, and s is four
        // times the chosen component. A half turn around y has trace -1, takes the y branch with s
        // = 4, and gives (0, 1, 0, 0).
        float trace = x.x + y.y + z.z;
        if (trace > 0f)
        {
            float s = MathF.Sqrt(trace + 1f) * 2f;
            return new((y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4f);
        }
        if (x.x > y.y && x.x > z.z)
        {
            float s = MathF.Sqrt(1f + x.x - y.y - z.z) * 2f;
            return new(s / 4f, (x.y + y.x) / s, (z.x + x.z) / s, (y.z - z.y) / s);
        }
        if (y.y > z.z)
        {
            float s = MathF.Sqrt(1f + y.y - x.x - z.z) * 2f;
            return new((x.y + y.x) / s, s / 4f, (y.z + z.y) / s, (z.x - x.z) / s);
        }
        else
        {
            float s = MathF.Sqrt(1f + z.z - x.x - y.y) * 2f;
            return new((z.x + x.z) / s, (y.z + z.y) / s, s / 4f, (x.y - y.x) / s);
        }
    }

    /// <summary>Blends straight and normalises, along the shorter way.</summary>
    public static Quaternion Lerp(Quaternion a, Quaternion b, float t)
    {
        t = Mathf.Clamp01(t);
        float keep = 1f - t;
        // Negating b keeps its rotation but brings it to a's side; otherwise the blend would go
        // the long way round.
        float take = Dot(a, b) < 0f ? -t : t;
        return new Quaternion(
            a.x * keep + b.x * take,
            a.y * keep + b.y * take,
            a.z * keep + b.z * take,
            a.w * keep + b.w * take
        ).Normalized;
    }

    /// <summary>The angle between two rotations in degrees.</summary>
    public static float Angle(Quaternion a, Quaternion b) =>
        2f * Mathf.Acos(MathF.Min(1f, MathF.Abs(Dot(a, b)))) * Mathf.Rad2Deg;

    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees)
    {
        float angle = Angle(from, to);
        // An angle of 0 is caught by the comparison before it can divide, given a maxDegrees of 0
        // or more. With 90 degrees to go and 30 allowed, Slerp gets a third.
        return angle <= maxDegrees ? to : Slerp(from, to, maxDegrees / angle);
    }

    public static Quaternion Slerp(Quaternion a, Quaternion b, float t)
    {
        t = Mathf.Clamp01(t);
        float dot = Dot(a, b);
        float sign = dot < 0f ? -1f : 1f;
        dot *= sign;
        // Nearly equal rotations have a sine close to 0 that would spoil the divisions below, and
        // rounding can lift dot above 1, where Acos gives NaN. Over so small an arc the straight
        // blend hardly differs.
        if (dot > 0.9995f)
            return Lerp(a, b, t);
        float angle = Mathf.Acos(dot);
        float sin = Mathf.Sin(angle);
        // These weights keep length 1 and turn at an even rate. For an angle of 60 degrees and t =
        // 0.5, both are 0.5 / 0.866 = 0.577.
        float keep = Mathf.Sin((1f - t) * angle) / sin;
        float take = Mathf.Sin(t * angle) / sin * sign;
        return new(a.x * keep + b.x * take, a.y * keep + b.y * take, a.z * keep + b.z * take, a.w * keep + b.w * take);
    }

    /// <summary>
    /// Exact, unlike ==, so that equal values have equal hash codes; use as a key in a dictionary
    /// or set goes by this.
    /// </summary>
    public readonly bool Equals(Quaternion other) =>
        x.Equals(other.x) && y.Equals(other.y) && z.Equals(other.z) && w.Equals(other.w);

    public override readonly bool Equals(object? other) => other is Quaternion quaternion && Equals(quaternion);

    public override readonly int GetHashCode() => HashCode.Combine(x, y, z, w);

    public override readonly string ToString() => $"({x:F4}, {y:F4}, {z:F4}, {w:F4})";
}
