/*
 * Builds triangle meshes of basic shapes. Lathe, Tube and Ribbon only compute points and leave the
 * triangles to Grid; Plate and Slab add flat caps, which Ears cuts from an inset outline. Box and
 * Gem place their triangles singly through Facing, which finds the outer side by looking from the
 * origin. Each triangle ends up in Triangle, which drops degenerate ones and keeps the lists of
 * corners, groups and creases in step. A shape draws its group number from a shared counter,
 * incremented atomically so that shapes can be built in parallel.
 */
using Engine;

namespace Art;

/// <summary>Basic shapes. They are created around the origin, in white.</summary>
public sealed partial class Solid
{
    /// <summary>A surface over rows of points. Seen from outside, columns run to the right when rows run up.</summary>
    public static Solid Grid(int rows, int columns, Func<int, int, Vector3> pointAt)
    {
        // Rows and columns count cells, not points: pointAt is also asked for row = rows and
        // column = columns. A closed shape has to wrap its last column to the first itself.
        var solid = new Solid();
        int group = Interlocked.Increment(ref groups);
        for (int row = 0; row < rows; row++)
        for (int column = 0; column < columns; column++)
        {
            // Inner points are computed anew for each cell that touches them, so pointAt must
            // return the same value every time, or neighbouring cells would not meet.
            Vector3 a = pointAt(row, column);
            Vector3 b = pointAt(row + 1, column);
            Vector3 c = pointAt(row + 1, column + 1);
            Vector3 d = pointAt(row, column + 1);
            // Where a row shrinks to one point, one of these two triangles has no area and is
            // dropped, which leaves a clean fan.
            solid.Triangle(group, a, b, c);
            solid.Triangle(group, a, c, d);
        }
        return solid;
    }

    /// <summary>A surface of revolution around the y axis, from (radius, height) pairs from the bottom up.</summary>
    public static Solid Lathe(int sides, params (float Radius, float Height)[] profile) =>
        Grid(
            profile.Length - 1,
            sides,
            (row, side) =>
            {
                (float sin, float cos) = Mathf.SinCos((side % sides + 0.5f) * MathF.Tau / sides);
                // The remainder gives the last column exactly the angle of the first, so the seam
                // closes without a rounding gap. The half step turns flat sides to the axes: 4
                // sides have corners at 45, 135, 225 and 315 degrees. A profile listed from the
                // top down would turn the surface inside out.
                return new(cos * profile[row].Radius, profile[row].Height, sin * profile[row].Radius);
            }
        );

    /// <summary>
    /// Samples a half circle from the lower pole to the upper: 8 rings give 9 points, 22.5 degrees
    /// apart, with the fifth on the equator.
    /// </summary>
    public static Solid Ball(float radius, int sides = 12, int rings = 8) =>
        Lathe(sides, [.. Enumerable.Range(0, rings + 1).Select(ring => Arc(ring * 180f / rings - 90f, radius))]);

    private static (float, float) Arc(float degrees, float radius)
    {
        (float sin, float cos) = Mathf.SinCos(degrees * Mathf.Deg2Rad);
        // The cosine of 90 degrees is not quite 0 in floating point. Snapping it makes all points
        // of a pole identical.
        return (MathF.Abs(cos) < 1e-4f ? 0f : cos * radius, sin * radius);
    }

    /// <summary>A round limb, horn or rope through points, each with its own radius. Ends of radius 0 close it.</summary>
    public static Solid Tube(int sides, params (Vector3 Point, float Radius)[] path)
    {
        // Two axes per path point that span the plane of its ring.
        var around = new (Vector3 X, Vector3 Y)[path.Length];
        Vector3 last = default;
        for (int i = 0; i < path.Length; i++)
        {
            // The direction from the previous to the next point, so that rings at bends lie
            // halfway between both segments; the ends use their single neighbour.
            Vector3 along = (path[Math.Min(i + 1, path.Length - 1)].Point - path[Math.Max(i - 1, 0)].Point).Normalized;
            // The first axis may be any that isn't nearly parallel to the path, since the next
            // step would leave almost nothing of it. Later rings start from the axis before them,
            // which keeps the tube from twisting.
            Vector3 across = i == 0 ? (MathF.Abs(along.z) < 0.9f ? Vector3.Forward : Vector3.Right) : last;
            across = (across - along * Vector3.Dot(across, along)).Normalized;
            last = across;
            // The order of the factors matters: it makes columns run the way Grid needs for the
            // surface to face outwards.
            around[i] = (across, Vector3.Cross(across, along));
        }
        return Grid(
            path.Length - 1,
            sides,
            (row, side) =>
            {
                (float sin, float cos) = Mathf.SinCos((side % sides + 0.5f) * MathF.Tau / sides);
                return path[row].Point + (around[row].X * cos + around[row].Y * sin) * path[row].Radius;
            }
        );
    }

