/*
 * Keeps a box as centre and half size and derives the corners from them on demand. Union goes
 * through the corners and back by way of MinMax, while Transform weighs the half size with
 * absolute matrix entries, so that the new box encloses the turned one.
 */
namespace Engine;

/// <summary>An axis-aligned box by its centre and half size.</summary>
public record struct Bounds(Vector3 center, Vector3 extents)
{
    public Vector3 center = center;
    public Vector3 extents = extents;

    public readonly Vector3 Min => center - extents;
    public readonly Vector3 Max => center + extents;
    public readonly Vector3 Size => extents * 2f;

    /// <summary>
    /// The corners aren't sorted: on an axis where min exceeds max, the half size comes out
    /// negative.
    /// </summary>
    public static Bounds MinMax(Vector3 min, Vector3 max) => new((min + max) / 2f, (max - min) / 2f);

    public readonly Bounds Union(Bounds other) => MinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public readonly bool Overlaps(Bounds other)
    {
        // On each axis the centres may be as far apart as both half sizes together, so boxes that
        // only touch overlap too: half sizes 1 and 2 reach up to a distance of 3.
        Vector3 way = other.center - center;
        return MathF.Abs(way.x) <= extents.x + other.extents.x
            && MathF.Abs(way.y) <= extents.y + other.extents.y
            && MathF.Abs(way.z) <= extents.z + other.extents.z;
    }

    /// <summary>The box around this one after a transformation.</summary>
    public readonly Bounds Transform(in Matrix4x4 matrix) =>
        new(
            matrix.TransformPoint(center),
            new(
                MathF.Abs(matrix.m00) * extents.x
                    + MathF.Abs(matrix.m01) * extents.y
                    + MathF.Abs(matrix.m02) * extents.z,
                MathF.Abs(matrix.m10) * extents.x
                    + MathF.Abs(matrix.m11) * extents.y
                    + MathF.Abs(matrix.m12) * extents.z,
                MathF.Abs(matrix.m20) * extents.x
                    + MathF.Abs(matrix.m21) * extents.y
                    + MathF.Abs(matrix.m22) * extents.z
            )
        );
}
