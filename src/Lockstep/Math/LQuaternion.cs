/*
 * Stores, combines and blends rotations as four fixed-point components. Points are turned by way
 * of a matrix, and angles are found from the dot product, which for unit rotations is the cosine
 * of half the angle between them. Since a quaternion and its negative are the same rotation, the
 * blends flip one input when the dot product is negative. RotateTowards builds on Angle and
 * SlerpUnclamped. Conversions assume length one, so normalise after long chains of products.
 */
namespace Lockstep.Math;

/// <summary>A rotation of the simulation. Angles are in degrees.</summary>
/// <remarks>
/// Every single product is cut before it enters a sum, unlike those of vectors and matrices, and sums are formed from
/// left to right. Nothing demands length one: only the blends, <see cref="Normalize"/> and the look rotations see to it.
/// </remarks>
public partial struct LQuaternion(LFloat p_x, LFloat p_y, LFloat p_z, LFloat p_w) : IEquatable<LQuaternion>
{
    public LFloat x = p_x;
    public LFloat y = p_y;
    public LFloat z = p_z;
    public LFloat w = p_w;

    /// <summary>
    /// Not the same as default, which is zero in all four components and no rotation.
    /// </summary>
    public static LQuaternion identity => new(LFloat.zero, LFloat.zero, LFloat.zero, LFloat.one);