    /// <summary>A box with bevelled edges. With smooth normals its sides stay flat and its edges look round.</summary>
    public static Solid Box(float width, float height, float depth, float bevel = 0.02f)
    {
        var solid = new Solid();
        int group = Interlocked.Increment(ref groups);
        var half = new Vector3(width, height, depth) / 2f;
        // Stays just under half the shortest side, so that the flat faces can't vanish or turn
        // over. A box of 1 x 1 x 0.1 with a bevel of 0.2 gets 0.04995.
        bevel = MathF.Min(bevel, MathF.Min(half.x, MathF.Min(half.y, half.z)) * 0.999f);
        for (int axis = 0; axis < 3; axis++)
        for (int side = -1; side <= 1; side += 2)
        {
            // The other two axes in cyclic order, so each pair of axes occurs once as (axis, u).
            int u = (axis + 1) % 3;
            int v = (axis + 2) % 3;
            solid.Facing(group, At(axis, side, u, -1, v, -1), At(axis, side, u, 1, v, -1), At(axis, side, u, 1, v, 1));
            solid.Facing(group, At(axis, side, u, -1, v, -1), At(axis, side, u, 1, v, 1), At(axis, side, u, -1, v, 1));
            if (bevel <= 0f)
                continue;
            // Bevels only the two edges towards u, while v runs along them. Over six sides that
            // makes 12 strips, one for each edge; including v here would double them.
            for (int other = -1; other <= 1; other += 2)
            {
                Vector3 a = At(axis, side, u, other, v, -1);
                Vector3 b = At(u, other, axis, side, v, -1);
                Vector3 c = At(u, other, axis, side, v, 1);
                Vector3 d = At(axis, side, u, other, v, 1);
                solid.Facing(group, a, b, c);
                solid.Facing(group, a, c, d);
            }
        }
        // Closes the eight corners with a triangle between the three sides that meet there. The
        // bits of the number choose the signs: corner 5 is x = 1, y = -1, z = 1.
        for (int corner = 0; bevel > 0f && corner < 8; corner++)
        {
            int x = (corner & 1) * 2 - 1;
            int y = (corner & 2) - 1;
            int z = (corner & 4) / 2 - 1;
            solid.Facing(group, At(0, x, 1, y, 2, z), At(1, y, 0, x, 2, z), At(2, z, 0, x, 1, y));
        }
        return solid;

        // The corner of a side, with the side's axis first.
        Vector3 At(int axis, int side, int u, int uSide, int v, int vSide)
        {
            // The point lies at full extent on its own axis and is drawn in by the bevel on the
            // others: for half sizes of 1 and a bevel of 0.1, side 1 with -1 and 1 gives (1, -0.9,
            // 0.9).
            var sides = new Vector3();
            Set(ref sides, axis, side * Get(half, axis));
            Set(ref sides, u, uSide * (Get(half, u) - bevel));
            Set(ref sides, v, vSide * (Get(half, v) - bevel));
            return sides;
        }
    }

