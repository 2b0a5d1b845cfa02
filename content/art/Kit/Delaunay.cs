using Engine;

namespace Art;

/// <summary>Delaunay triangulation: joins points on the ground to regular triangles.</summary>
public static class Delaunay
{
    /// <summary>A triangle by its corners' indices, clockwise as seen from above.</summary>
    public readonly record struct Face(int A, int B, int C);

    /// <summary>Four points must not lie exactly on a circle, which leaves a choice.</summary>
    public static List<Face> Join(IReadOnlyList<Vector3> points)
    {
        // The first triangle has three corners far outside, which are removed in the end.
        const float Far = 10000f;
        Vector3[] all = [.. points, new(-Far, 0f, -Far), new(0f, 0f, Far), new(Far, 0f, -Far)];
        int count = points.Count;
        List<Face> faces = [new(count, count + 1, count + 2)];
        for (int i = 0; i < count; i++)
        {
            List<Face> near = faces.FindAll(face => IsInCircle(all, face, all[i]));
            HashSet<(int, int)> sides = [.. near.SelectMany(SidesOf)];
            faces.RemoveAll(near.Contains);
            faces.AddRange(
                sides
                    .Where(side => !sides.Contains((side.Item2, side.Item1)))
                    .Select(side => new Face(side.Item1, side.Item2, i))
            );
        }
        faces.RemoveAll(face => face.A >= count || face.B >= count || face.C >= count);
        return faces;
    }

    private static IEnumerable<(int, int)> SidesOf(Face face) => [(face.A, face.B), (face.B, face.C), (face.C, face.A)];

    private static bool IsInCircle(Vector3[] points, Face face, Vector3 point)
    {
        (double ax, double az, double a) = From(points[face.A]);
        (double bx, double bz, double b) = From(points[face.B]);
        (double cx, double cz, double c) = From(points[face.C]);
        return ax * (bz * c - b * cz) - az * (bx * c - b * cx) + a * (bx * cz - bz * cx) < 0;

        (double X, double Z, double Square) From(Vector3 corner)
        {
            (double x, double z) = (corner.x - (double)point.x, corner.z - (double)point.z);
            return (x, z, x * x + z * z);
        }
    }
}