    /// <summary>
    /// The order x, y, z, w matters: MatrixToQuaternion addresses the first three components by
    /// axis number.
    /// </summary>
    public LFloat this[int index]
    {
        readonly get =>
            index switch
            {
                0 => x,
                1 => y,
                2 => z,
                3 => w,
                _ => throw new IndexOutOfRangeException("Invalid LQuaternion index!"),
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
                case 3:
                    w = value;
                    break;
                default:
                    throw new IndexOutOfRangeException("Invalid LQuaternion index!");
            }
        }
    }

    public void Set(LFloat new_x, LFloat new_y, LFloat new_z, LFloat new_w) => this = new(new_x, new_y, new_z, new_w);

    /// <summary>Applies the right rotation first.</summary>
    public static LQuaternion operator *(LQuaternion lhs, LQuaternion rhs) =>
        new(
            lhs.w * rhs.x + lhs.x * rhs.w + lhs.y * rhs.z - lhs.z * rhs.y,
            lhs.w * rhs.y + lhs.y * rhs.w + lhs.z * rhs.x - lhs.x * rhs.z,
            lhs.w * rhs.z + lhs.z * rhs.w + lhs.x * rhs.y - lhs.y * rhs.x,
            lhs.w * rhs.w - lhs.x * rhs.x - lhs.y * rhs.y - lhs.z * rhs.z
        );

    /// <summary>
    /// Cuts each product separately, so the last digit can differ from that of the LMatrix33
    /// product with the same matrix. The matrix is built again for every point.
    /// </summary>
    public static LVector3 operator *(LQuaternion rotation, LVector3 point)
    {
        LMatrix33 turn = QuaternionToMatrix(rotation);
        return new(
            turn[0, 0] * point.x + turn[0, 1] * point.y + turn[0, 2] * point.z,
            turn[1, 0] * point.x + turn[1, 1] * point.y + turn[1, 2] * point.z,
            turn[2, 0] * point.x + turn[2, 1] * point.y + turn[2, 2] * point.z
        );
    }

    public static LFloat Dot(LQuaternion a, LQuaternion b) => a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;

    /// <summary>The angle between two rotations, in steps of several degrees near zero.</summary>
    public static LFloat Angle(LQuaternion a, LQuaternion b)
    {
        // The sign is dropped because q and -q are the same rotation. Rounding or a length above
        // one could otherwise push the cosine past 1.
        LFloat cosine = LMath.Min(LMath.Abs(Dot(a, b)), LFloat.one);
        return LMath.Acos(cosine) * LFloat.two * LMath.Rad2Deg;
    }

    /// <summary>
    /// Takes degrees and an axis of any length other than zero.
    /// </summary>
    public static LQuaternion AngleAxis(LFloat angle, LVector3 axis)
    {
        LVector3 unit = axis.normalized;
        // Halves after the conversion: 90 degrees become 1.575, then 0.7875. Euler gets 0.783 for
        // the same angle, so the two can differ slightly.
        LMath.SinCos(out LFloat sin, out LFloat cos, angle * LMath.Deg2Rad * LFloat.half);
        return new(unit.x * sin, unit.y * sin, unit.z * sin, cos);
    }

    public readonly void ToAngleAxis(ref LFloat angle, ref LVector3 axis)
    {
        angle = LMath.Acos(w) * LFloat.two;
        // Without a turn there is no axis, so right stands in. Returning here also avoids dividing
        // by a sine of zero.
        if (angle == LFloat.zero)
        {
            axis = LVector3.right;
            return;
        }
        // x, y and z hold the axis times the sine of half the angle, and this is the reciprocal of
        // that sine.
        LFloat scale = 1 / LMath.Sqrt(1 - w * w);
        axis = new(scale * x, scale * y, scale * z);
        // The conversion to degrees comes last; the zero case above needs none.
        angle *= LMath.Rad2Deg;
    }

    /// <summary>The opposite of a rotation of length one.</summary>
    public static LQuaternion Inverse(LQuaternion rotation) => new(-rotation.x, -rotation.y, -rotation.z, rotation.w);

    /// <summary>Scales to length one; zero stays zero.</summary>
    public void Normalize()
    {
        // Multiplies by a cut reciprocal: a length of 3 gives 0.3333, and so 0.9999 rather than 1.
        // LerpUnclamped divides each component instead.
        LFloat scale = 1 / LMath.Sqrt(Dot(this, this));
        this = new(x * scale, y * scale, z * scale, w * scale);
    }

    /// <summary>Interpolates linearly along the shorter way and normalises the result.</summary>
    public static LQuaternion Lerp(LQuaternion a, LQuaternion b, LFloat t) => LerpUnclamped(a, b, LMath.Clamp01(t));

    public static LQuaternion LerpUnclamped(LQuaternion a, LQuaternion b, LFloat t)
    {
        // A negative product means that -b, the same rotation, is nearer to a.
        if (Dot(a, b) < 0)
            b = Negate(b);
        LQuaternion blend = new(
            a.x + t * (b.x - a.x),
            a.y + t * (b.y - a.y),
            a.z + t * (b.z - a.z),
            a.w + t * (b.w - a.w)
        );
        // A straight blend is shorter than its ends. Halfway between the identity and a half turn
        // about y lies (0, 0.5, 0, 0.5), of length 0.7071.
        LFloat length = LMath.Sqrt(Dot(blend, blend));
        return new(blend.x / length, blend.y / length, blend.z / length, blend.w / length);
    }

    /// <summary>Interpolates spherically along the shorter way.</summary>
    public static LQuaternion Slerp(LQuaternion a, LQuaternion b, LFloat t) => SlerpUnclamped(a, b, LMath.Clamp01(t));

    public static LQuaternion SlerpUnclamped(LQuaternion q1, LQuaternion q2, LFloat t)
    {
        LFloat cosine = Dot(q1, q2);
        if (cosine < 0)
        {
            cosine = -cosine;
            q2 = Negate(q2);
        }
        // The sine of the angle would be zero and couldn't be divided by. Lerp limits t to 0 to 1,
        // which the path below doesn't.
        if (cosine >= LFloat.one)
            return Lerp(q1, q2, t);

        LFloat angle = LMath.Acos(cosine);
        LFloat scale = 1 / LMath.Sin(angle);
        // The shares are weights before scaling. With an angle of 60 degrees and t = 0.5, both are
        // sin 30, and the scale makes them about 0.577.
        LFloat share1 = LMath.Sin(angle * (1 - t));
        LFloat share2 = LMath.Sin(t * angle);
        return new(
            (q1.x * share1 + q2.x * share2) * scale,
            (q1.y * share1 + q2.y * share2) * scale,
            (q1.z * share1 + q2.z * share2) * scale,
            (q1.w * share1 + q2.w * share2) * scale
        );
    }

    public static LQuaternion RotateTowards(LQuaternion from, LQuaternion to, LFloat maxDegreesDelta)
    {
        LFloat angle = Angle(from, to);
        // Turns the step into a fraction: 30 of 90 degrees gives 0.3333. The limit of one prevents
        // overshooting, while a negative step turns away from the target. Angles that Angle
        // reports as zero jump straight to the target.
        return angle == LFloat.zero ? to : SlerpUnclamped(from, to, LMath.Min(LFloat.one, maxDegreesDelta / angle));
    }

    /// <summary>Not available in the simulation: always throws.</summary>
    public static LQuaternion FromToRotation(LVector3 fromDirection, LVector3 toDirection) =>
        throw new IndexOutOfRangeException("Not Available!");

    public void SetFromToRotation(LVector3 fromDirection, LVector3 toDirection) =>
        this = FromToRotation(fromDirection, toDirection);

    /// <summary>
    /// Flips all four signs and so keeps the rotation, whereas Inverse leaves w alone and reverses
    /// it.
    /// </summary>
    private static LQuaternion Negate(LQuaternion q) => new(-q.x, -q.y, -q.z, -q.w);

    /// <summary>
    /// Compares components, so q and -q are unequal although they turn alike. Angle treats them as
    /// the same.
    /// </summary>
    public static bool operator ==(LQuaternion lhs, LQuaternion rhs) =>
        lhs.x == rhs.x && lhs.y == rhs.y && lhs.z == rhs.z && lhs.w == rhs.w;

    public static bool operator !=(LQuaternion lhs, LQuaternion rhs) => !(lhs == rhs);

    public readonly bool Equals(LQuaternion other) => this == other;

    public override readonly bool Equals(object? other) => other is LQuaternion rotation && this == rotation;

    public override readonly int GetHashCode() =>
        x.GetHashCode() ^ (y.GetHashCode() << 2) ^ (z.GetHashCode() >> 2) ^ (w.GetHashCode() >> 1);

    public override readonly string ToString() => $"({x}, {y}, {z}, {w})";
}