    /// <summary>
    /// A flat shape with a thickness, in the x-y plane. The bevel makes its faces smaller; a rim of 0 gives a sharp
    /// edge like a blade's.
    /// </summary>
    public static Solid Plate(float thickness, float bevel, float rim, params Vector2[] outline)
    {
        // Inset and Ears both need a counter-clockwise outline, so callers may pass either
        // direction.
        if (Area(outline) < 0f)
            outline = [.. outline.Reverse()];
        Vector2[] inner = Inset(outline, bevel);
        int count = outline.Length;
        // From back to front: small face, outline, outline, small face. With a rim of 0 the middle
        // two coincide, and Triangle drops the strip between them.
        float[] depths = [-thickness / 2f, -rim / 2f, rim / 2f, thickness / 2f];
        Solid solid = Grid(
            3,
            count,
            (row, i) =>
            {
                Vector2 point = (row is 0 or 3 ? inner : outline)[i % count];
                return new(point.x, point.y, depths[row]);
            }
        );
        // The outline is counter-clockwise as seen along z, and the rows lead away from the viewer.
        solid.Flip();
        // The caps join the group of the edge. There is none to join if all edge triangles were
        // degenerate, as when thickness, bevel and rim are 0.
        int group = solid.groupOf.Count > 0 ? solid.groupOf[0] : 0;
        foreach ((int a, int b, int c) in Ears(inner))
        {
            // Added after the flip, so these carry their final winding: reversed at the back, as
            // it is at the front.
            solid.Triangle(group, Face(a, -1), Face(c, -1), Face(b, -1));
            solid.Triangle(group, Face(a, 1), Face(b, 1), Face(c, 1));
        }
        return solid.Smooth(20f);

        Vector3 Face(int i, int side) => new(inner[i].x, inner[i].y, side * thickness / 2f);
    }

    /// <summary>A five-pointed star in the x-y plane.</summary>
    public static Solid Star(float radius, float thickness, float waist = 0.48f) =>
        Plate(
            thickness,
            radius * 0.2f,
            thickness * 0.3f,
            [
                .. Enumerable
                    .Range(0, 10)
                    .Select(i =>
                    {
                        (float sin, float cos) = Mathf.SinCos(i * MathF.Tau / 10f);
                        // Sine as x puts the first tip at the top. Tips and notches alternate
                        // every 36 degrees; they run clockwise, which Plate reverses.
                        return new Vector2(sin, cos) * (i % 2 == 0 ? radius : radius * waist);
                    }),
            ]
        );

    /// <summary>A paving stone on the ground: only what is seen of it from above.</summary>
    public static Solid Slab(float height, float bevel, params Vector2[] outline)
    {
        if (Area(outline) < 0f)
            outline = [.. outline.Reverse()];
        Vector2[] top = Inset(outline, bevel);
        Solid slab = Grid(
            1,
            outline.Length,
            (row, i) =>
            {
                // Row 0 is the outline on the ground, row 1 the inset top. The outline's y becomes
                // z, and no underside is made.
                Vector2 point = (row == 0 ? outline : top)[i % outline.Length];
                return new(point.x, row * height, point.y);
            }
        );
        // Swapping b and c makes the top face up, because a counter-clockwise outline laid into x
        // and z would face down.
        foreach ((int a, int b, int c) in Ears(top))
            slab.Triangle(slab.groupOf[0], On(a), On(c), On(b));
        return slab;

        Vector3 On(int i) => new(top[i].x, height, top[i].y);
    }

    /// <summary>A line on the ground, such as a crack or one of chalk.</summary>
    public static Solid Ribbon(float width, params Vector3[] path) =>
        Grid(
            path.Length - 1,
            1,
            (row, side) =>
            {
                // Taken across both neighbours, so that the two edges stay joined at bends.
                Vector3 along = (path[Math.Min(row + 1, path.Length - 1)] - path[Math.Max(row - 1, 0)]).Normalized;
                // Perpendicular to the path in the horizontal plane, half the width to either
                // side. On a slope the ribbon gets narrower, as the direction's horizontal part is
                // shorter than 1.
                return path[row] + new Vector3(along.z, 0f, -along.x) * (width * (side - 0.5f));
            }
        );

