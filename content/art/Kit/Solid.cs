using Engine;

namespace Art;

/// <summary>One corner of a triangle: where it is, its colour and the bones that carry it.</summary>
public struct Corner
{
    public Vector3 Point;
    public Color Color;
    public string? Bone;
    public string? NextBone;
    public float NextShare;
}

/// <summary>
/// A set of coloured triangles that recipes combine, cut and deform. Axes are those of the game: x right, y up, z
/// forward, in metres. Every method changes the solid itself and returns it, so that calls can be chained.
/// </summary>
public sealed partial class Solid
{
    private const float FacesSky = -1f;

    private static int groups;

    private readonly List<Corner> corners = [];

    /// <summary>For each triangle, the shape that it came from. Normals aren't smoothed between shapes.</summary>
    private readonly List<int> groupOf = [];

    /// <summary>For each triangle, the greatest angle in degrees across which normals are smoothed.</summary>
    private readonly List<float> creaseOf = [];

    public int TriangleCount => groupOf.Count;
    public IReadOnlyList<Corner> Corners => corners;

    public Bounds Bounds =>
        corners.Count == 0
            ? default
            : corners
                .Select(corner => new Bounds(corner.Point, default))
                .Aggregate(static (all, one) => all.Union(one));

    public Solid Copy() => new Solid().Add(this);

    /// <summary>Adds copies of other solids' triangles.</summary>
    public Solid Add(params ReadOnlySpan<Solid> others)
    {
        foreach (Solid other in others)
        {
            corners.AddRange(other.corners);
            groupOf.AddRange(other.groupOf);
            creaseOf.AddRange(other.creaseOf);
        }
        return this;
    }

    /// <summary>Adds the mirror image, on the bones of the other side: -L in place of -R.</summary>
    public Solid AddMirrored()
    {
        Solid twin = Copy().Mirror();
        return Add(twin);
    }

    public Solid Mirror()
    {
        Each(static corner =>
        {
            corner.Point.x = -corner.Point.x;
            corner.Bone = Rig.Twin(corner.Bone);
            corner.NextBone = Rig.Twin(corner.NextBone);
            return corner;
        });
        Regroup();
        return Flip();
    }

    /// <summary>Reverses all triangles, so that the inside becomes the outside.</summary>
    public Solid Flip()
    {
        for (int i = 0; i < corners.Count; i += 3)
            (corners[i + 1], corners[i + 2]) = (corners[i + 2], corners[i + 1]);
        return this;
    }

    public Solid Move(float x, float y, float z) => Move(new Vector3(x, y, z));

    public Solid Move(Vector3 way) => Shape(point => point + way);

    /// <summary>Turns around the origin, by degrees around z, then x, then y.</summary>
    public Solid Turn(float x, float y, float z)
    {
        Quaternion turn = Quaternion.Euler(x, y, z);
        return Shape(point => turn * point);
    }

    public Solid Scale(float factor) => Scale(factor, factor, factor);

    public Solid Scale(float x, float y, float z) => Shape(point => Vector3.Scale(point, new(x, y, z)));

    public Solid Place(Vector3 position, float heading = 0f, float scale = 1f) =>
        Scale(scale).Turn(0f, heading, 0f).Move(position);

    /// <summary>Moves each point by a function, for bending, twisting and the like.</summary>
    public Solid Shape(Func<Vector3, Vector3> bend) =>
        Each(corner =>
        {
            corner.Point = bend(corner.Point);
            return corner;
        });

    public Solid Paint(Color color) => Paint(_ => color);

    public Solid Paint(Func<Vector3, Color> colorAt) =>
        Each(corner =>
        {
            corner.Color = colorAt(corner.Point);
            return corner;
        });

    /// <summary>Changes each corner's colour, in the order of <see cref="Corners"/>.</summary>
    public Solid Recolor(Func<Color, Color> change) =>
        Each(corner =>
        {
            corner.Color = change(corner.Color);
            return corner;
        });

    /// <summary>A colour that runs from the solid's lowest point to its highest.</summary>
    public Solid Paint(Color bottom, Color top)
    {
        Bounds bounds = Bounds;
        return Paint(point => Color.Lerp(bottom, top, Mathf.InverseLerp(bounds.Min.y, bounds.Max.y, point.y)));
    }

