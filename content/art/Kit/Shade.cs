using Engine;
using Vector = System.Numerics.Vector3;

namespace Art;

/// <summary>
/// Ambient occlusion: darkens vertex colours where little of the sky is visible, so that folds and undersides are
/// recognisable without textures. Calculated once, when the art is built.
/// </summary>
public static class Shade
{
    private static readonly Vector[] Directions =
    [
        .. Solid.Gem(1).Normals().Distinct().Where((_, i) => i % 2 == 0).Select(Fast),
    ];

    private readonly record struct Face(Vector A, Vector AB, Vector AC, Vector Min, Vector Max);

    /// <param name="solid">What is shaded.</param>
    /// <param name="depth">How dark a fully hidden point becomes, 0 to 1.</param>
    /// <param name="reach">The distance, in metres, within which surfaces darken each other.</param>
    /// <param name="ground">Whether there is ground at height 0.</param>
    public static Solid Occlude(this Solid solid, float depth = 0.55f, float reach = 0.35f, bool ground = false)
    {
        Vector3[] normals = solid.Normals();
        Vector[] points = [.. solid.Corners.Select(static corner => Fast(corner.Point))];
        Face[] faces = [.. Enumerable.Range(0, solid.TriangleCount).Select(i => FaceOf(points, i * 3))];
        var near = new List<Face>();
        var known = new Dictionary<(Vector, Vector3), float>();
        var shades = new float[points.Length];
        for (int i = 0; i < shades.Length; i++)
        {
            if (!known.TryGetValue((points[i], normals[i]), out shades[i]))
                known[(points[i], normals[i])] = shades[i] = Hidden(points[i], Fast(normals[i]));
        }
        int next = 0;
        return solid.Recolor(color => Darker(color, depth * shades[next++]));

        float Hidden(Vector point, Vector normal)
        {
            Vector eye = point + normal * 0.006f;
            near.Clear();
            foreach (Face face in faces)
            {
                if (Vector.DistanceSquared(eye, Vector.Clamp(eye, face.Min, face.Max)) < reach * reach)
                    near.Add(face);
            }
            float hidden = 0f;
            float all = 0f;
            foreach (Vector direction in Directions)
            {
                float weight = Vector.Dot(direction, normal);
                if (weight < 0.1f)
                    continue;
                all += weight;
                float free = reach;
                if (ground && direction.Y < -0.01f)
                    free = MathF.Min(free, MathF.Max(0f, -eye.Y / direction.Y));
                foreach (Face face in near)
                    free = Hit(eye, direction, face, free);
                hidden += weight * (1f - free / reach);
            }
            return hidden / all;
        }
    }

    /// <summary>A darker colour: keeps its hue and shifts a little towards violet, instead of turning grey.</summary>
    public static Color Darker(Color color, float share)
    {
        float light = 1f - share;
        return new(
            color.r * Mathf.Pow(light, 1.05f),
            color.g * Mathf.Pow(light, 1.2f),
            color.b * Mathf.Pow(light, 0.85f),
            color.a
        );
    }

    private static Vector Fast(Vector3 vector) => new(vector.x, vector.y, vector.z);

    private static Face FaceOf(Vector[] points, int first)
    {
        (Vector a, Vector b, Vector c) = (points[first], points[first + 1], points[first + 2]);
        return new(a, b - a, c - a, Vector.Min(a, Vector.Min(b, c)), Vector.Max(a, Vector.Max(b, c)));
    }

    /// <summary>The free distance of a ray, shortened if it hits this triangle earlier.</summary>
    private static float Hit(Vector from, Vector way, in Face face, float free)
    {
        Vector p = Vector.Cross(way, face.AC);
        float area = Vector.Dot(face.AB, p);
        if (MathF.Abs(area) < 1e-9f)
            return free;
        Vector offset = from - face.A;
        float u = Vector.Dot(offset, p) / area;
        if (u < 0f || u > 1f)
            return free;
        Vector q = Vector.Cross(offset, face.AB);
        float v = Vector.Dot(way, q) / area;
        if (v < 0f || u + v > 1f)
            return free;
        float distance = Vector.Dot(face.AC, q) / area;
        return distance > 1e-4f && distance < free ? distance : free;
    }
}