    /// <summary>A stone: a sphere cut by random planes.</summary>
    public static Solid Stone(int seed, float width, float height, float depth, int cuts = 14, int detail = 1)
    {
        // The seed fixes the stone, but so does the order of the random calls: another call in the
        // loop would change every existing stone.
        var random = new Random(seed);
        var planes = new (Vector3 Normal, float Distance)[cuts];
        for (int i = 0; i < cuts; i++)
        {
            // The range of y leans upwards, so more cuts shape the top than the underside.
            var normal = new Vector3(random.Range(-1f, 1f), random.Range(-0.6f, 1f), random.Range(-1f, 1f));
            planes[i] = (normal.Normalized, random.Range(0.62f, 0.9f));
        }
        // Sizes are nominal: cuts at 0.8 on opposite sides leave 1.6 and thus exactly the given
        // width, while an uncut direction spans 2 / 1.6 = 1.25 times it.
        return Gem(detail)
            .Shape(point =>
            {
                // Pushes a point beyond a plane straight back onto it: with an upward normal and a
                // distance of 0.7, (0, 1, 0) becomes (0, 0.7, 0). Corners that share a point move
                // alike, so no cracks open.
                foreach ((Vector3 normal, float distance) in planes)
                    point -= normal * MathF.Max(0f, Vector3.Dot(point, normal) - distance);
                return point;
            })
            .Scale(width / 1.6f, height / 1.6f, depth / 1.6f);
    }

    /// <summary>A sphere of radius 1 made of regular triangles.</summary>
    public static Solid Gem(int detail)
    {
        // The golden ratio, which places the twelve points below at the corners of a regular
        // icosahedron.
        float t = (1f + MathF.Sqrt(5f)) / 2f;
        Vector3[] points =
        [
            new(-1, t, 0),
            new(1, t, 0),
            new(-1, -t, 0),
            new(1, -t, 0),
            new(0, -1, t),
            new(0, 1, t),
            new(0, -1, -t),
            new(0, 1, -t),
            new(t, 0, -1),
            new(t, 0, 1),
            new(-t, 0, -1),
            new(-t, 0, 1),
        ];
        // Three indices per face, twenty faces. Their winding is free, as Facing corrects it, but
        // their order is not: Shade takes every second distinct normal of Gem(1) as its ray
        // directions.
        int[] faces =
        [
            0,
            11,
            5,
            0,
            5,
            1,
            0,
            1,
            7,
            0,
            7,
            10,
            0,
            10,
            11,
            1,
            5,
            9,
            5,
            11,
            4,
            11,
            10,
            2,
            10,
            7,
            6,
            7,
            1,
            8,
            3,
            9,
            4,
            3,
            4,
            2,
            3,
            2,
            6,
            3,
            6,
            8,
            3,
            8,
            9,
            4,
            9,
            5,
            2,
            4,
            11,
            6,
            2,
            10,
            8,
            6,
            7,
            9,
            8,
            1,
        ];
        var solid = new Solid();
        int group = Interlocked.Increment(ref groups);
        for (int i = 0; i < faces.Length; i += 3)
            Split(
                points[faces[i]].Normalized,
                points[faces[i + 1]].Normalized,
                points[faces[i + 2]].Normalized,
                detail
            );
        return solid;

        // Quarters the triangle at each level and pushes the new points out to the sphere, which
        // gives 20, 80 or 320 triangles for a detail of 0, 1 or 2. Neighbours compute the same
        // midpoint for a shared edge, so they meet exactly. The depth must not be negative, or the
        // recursion would not end.
        void Split(Vector3 a, Vector3 b, Vector3 c, int depth)
        {
            if (depth == 0)
            {
                solid.Facing(group, a, b, c);
                return;
            }
            Vector3 ab = (a + b).Normalized;
            Vector3 bc = (b + c).Normalized;
            Vector3 ca = (c + a).Normalized;
            Split(a, ab, ca, depth - 1);
            Split(b, bc, ab, depth - 1);
            Split(c, ca, bc, depth - 1);
            Split(ab, bc, ca, depth - 1);
        }
    }

    private void Triangle(int group, Vector3 a, Vector3 b, Vector3 c)
    {
        // The cross product's length is twice the area, so this drops triangles below 5e-9 square
        // units. Grids rely on it wherever points coincide.
        if (Vector3.Cross(b - a, c - a).SqrMagnitude < 1e-16f)
            return;
        // Corners aren't shared: triangle i owns corners 3i to 3i + 2, and one entry each in
        // groupOf and creaseOf. Shade counts on this layout.
        corners.Add(new() { Point = a, Color = Color.White });
        corners.Add(new() { Point = b, Color = Color.White });
        corners.Add(new() { Point = c, Color = Color.White });
        groupOf.Add(group);
        creaseOf.Add(180f);
    }

