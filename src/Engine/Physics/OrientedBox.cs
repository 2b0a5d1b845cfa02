/*
 * Tests a box that may be turned against another box, a capsule or a ray. Overlaps compares both
 * boxes in world space, axis by axis. Stop and Enter bring their input into the box's own frame,
 * where it spans -Extents to Extents around the origin and each axis can be handled alone; their
 * results are turned back to world space. The maths relies on Extents not being negative.
 */
namespace Engine;

/// <summary>A box that may be turned, by its centre and half size.</summary>
internal readonly record struct OrientedBox(Vector3 Center, Quaternion Rotation, Vector3 Extents)
{
    public Bounds Bounds => new Bounds(Vector3.Zero, Extents).Transform(Matrix4x4.Pose(Center, Rotation, Vector3.One));

    /// <summary>Separating axis test: the boxes are apart if their projections on any axis are.</summary>
    public bool Overlaps(in OrientedBox other)
    {
        Vector3 way = other.Center - Center;
        ReadOnlySpan<Vector3> own = [Rotation * Vector3.Right, Rotation * Vector3.Up, Rotation * Vector3.Forward];
        ReadOnlySpan<Vector3> theirs =
        [
            other.Rotation * Vector3.Right,
            other.Rotation * Vector3.Up,
            other.Rotation * Vector3.Forward,
        ];
        for (int i = 0; i < 3; i++)
        {
            if (HasGap(own[i], own, theirs, way, other.Extents) || HasGap(theirs[i], own, theirs, way, other.Extents))
                return false;
            for (int j = 0; j < 3; j++)
            {
                // Parallel edges give a zero axis: both sides of HasGap's comparison are then zero
                // but for its tolerance, so no false gap is found.
                if (HasGap(Vector3.Cross(own[i], theirs[j]), own, theirs, way, other.Extents))
                    return false;
            }
        }
        return true;
    }

    /// <summary>How deep a capsule penetrates this box; null when they are apart.</summary>
    public Penetration? Stop(in Capsule capsule)
    {
        Vector3 a = ToLocal(capsule.A);
        Vector3 point = ClosestOnLine(a, ToLocal(capsule.B) - a);
        Vector3 surface = Clamp(point);
        Vector3 way = point - surface;
        float distance = way.Magnitude;
        if (distance >= capsule.Radius)
            return null;
        // A shorter way gives no dependable direction, so the axis point counts as inside and the
        // nearest face decides. Otherwise, with radius 0.5 and the axis 0.3 from the surface, the
        // depth is 0.2.
        if (distance > 1e-5f)
            return new(ToWorld(surface), Rotation * (way / distance), capsule.Radius - distance);

        (Vector3 normal, float depth) = NearestFace(point);
        // The axis must first reach the face, then move a further radius away.
        return new(ToWorld(point + normal * depth), Rotation * normal, depth + capsule.Radius);
    }

    /// <summary>Where a ray enters, and the normal there; null if it misses or begins inside.</summary>
    public float? Enter(Ray ray, out Vector3 normal)
    {
        Vector3 origin = ToLocal(ray.Origin);
        Vector3 direction = Rotation.Inverse * ray.Direction;
        float enter = float.NegativeInfinity;
        float leave = float.PositiveInfinity;
        normal = default;
        for (int axis = 0; axis < 3; axis++)
        {
            float start = Part(origin, axis);
            float speed = Part(direction, axis);
            float extent = Part(Extents, axis);
            if (MathF.Abs(speed) < 1e-8f)
            {
                if (MathF.Abs(start) > extent)
                    return null;
                continue;
            }
            // CopySign picks the face that the ray reaches first. With extent 1, start -3 and
            // speed 1, it enters at 2 and leaves at 4.
            float near = (-MathF.CopySign(extent, speed) - start) / speed;
            if (near > enter)
            {
                enter = near;
                normal = Rotation * Axis(axis) * -MathF.Sign(speed);
            }
            leave = MathF.Min(leave, (MathF.CopySign(extent, speed) - start) / speed);
        }
        // The latest entry must precede the earliest exit. A negative entry means that the ray
        // begins inside or beyond the box; the normal is then of no use.
        return enter >= 0f && enter <= leave ? enter : null;
    }

    private Vector3 ToLocal(Vector3 point) => Rotation.Inverse * (point - Center);

    private Vector3 ToWorld(Vector3 point) => Rotation * point + Center;

    private Vector3 Clamp(Vector3 point) => Vector3.Max(-Extents, Vector3.Min(Extents, point));

    /// <summary>
    /// The tolerance makes boxes that just touch count as overlapping.
    /// </summary>
    private bool HasGap(
        Vector3 axis,
        ReadOnlySpan<Vector3> own,
        ReadOnlySpan<Vector3> theirs,
        Vector3 way,
        Vector3 otherExtents
    ) => MathF.Abs(Vector3.Dot(way, axis)) > Reach(axis, own, Extents) + Reach(axis, theirs, otherExtents) + 1e-6f;

    /// <summary>
    /// Half the length of the box's shadow on the axis. An axis that isn't of unit length scales
    /// this and the distance between centres alike.
    /// </summary>
    private static float Reach(Vector3 axis, ReadOnlySpan<Vector3> axes, Vector3 extents) =>
        MathF.Abs(Vector3.Dot(axis, axes[0])) * extents.x
        + MathF.Abs(Vector3.Dot(axis, axes[1])) * extents.y
        + MathF.Abs(Vector3.Dot(axis, axes[2])) * extents.z;

    /// <summary>The point of a line segment nearest to the box, found by bisection.</summary>
    private Vector3 ClosestOnLine(Vector3 start, Vector3 line)
    {
        float from = 0f;
        float to = 1f;
        for (int i = 0; i < 20 && from < to; i++)
        {
            float middle = (from + to) / 2f;
            Vector3 point = start + line * middle;
            // The sign tells whether the distance to the box grows or shrinks along the line. It
            // is zero within the box, which sets both ends to the middle and stops the search; a
            // line of no length stops likewise, at its start.
            float slope = Vector3.Dot(point - Clamp(point), line);
            if (slope >= 0f)
                to = middle;
            if (slope <= 0f)
                from = middle;
        }
        return start + line * ((from + to) / 2f);
    }

    /// <summary>
    /// Expects a point in the box's own frame. For extents (1, 2, 3) and the point (0.5, -1.9, 0),
    /// the distances left are 0.5, 0.1 and 3, so the normal is (0, -1, 0) and the depth 0.1. The
    /// first axis wins a tie.
    /// </summary>
    private (Vector3 Normal, float Depth) NearestFace(Vector3 inside)
    {
        int nearest = 0;
        float depth = float.PositiveInfinity;
        for (int axis = 0; axis < 3; axis++)
        {
            float left = Part(Extents, axis) - MathF.Abs(Part(inside, axis));
            if (left >= depth)
                continue;
            depth = left;
            nearest = axis;
        }
        return (Axis(nearest) * (Part(inside, nearest) < 0f ? -1f : 1f), depth);
    }

    private static float Part(Vector3 vector, int axis) =>
        axis switch
        {
            0 => vector.x,
            1 => vector.y,
            _ => vector.z,
        };

    private static Vector3 Axis(int axis) =>
        axis switch
        {
            0 => Vector3.Right,
            1 => Vector3.Up,
            _ => Vector3.Forward,
        };
}