    /// <summary>Paints each corner by its position and normal.</summary>
    public Solid PaintSlopes(Func<Vector3, Vector3, Color> colorOf)
    {
        Vector3[] normals = Normals();
        for (int i = 0; i < corners.Count; i++)
            corners[i] = corners[i] with { Color = colorOf(corners[i].Point, normals[i]) };
        return this;
    }

    /// <summary>Covers surfaces that face up with snow, sand or ash, but not the ground at height 0.</summary>
    public Solid Cover(Color cover)
    {
        Vector3[] normals = Normals();
        for (int i = 0; i < corners.Count; i++)
        {
            float thick =
                Mathf.InverseLerp(0.3f, 0.7f, normals[i].y) * Mathf.InverseLerp(0.05f, 0.15f, corners[i].Point.y);
            Color color = corners[i].Color;
            corners[i] = corners[i] with { Color = color.To(cover, thick).WithAlpha(MathF.Max(color.a, thick)) };
        }
        return this;
    }

    /// <summary>Paints corners by position and triangle centre, which allows sharp edges between regions.</summary>
    public Solid PaintRegions(Func<Vector3, Vector3, Color> colorOf)
    {
        for (int i = 0; i < corners.Count; i += 3)
        {
            Vector3 middle = (corners[i].Point + corners[i + 1].Point + corners[i + 2].Point) / 3f;
            for (int k = i; k < i + 3; k++)
                corners[k] = corners[k] with { Color = colorOf(corners[k].Point, middle) };
        }
        return this;
    }

    /// <summary>Paints each triangle in one colour, by its centre and normal: for rocks, roofs and leaves.</summary>
    public Solid PaintFaces(Func<Vector3, Vector3, Color> colorOf)
    {
        for (int i = 0; i < corners.Count; i += 3)
        {
            Vector3 middle = (corners[i].Point + corners[i + 1].Point + corners[i + 2].Point) / 3f;
            Color color = colorOf(middle, AreaNormal(i / 3).Normalized);
            for (int k = i; k < i + 3; k++)
                corners[k] = corners[k] with { Color = color };
        }
        return this;
    }

    /// <summary>Every triangle shows as a flat facet.</summary>
    public Solid Flat() => Smooth(0f);

    /// <summary>Smooths over edges up to an angle.</summary>
    public Solid Smooth(float degrees = 180f)
    {
        for (int i = 0; i < creaseOf.Count; i++)
            creaseOf[i] = degrees;
        return this;
    }

    /// <summary>Sets all normals to point up, so that grass is lit like the ground below.</summary>
    public Solid Skyward() => Smooth(FacesSky);

    /// <summary>Cuts triangles along the line where a field over space is 0, so that colours can change there sharply.</summary>
    public Solid Cut(Func<Vector3, float> field)
    {
        Corner[] old = [.. corners];
        int[] oldGroups = [.. groupOf];
        float[] oldCreases = [.. creaseOf];
        corners.Clear();
        groupOf.Clear();
        creaseOf.Clear();
        var sides = new float[3];
        for (int i = 0; i < oldGroups.Length; i++)
        {
            for (int k = 0; k < 3; k++)
                sides[k] = field(old[i * 3 + k].Point) is var side && MathF.Abs(side) < 1e-3f ? 1e-3f : side;
            // Rotates the triangle so that the corner that is alone on its side comes first.
            int alone = Array.FindIndex(
                [0, 1, 2],
                k => sides[k] * sides[(k + 1) % 3] < 0f && sides[k] * sides[(k + 2) % 3] < 0f
            );
            Corner a = old[i * 3 + Math.Max(alone, 0)];
            Corner b = old[i * 3 + (Math.Max(alone, 0) + 1) % 3];
            Corner c = old[i * 3 + (Math.Max(alone, 0) + 2) % 3];
            if (alone < 0)
            {
                Keep(a, b, c);
                continue;
            }
            Corner ab = Between(a, b);
            Corner ac = Between(a, c);
            Keep(a, ab, ac);
            Keep(ab, b, c);
            Keep(ab, c, ac);

            void Keep(Corner first, Corner second, Corner third)
            {
                corners.AddRange([first, second, third]);
                groupOf.Add(oldGroups[i]);
                creaseOf.Add(oldCreases[i]);
            }
        }
        return this;

        Corner Between(Corner start, Corner end)
        {
            float low = 0f;
            float high = 1f;
            bool positive = field(start.Point) > 0f;
            for (int i = 0; i < 12; i++)
            {
                float middle = (low + high) / 2f;
                if (field(Vector3.Lerp(start.Point, end.Point, middle)) > 0f == positive)
                    low = middle;
                else
                    high = middle;
            }
            return start with { Point = Vector3.Lerp(start.Point, end.Point, low) };
        }
    }