    /// <summary>Adds a triangle that faces away from the origin.</summary>
    private void Facing(int group, Vector3 a, Vector3 b, Vector3 c)
    {
        // The sum is three times the triangle's centre, which is enough for the sign. This suits
        // only shapes whose faces all look away from the origin.
        if (Vector3.Dot(Vector3.Cross(b - a, c - a), a + b + c) < 0f)
            (b, c) = (c, b);
        Triangle(group, a, b, c);
    }

    private static float Get(Vector3 vector, int axis) =>
        axis switch
        {
            0 => vector.x,
            1 => vector.y,
            _ => vector.z,
        };

    /// <summary>
    /// By reference, because a Vector3 is a value and a change to a copy would be lost.
    /// </summary>
    private static void Set(ref Vector3 vector, int axis, float value)
    {
        switch (axis)
        {
            case 0:
                vector.x = value;
                break;
            case 1:
                vector.y = value;
                break;
            default:
                vector.z = value;
                break;
        }
    }

    /// <summary>
    /// Twice the signed area, positive if counter-clockwise: a unit square gives 2 or -2. Callers
    /// use only the sign.
    /// </summary>
    private static float Area(Vector2[] outline)
    {
        float area = 0f;
        for (int i = 0; i < outline.Length; i++)
            area += Cross(outline[i], outline[(i + 1) % outline.Length]);
        return area;
    }

    /// <summary>
    /// Positive if b points to the left of a, negative if to the right.
    /// </summary>
    private static float Cross(Vector2 a, Vector2 b) => a.x * b.y - a.y * b.x;

    /// <summary>Each corner drawn inwards, so that the edges move by the given width.</summary>
    private static Vector2[] Inset(Vector2[] outline, float width)
    {
        int count = outline.Length;
        return
        [
            .. outline.Select(
                (point, i) =>
                {
                    Vector2 before = (point - outline[(i + count - 1) % count]).Normalized;
                    Vector2 after = (outline[(i + 1) % count] - point).Normalized;
                    // The sum of both edges' left normals, which points inwards only for a
                    // counter-clockwise outline.
                    var inward = new Vector2(-before.y - after.y, before.x + after.x);
                    // Half the squared length turns the sum into the exact offset: at a square's
                    // corner (0, 0) the sum is (1, 1) and the share 1, so the point moves by the
                    // width in x and y. On a straight line the share is 2. The lower bound keeps
                    // very sharp tips from shooting far inwards; they move less than the edges
                    // would ask for.
                    float share = MathF.Max(0.35f, inward.SqrMagnitude / 2f);
                    return point + inward * (width / share);
                }
            ),
        ];
    }

    /// <summary>Triangulates a flat, counter-clockwise polygon by ear clipping.</summary>
    private static IEnumerable<(int, int, int)> Ears(Vector2[] outline)
    {
        // Indices of the corners not yet cut off. The outline needs at least three; n corners give
        // n - 2 triangles.
        List<int> left = [.. Enumerable.Range(0, outline.Length)];
        while (left.Count > 3)
        {
            // Falls back to the first corner if none qualifies, for instance when all that remain
            // lie on a line, so each round removes one and the loop ends.
            int ear = Enumerable.Range(0, left.Count).FirstOrDefault(IsEar, 0);
            (int a, int b, int c) = Around(ear);
            yield return (a, b, c);
            left.RemoveAt(ear);
        }
        yield return (left[0], left[1], left[2]);

        (int, int, int) Around(int i) => (left[(i + left.Count - 1) % left.Count], left[i], left[(i + 1) % left.Count]);

        bool IsEar(int i)
        {
            (int a, int b, int c) = Around(i);
            // An ear turns left and has no other remaining corner in its triangle. Straight
            // corners don't count, as they would give triangles without area.
            return Cross(outline[b] - outline[a], outline[c] - outline[b]) > 0f
                && !left.Any(other => other != a && other != b && other != c && Inside(outline[other], a, b, c));
        }

        // Left of or on all three edges, so a corner that only touches the border also blocks the
        // ear.
        bool Inside(Vector2 point, int a, int b, int c) =>
            Cross(outline[b] - outline[a], point - outline[a]) >= 0f
            && Cross(outline[c] - outline[b], point - outline[b]) >= 0f
            && Cross(outline[a] - outline[c], point - outline[c]) >= 0f;
    }
}
