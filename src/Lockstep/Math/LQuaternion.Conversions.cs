/*
 * Converts rotations between quaternions, matrices, Euler angles and view directions. Euler angles
 * go in as three half-angle quaternions multiplied together, and come out by way of a matrix. Look
 * rotations take the opposite path: they build a matrix from three perpendicular axes, then read a
 * quaternion from it. Degrees are used on the outside and radians inside. Tables and cut products
 * make a round trip approximate.
 */
namespace Lockstep.Math;

public partial struct LQuaternion
{
    /// <summary>Turns about z first, then about x, then about y.</summary>
    public static LQuaternion Euler(LVector3 euler) => Euler(euler.x, euler.y, euler.z);

    public static LQuaternion Euler(LFloat x, LFloat y, LFloat z)
    {
        // Deg2Rad360 gives the half angle at once, with a coarse factor: 90 degrees become 0.783,
        // not 0.7854.
        LMath.SinCos(out LFloat sinX, out LFloat cosX, x * LMath.Deg2Rad360);
        LMath.SinCos(out LFloat sinY, out LFloat cosY, y * LMath.Deg2Rad360);
        LMath.SinCos(out LFloat sinZ, out LFloat cosZ, z * LMath.Deg2Rad360);
        var aboutX = new LQuaternion(sinX, 0, 0, cosX);
        var aboutY = new LQuaternion(0, sinY, 0, cosY);
        var aboutZ = new LQuaternion(0, 0, sinZ, cosZ);
        // MatrixToEuler reads the angles back for this order of factors, so the two must change
        // together.
        return aboutY * aboutX * aboutZ;
    }

    /// <summary>The angles about the three axes, each from 0 to a full turn.</summary>
    public LVector3 eulerAngles
    {
        // The x angle comes from an arc sine, so it lies within a quarter turn of zero. Setting x
        // to 120 therefore reads back as a different but equivalent triple.
        readonly get => MatrixToEuler(QuaternionToMatrix(this)) * LMath.Rad2Deg;
        set => this = Euler(value);
    }

    /// <summary>The rotation that faces a direction; none if that is zero.</summary>
    public static LQuaternion LookRotation(LVector3 forward) => LookRotation(forward, LVector3.up);

    public static LQuaternion LookRotation(LVector3 forward, LVector3 upwards) =>
        MatrixToQuaternion(LookRotationToMatrix(forward, upwards));

    public static LQuaternion LookAt(LVector3 pos, LVector3 tartget) => LookRotation(tartget - pos);

    public void SetLookRotation(LVector3 view) => this = LookRotation(view);

    public void SetLookRotation(LVector3 view, LVector3 up) => this = LookRotation(view, up);

    /// <summary>
    /// Expects length one and doesn't scale. A half turn about y (y = 1, w = 0) makes yy 2, which
    /// turns the x and z axes to -1 and leaves y alone.
    /// </summary>
    public static LMatrix33 QuaternionToMatrix(LQuaternion quat)
    {
        LFloat x2 = quat.x * 2;
        LFloat y2 = quat.y * 2;
        LFloat z2 = quat.z * 2;
        LFloat xx = quat.x * x2;
        LFloat yy = quat.y * y2;
        LFloat zz = quat.z * z2;
        LFloat xy = quat.x * y2;
        LFloat xz = quat.x * z2;
        LFloat yz = quat.y * z2;
        LFloat wx = quat.w * x2;
        LFloat wy = quat.w * y2;
        LFloat wz = quat.w * z2;
        return new(
            new(1 - (yy + zz), xy + wz, xz - wy),
            new(xy - wz, 1 - (xx + zz), yz + wx),
            new(xz + wy, yz - wx, 1 - (xx + yy))
        );
    }

    private static LVector3 MatrixToEuler(LMatrix33 m)
    {
        // This entry is the sine of the x angle. At 1 or -1 the y and z turns share one axis and
        // can't be told apart, so y takes the whole turn and z is 0. Otherwise the cosine of x is
        // in both arguments of each Atan2 and cancels out.
        LFloat facesDown = -m[1, 2];
        LVector3 angles;
        if (facesDown >= LFloat.one)
            angles = new(LMath.PIHalf, LMath.Atan2(m[0, 1], m[0, 0]), 0);
        else if (facesDown <= LFloat.negOne)
            angles = new(-LMath.PIHalf, LMath.Atan2(-m[0, 1], m[0, 0]), 0);
        else
            angles = new(LMath.Asin(facesDown), LMath.Atan2(m[0, 2], m[2, 2]), LMath.Atan2(m[1, 0], m[1, 1]));
        return new(Positive(angles.x), Positive(angles.y), Positive(angles.z));

        static LFloat Positive(LFloat angle) => angle < 0 ? angle + LMath.PI2 : angle;
    }

    private static LMatrix33 LookRotationToMatrix(LVector3 viewVec, LVector3 upVec)
    {
        // A zero direction is not caught before this division; it is the length test below that
        // answers it with the identity.
        LVector3 forward = viewVec / viewVec.magnitude;
        LVector3 right = LVector3.Cross(upVec, forward);
        // Straight up or down, it tilts without a turn to the side.
        if (right == LVector3.zero && forward != LVector3.zero)
            right = LVector3.Cross(upVec, LVector3.forward);
        // Also zero if upVec is zero, or if both vectors lie along z, where the replacement above
        // fails too.
        LFloat length = right.magnitude;

        // Callers pass a direction of length zero when they stand still.
        if (length == LFloat.zero)
            return LMatrix33.identity;

        right /= length;
        // The up axis is calculated anew, at right angles to the other two; upVec only decides the
        // roll.
        return new(right, LVector3.Cross(forward, right), forward);
    }

    private static LQuaternion MatrixToQuaternion(LMatrix33 m)
    {
        LQuaternion result = default;
        // For a rotation the trace is 4w² - 1, so the first branch divides by a root of 2w that is
        // above one. The identity has trace 3, root 2, scale 0.25 and w = 1.
        LFloat trace = m[0, 0] + m[1, 1] + m[2, 2];
        if (trace > 0)
        {
            LFloat root = LMath.Sqrt(trace + 1);
            LFloat scale = LFloat.half / root;
            result = new(
                (m[2, 1] - m[1, 2]) * scale,
                (m[0, 2] - m[2, 0]) * scale,
                (m[1, 0] - m[0, 1]) * scale,
                root * LFloat.half
            );
        }
        else
        {
            // Start from the largest component, so that the scale stays small.
            int i = m[1, 1] > m[0, 0] ? 1 : 0;
            if (m[2, 2] > m[i, i])
                i = 2;
            // j and k follow i in a cycle (1 gives 2, 0), which keeps the sign of w right.
            int j = (i + 1) % 3;
            int k = (j + 1) % 3;
            // The root is twice component i. A half turn about y has the diagonal -1, 1, -1, so
            // the root is 2 and y becomes 1.
            LFloat root = LMath.Sqrt(m[i, i] - m[j, j] - m[k, k] + 1);
            LFloat scale = LFloat.half / root;
            result[i] = root * LFloat.half;
            result[j] = (m[j, i] + m[i, j]) * scale;
            result[k] = (m[k, i] + m[i, k]) * scale;
            result.w = (m[k, j] - m[j, k]) * scale;
        }
        // The cut roots and products leave the length slightly off one.
        result.Normalize();
        return result;
    }
}
