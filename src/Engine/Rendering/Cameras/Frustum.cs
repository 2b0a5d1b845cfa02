/*
 * Tests boxes against the volume of a world-to-clip matrix. Plane derives the six planes once at
 * construction; both tests then pass them to IsInside and stop at the first plane that the box
 * lies wholly behind.
 */
namespace Engine;

/// <summary>The room that a projection shows, as six planes that face inwards.</summary>
internal readonly struct Frustum(in Matrix4x4 worldToClip)
{
    private readonly Vector4 left = Plane(worldToClip, 0, 1f);
    private readonly Vector4 right = Plane(worldToClip, 0, -1f);
    private readonly Vector4 bottom = Plane(worldToClip, 1, 1f);
    private readonly Vector4 top = Plane(worldToClip, 1, -1f);
    private readonly Vector4 near = Plane(worldToClip, 2, 1f);
    private readonly Vector4 far = Plane(worldToClip, 2, -1f);

    /// <summary>
    /// May also accept a box just outside an edge or corner, when no single plane has it wholly
    /// behind.
    /// </summary>
    public bool Touches(in Bounds box) =>
        IsInside(left, box)
        && IsInside(right, box)
        && IsInside(bottom, box)
        && IsInside(top, box)
        && IsInside(near, box)
        && IsInside(far, box);

    /// <summary>Also true in front of the near plane: for shadow casters between the sun and the scene.</summary>
    public bool TouchesOrPrecedes(in Bounds box) =>
        IsInside(left, box)
        && IsInside(right, box)
        && IsInside(bottom, box)
        && IsInside(top, box)
        && IsInside(far, box);

    /// <summary>
    /// Tests the corner farthest along the normal: plane (1, 0, 0, 1) with center.x -1.5 and
    /// extents.x 0.5 gives 0, which still counts as inside.
    /// </summary>
    private static bool IsInside(in Vector4 plane, in Bounds box) =>
        plane.x * box.center.x
            + plane.y * box.center.y
            + plane.z * box.center.z
            + plane.w
            + MathF.Abs(plane.x) * box.extents.x
            + MathF.Abs(plane.y) * box.extents.y
            + MathF.Abs(plane.z) * box.extents.z
        >= 0f;

    /// <summary>
    /// In view, -w &lt;= x &lt;= w, so left is row 3 plus row 0, right row 3 minus row 0. Not
    /// normalized, as only the sign matters.
    /// </summary>
    private static Vector4 Plane(in Matrix4x4 m, int row, float sign) =>
        row switch
        {
            0 => new(m.m30 + sign * m.m00, m.m31 + sign * m.m01, m.m32 + sign * m.m02, m.m33 + sign * m.m03),
            1 => new(m.m30 + sign * m.m10, m.m31 + sign * m.m11, m.m32 + sign * m.m12, m.m33 + sign * m.m13),
            _ => new(m.m30 + sign * m.m20, m.m31 + sign * m.m21, m.m32 + sign * m.m22, m.m33 + sign * m.m23),
        };
}