    /// <summary>Attaches all points to one bone.</summary>
    public Solid Ride(string bone) =>
        Each(corner =>
        {
            corner.Bone = bone;
            corner.NextBone = null;
            return corner;
        });

    /// <summary>Fastens a limb to a chain of bones; points within the softness around a joint follow both of its bones.</summary>
    public Solid Ride(Rig rig, float softness, params string[] chain) =>
        Each(corner =>
        {
            corner.Bone = chain[0];
            corner.NextBone = null;
            for (int i = 1; i < chain.Length; i++)
            {
                Vector3 joint = rig.RestOf(chain[i]);
                Vector3 along = (joint - rig.RestOf(chain[i - 1])).Normalized;
                float past = Vector3.Dot(corner.Point - joint, along) / softness + 0.5f;
                if (past <= 0f)
                    break;
                if (past < 1f)
                {
                    corner.NextBone = chain[i];
                    corner.NextShare = past * past * (3f - 2f * past);
                    break;
                }
                corner.Bone = chain[i];
            }
            return corner;
        });

    /// <summary>Attaches each point to the bone that a function returns, and perhaps to a second one.</summary>
    public Solid Ride(Func<Vector3, (string Bone, string? Next, float Share)> carrier) =>
        Each(corner =>
        {
            (corner.Bone, corner.NextBone, corner.NextShare) = carrier(corner.Point);
            return corner;
        });

    private Solid Each(Func<Corner, Corner> change)
    {
        for (int i = 0; i < corners.Count; i++)
            corners[i] = change(corners[i]);
        return this;
    }

    private void Regroup()
    {
        var renamed = new Dictionary<int, int>();
        for (int i = 0; i < groupOf.Count; i++)
        {
            if (!renamed.TryGetValue(groupOf[i], out int group))
                renamed[groupOf[i]] = group = Interlocked.Increment(ref groups);
            groupOf[i] = group;
        }
    }

    /// <summary>The outward normal, with twice the triangle's area as its length.</summary>
    private Vector3 AreaNormal(int triangle)
    {
        Vector3 a = corners[triangle * 3].Point;
        return Vector3.Cross(corners[triangle * 3 + 1].Point - a, corners[triangle * 3 + 2].Point - a);
    }

    /// <summary>The normal at each corner: the average of the adjacent triangles' normals, weighted by area.</summary>
    public Vector3[] Normals()
    {
        var faces = new Vector3[TriangleCount];
        var meeting = new Dictionary<(int, int, int, int), List<int>>();
        for (int i = 0; i < corners.Count; i++)
        {
            if (i % 3 == 0)
                faces[i / 3] = AreaNormal(i / 3);
            if (!meeting.TryGetValue(Spot(i), out List<int>? triangles))
                meeting[Spot(i)] = triangles = [];
            triangles.Add(i / 3);
        }
        var normals = new Vector3[corners.Count];
        for (int i = 0; i < corners.Count; i++)
        {
            if (creaseOf[i / 3] == FacesSky)
            {
                normals[i] = Vector3.Up;
                continue;
            }
            Vector3 own = Unit(faces[i / 3]);
            float limit = Mathf.Cos(creaseOf[i / 3] * Mathf.Deg2Rad) - 1e-3f;
            Vector3 sum = default;
            foreach (int triangle in meeting[Spot(i)])
            {
                if (triangle == i / 3 || Vector3.Dot(Unit(faces[triangle]), own) >= limit)
                    sum += faces[triangle];
            }
            // The normals of two opposite faces cancel out.
            normals[i] = sum.Magnitude > faces[i / 3].Magnitude * 1e-3f ? Unit(sum) : own;
        }
        return normals;

        (int, int, int, int) Spot(int corner)
        {
            Vector3 point = corners[corner].Point;
            return (groupOf[corner / 3], Grain(point.x), Grain(point.y), Grain(point.z));
        }

        // Vector3 would treat very small vectors as zero.
        static Vector3 Unit(Vector3 vector) => vector / vector.Magnitude;

        static int Grain(float value) => (int)MathF.Round(value * 5000f);
    }
}
