/*
 * Maps points and vectors through 4x4 matrices that act on column vectors. Pose builds a matrix
 * from position, rotation and scale, and the matrix product passes the columns of its right
 * operand through the matrix-vector product, which TransformPoint uses too. A bottom row of 0, 0,
 * 0, 1, as Pose makes, keeps a point's w at 1; with other rows, TransformPoint has to divide by w.
 * TransformVector and IsMirroring read just the upper left three by three numbers, so translation
 * has no effect on them. Operations return new values and leave their operands unchanged.
 */
namespace Engine;

/// <summary>
/// A transformation of points. Multiply from the left: <c>(a * b)</c> applies b first. Rows are the results' x, y, z
/// and w, so <see cref="m03"/>, <see cref="m13"/> and <see cref="m23"/> hold the translation.
/// </summary>
public struct Matrix4x4
{
    /// <summary>
    /// The first digit is the row and the second the column. The fields also lie in memory row by
    /// row, which matters to code that copies the struct as raw bytes.
    /// </summary>
    public float m00,
        m01,
        m02,
        m03;
    public float m10,
        m11,
        m12,
        m13;
    public float m20,
        m21,
        m22,
        m23;
    public float m30,
        m31,
        m32,
        m33;

    /// <summary>
    /// A default matrix is all zero and collapses every point to the origin, so start from this one
    /// where nothing should change.
    /// </summary>
    public static readonly Matrix4x4 Identity = new()
    {
        m00 = 1f,
        m11 = 1f,
        m22 = 1f,
        m33 = 1f,
    };

    /// <summary>Scales, then rotates, then moves.</summary>
    public static Matrix4x4 Pose(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        // Each column is where the matrix sends one unit axis: turned first, then stretched by
        // that axis's own scale. With no rotation, scale (2, 1, 1) and position (5, 0, 0), the
        // point (1, 0, 0) becomes 2 + 5 = 7 on x.
        Vector3 x = rotation * Vector3.Right * scale.x;
        Vector3 y = rotation * Vector3.Up * scale.y;
        Vector3 z = rotation * Vector3.Forward * scale.z;
        return new()
        {
            m00 = x.x,
            m01 = y.x,
            m02 = z.x,
            m03 = position.x,
            m10 = x.y,
            m11 = y.y,
            m12 = z.y,
            m13 = position.y,
            m20 = x.z,
            m21 = y.z,
            m22 = z.z,
            m23 = position.z,
            m33 = 1f,
        };
    }

    /// <summary>
    /// Column i of the product is a applied to column i of b, which is why b takes effect first.
    /// Swapping the operands generally gives another transformation.
    /// </summary>
    public static Matrix4x4 operator *(in Matrix4x4 a, in Matrix4x4 b) =>
        FromColumns(a * b.Column(0), a * b.Column(1), a * b.Column(2), a * b.Column(3));

    public static Vector4 operator *(in Matrix4x4 a, Vector4 v) =>
        new(
            a.m00 * v.x + a.m01 * v.y + a.m02 * v.z + a.m03 * v.w,
            a.m10 * v.x + a.m11 * v.y + a.m12 * v.z + a.m13 * v.w,
            a.m20 * v.x + a.m21 * v.y + a.m22 * v.z + a.m23 * v.w,
            a.m30 * v.x + a.m31 * v.y + a.m32 * v.z + a.m33 * v.w
        );

    /// <summary>
    /// Any index other than 0, 1 or 2 yields the last column, the translation; nothing is thrown.
    /// </summary>
    public readonly Vector4 Column(int index) =>
        index switch
        {
            0 => new(m00, m10, m20, m30),
            1 => new(m01, m11, m21, m31),
            2 => new(m02, m12, m22, m32),
            _ => new(m03, m13, m23, m33),
        };

    public static Matrix4x4 FromColumns(Vector4 x, Vector4 y, Vector4 z, Vector4 w) =>
        new()
        {
            m00 = x.x,
            m01 = y.x,
            m02 = z.x,
            m03 = w.x,
            m10 = x.y,
            m11 = y.y,
            m12 = z.y,
            m13 = w.y,
            m20 = x.z,
            m21 = y.z,
            m22 = z.z,
            m23 = w.z,
            m30 = x.w,
            m31 = y.w,
            m32 = z.w,
            m33 = w.w,
        };

    public readonly Vector3 TransformPoint(Vector3 point)
    {
        // The 1 in w lets the fourth column add its translation.
        Vector4 result = this * new Vector4(point.x, point.y, point.z, 1f);
        // A w of 1 needs no division, and a w of 0 has no finite point, so its x, y and z come
        // back undivided instead of as infinities. Any other w, as from a perspective projection,
        // is divided out: (4, 2, 6) with w = 2 gives (2, 1, 3).
        return result.w is 1f or 0f
            ? new(result.x, result.y, result.z)
            : new Vector3(result.x, result.y, result.z) / result.w;
    }

    /// <summary>Turns and scales a vector, without moving it.</summary>
    public readonly Vector3 TransformVector(Vector3 vector) =>
        new(
            m00 * vector.x + m01 * vector.y + m02 * vector.z,
            m10 * vector.x + m11 * vector.y + m12 * vector.z,
            m20 * vector.x + m21 * vector.y + m22 * vector.z
        );

    /// <summary>The inverse; all zero when the matrix has none.</summary>
    public readonly Matrix4x4 Inverse
    {
        // Divides the matrix of cofactors, transposed, by the determinant. The twelve two by two
        // determinants are shared by the sixteen results; a change to one of them or to a sign
        // affects several entries.
        get
        {
            // Determinants of the upper and lower pairs of rows, by columns.
            float a01 = m00 * m11 - m01 * m10;
            float a02 = m00 * m12 - m02 * m10;
            float a03 = m00 * m13 - m03 * m10;
            float a12 = m01 * m12 - m02 * m11;
            float a13 = m01 * m13 - m03 * m11;
            float a23 = m02 * m13 - m03 * m12;
            float b01 = m20 * m31 - m21 * m30;
            float b02 = m20 * m32 - m22 * m30;
            float b03 = m20 * m33 - m23 * m30;
            float b12 = m21 * m32 - m22 * m31;
            float b13 = m21 * m33 - m23 * m31;
            float b23 = m22 * m33 - m23 * m32;
            // Expands along pairs of rows: each upper pair of columns meets the lower pair made of
            // the two other columns, with alternating signs by position. For Identity just a01 *
            // b23 = 1 remains.
            float determinant = a01 * b23 - a02 * b13 + a03 * b12 + a12 * b03 - a13 * b02 + a23 * b01;
            // Only an exact zero counts as having no inverse, as when Pose gets a scale of 0 on
            // some axis. A tiny determinant still yields an inverse, with very large entries.
            if (determinant == 0f)
                return default;
            float f = 1f / determinant;
            return new()
            {
                m00 = (m11 * b23 - m12 * b13 + m13 * b12) * f,
                m01 = (m02 * b13 - m01 * b23 - m03 * b12) * f,
                m02 = (m31 * a23 - m32 * a13 + m33 * a12) * f,
                m03 = (m22 * a13 - m21 * a23 - m23 * a12) * f,
                m10 = (m12 * b03 - m10 * b23 - m13 * b02) * f,
                m11 = (m00 * b23 - m02 * b03 + m03 * b02) * f,
                m12 = (m32 * a03 - m30 * a23 - m33 * a02) * f,
                m13 = (m20 * a23 - m22 * a03 + m23 * a02) * f,
                m20 = (m10 * b13 - m11 * b03 + m13 * b01) * f,
                m21 = (m01 * b03 - m00 * b13 - m03 * b01) * f,
                m22 = (m30 * a13 - m31 * a03 + m33 * a01) * f,
                m23 = (m21 * a03 - m20 * a13 - m23 * a01) * f,
                m30 = (m11 * b02 - m10 * b12 - m12 * b01) * f,
                m31 = (m00 * b12 - m01 * b02 + m02 * b01) * f,
                m32 = (m31 * a02 - m30 * a12 - m32 * a01) * f,
                m33 = (m20 * a12 - m21 * a02 + m22 * a01) * f,
            };
        }
    }

    /// <summary>Whether the matrix mirrors, which reverses the winding order of triangles.</summary>
    public readonly bool IsMirroring =>
        m00 * (m11 * m22 - m12 * m21) - m01 * (m10 * m22 - m12 * m20) + m02 * (m10 * m21 - m11 * m20) < 0f;

    /// <summary>
    /// System.Numerics multiplies row vectors from the left and keeps translation in M41 to M43, so
    /// rows and columns trade places here. Copied straight across, the translation would land in
    /// the bottom row and disturb w.
    /// </summary>
    public static Matrix4x4 FromNumerics(in System.Numerics.Matrix4x4 m) =>
        new()
        {
            m00 = m.M11,
            m01 = m.M21,
            m02 = m.M31,
            m03 = m.M41,
            m10 = m.M12,
            m11 = m.M22,
            m12 = m.M32,
            m13 = m.M42,
            m20 = m.M13,
            m21 = m.M23,
            m22 = m.M33,
            m23 = m.M43,
            m30 = m.M14,
            m31 = m.M24,
            m32 = m.M34,
            m33 = m.M44,
        };
}
