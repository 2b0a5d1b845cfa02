/*
 * Pins the ray, line and segment queries in Utils against boxes, balls, planes, triangles, a
 * cylinder and a convex solid. Expected values are worked out by hand: t counts in multiples of
 * the direction passed in, or as a fraction of the way from a segment's start to its end. Edge
 * cases such as starting inside, grazing a face or pointing away are listed beside the plain hits.
 * On a miss, some tests also fix what the out values hold, which differs from query to query.
 */
using Lockstep.Collision;
using Lockstep.Math;

public class RayTests
{
    private static AABB Cube => new(LVector3.zero, new(2, 2, 2));

    [Theory]
    [InlineData(-1, 1, 1, true, 1)]
    [InlineData(-1, 1, -1, false, 0)] // Away from it.
    [InlineData(1, 1, 1, true, 0)] // From inside.
    [InlineData(-1, 2, 1, true, 1)] // Along a face.
    [InlineData(-1, 3, 1, false, 1)]
    public void Against_a_box(int x, int y, int direction, bool hits, int place)
    {
        var o = new LVector3(x, y, 1);
        Assert.Equal(hits, Utils.IntersectRayAABB(o, new(direction, 0, 0), Cube, out LFloat t, out LVector3 p));
        Assert.Equal((place, hits ? o + LVector3.right * t : o), (t, p));
    }

    [Fact]
    public void A_slant_of_the_last_digit_counts()
    {
        // The reciprocal comes first: 10000 for 0.0001, and 3333 for 3, which loses a little.
        Assert.True(Utils.IntersectRayAABB(new(-1, 1, 1), LVector3.FromRaw(1, 0, 0), Cube, out LFloat t, out _));
        Assert.Equal(10000, t);
        Assert.True(Utils.IntersectRayAABB(new(-30, 1, 1), new(3, 0, 0), Cube, out t, out _));
        // 30 * 0.3333 = 9.999, where exact division would give 10.
        Assert.Equal(99990, t._val);
    }

    [Fact]
    public void Against_a_turned_box()
    {
        // The first axis is forward, so the half size of 2 lies along z and the box is only 1 wide
        // to each side in x. The ray at x = 10 enters at z = -2, after 3, while the one at x = 12
        // passes by, though it would touch the box if it were not turned.
        OBB box = new()
        {
            c = new(10, 0, 0),
            e = new(2, 1, 1),
            u = new(LVector3.forward, LVector3.up, LVector3.left),
        };
        // The pool is static and shared, so its size is read first. Afterwards it must be
        // unchanged, or 1 if it was empty: the queries return the box they borrow, on a hit and on
        // a miss.
        int pooled = Korvane.ObjectPool<AABB>.size;
        Assert.True(Utils.IntersectRayOBB(new(10, 0, -5), LVector3.forward, box, out LFloat t, out LVector3 p));
        Assert.Equal((3, new LVector3(10, 0, -2)), (t, p));
        Assert.False(Utils.IntersectRayOBB(new(12, 0, -5), LVector3.forward, box, out _, out p));
        Assert.Equal(new LVector3(12, 0, -5), p);
        Assert.Equal(Math.Max(pooled, 1), Korvane.ObjectPool<AABB>.size);
    }

    [Theory]
    [InlineData(-3, true, 2)]
    [InlineData(0, true, 0)]
    [InlineData(3, false, 0)]
    public void Against_a_ball(int x, bool hits, int place)
    {
        var ball = new Sphere(LVector3.zero, 1);
        Assert.Equal(hits, Utils.IntersectRaySphere(new(x, 0, 0), LVector3.right, ball, out LFloat t, out LVector3 q));
        // From x = -3 the surface at -1 is 2 away. Starting inside is a hit at 0, and a ball
        // behind the ray leaves the point at the origin.
        Assert.Equal((place, new LVector3(x + place, 0, 0)), (t, q));
        Assert.False(Utils.IntersectRaySphere(new(x, 2, 0), LVector3.right, ball, out _, out _));
    }

    [Fact]
    public void A_ray_ends_at_a_plane_only_within_its_length()
    {
        var plane = new Plane(LVector3.up, 1);
        Assert.True(Utils.IntersectRayPlane(LVector3.zero, new(0, 2, 0), plane, out LFloat t, out LVector3 q));
        Assert.Equal((LFloat.half, LVector3.up), (t, q));
        // The plane at y = 1 would need twice the direction's length of 0.5. The call fails but
        // still reports t = 2, with q at the origin.
        Assert.False(Utils.IntersectRayPlane(LVector3.zero, new(0, 0.5, 0), plane, out t, out q));
        Assert.Equal((2, LVector3.zero), (t, q));
        Assert.False(Utils.IntersectRayPlane(LVector3.zero, LVector3.right, plane, out _, out _));
        Assert.True(
            Utils.IntersectSegmentPlane(
                LVector3.zero,
                new(0, 4, 0),
                new(0, 1, 0),
                new(0, 1, 1),
                new(1, 1, 0),
                out t,
                out _
            )
        );
        // The three points span the plane y = 1, which a segment from 0 to 4 crosses after a
        // quarter.
        Assert.Equal((LFloat)0.25f, t);
    }

    [Fact]
    public void Lines_and_segments_against_triangles()
    {
        LVector3 a = LVector3.zero;
        LVector3 b = new(2, 0, 0);
        LVector3 c = new(0, 2, 0);
        LVector3 front = new(0.5, 1, 3);
        LVector3 back = new(0.5, 1, -1);
        Assert.True(
            Utils.IntersectSegmentTriangle(front, back, a, b, c, out LFloat u, out LFloat v, out LFloat w, out LFloat t)
        );
        // The segment crosses the triangle at (0.5, 1, 0). The weights belong to a, b and c: b
        // gets 0.5 / 2 = 0.25, c gets 1 / 2 = 0.5, and a the rest. From z = 3 to -1 the crossing
        // comes after 3 / 4.
        Assert.Equal((0.25f, 0.25f, 0.5f, 0.75f), (u.ToFloat(), v.ToFloat(), w.ToFloat(), t.ToFloat()));
        // Triangles are hit from the front only, so the same segment reversed misses.
        Assert.False(Utils.IntersectSegmentTriangle(back, front, a, b, c, out _, out _, out _, out _));
        Assert.False(Utils.IntersectSegmentTriangle(front, new(0.5, 1, 1), a, b, c, out _, out _, out _, out _));

        Assert.True(Utils.IntersectLineTriangle(front, back, a, b, c, out u, out v, out w));
        Assert.Equal((0.25f, 0.25f, 0.5f), (u.ToFloat(), v.ToFloat(), w.ToFloat()));
        Assert.False(Utils.IntersectLineTriangle(back, front, a, b, c, out _, out _, out _));

        LVector3 corner = new(2, 2, 0);
        // The points lie on either side of the diagonal from a to corner, so both halves of the
        // quad are covered.
        foreach (LVector3 hit in (LVector3[])[new(1.5, 0.5, 0), new(0.5, 1.5, 0)])
        {
            Assert.True(
                Utils.IntersectLineQuad(hit + LVector3.forward, hit - LVector3.forward, a, b, corner, c, out LVector3 r)
            );
            Assert.Equal(hit, r);
        }
        Assert.False(Utils.IntersectLineQuad(new(3, 1, 1), new(3, 1, -1), a, b, corner, c, out _));
    }

    /// <summary>
    /// t is the fraction at which the segment enters. From x = -4 to 4 it reaches the side at x =
    /// -1 after 3 / 8 = 0.375. The slanting one is still above the top when it passes x = -1 and
    /// comes in at (0, 4), halfway.
    /// </summary>
    [Theory]
    [InlineData(-4, 2, 4, 2, true, 0.375f)] // Through the side.
    [InlineData(-4, 5, 4, 5, false, 0f)] // Over it.
    [InlineData(0, 8, 0, 0, true, 0.5f)] // Down through the top.
    [InlineData(0, 2, 0, 3, true, 0f)] // Inside.
    [InlineData(-2, 6, 2, 2, true, 0.5f)] // Slantwise through the top.
    [InlineData(3, 0, 3, 8, false, 0f)]
    public void Segments_against_a_cylinder(int x1, int y1, int x2, int y2, bool hits, float place)
    {
        // Around the y axis from 0 to 4, radius 1.
        Assert.Equal(
            hits,
            Utils.IntersectSegmentCylinder(new(x1, y1, 0), new(x2, y2, 0), LVector3.zero, new(0, 4, 0), 1, out LFloat t)
        );
        if (hits)
            Assert.Equal((LFloat)place, t);
    }

    [Fact]
    public void What_of_a_segment_lies_in_a_solid()
    {
        // A unit cube as six planes whose normals face outwards, so the inside is where all of
        // them are behind.
        Plane[] cube =
        [
            new(LVector3.right, 1),
            new(LVector3.left, 0),
            new(LVector3.up, 1),
            new(LVector3.down, 0),
            new(LVector3.forward, 1),
            new(LVector3.back, 0),
        ];
        (bool, float, float) Cut(LVector3 a, LVector3 b)
        {
            bool hit = Utils.IntersectSegmentPolyhedron(a, b, cube, cube.Length, out LFloat first, out LFloat last);
            return (hit, first.ToFloat(), last.ToFloat());
        }
        Assert.Equal((true, 0f, 1f), Cut(new(0.5, 0.2, 0.5), new(0.5, 0.8, 0.5)));
        // From x = -1 to 3 the segment enters at 0 after 1 / 4 and leaves at 1 after 2 / 4.
        Assert.Equal((true, 0.25f, 0.5f), Cut(new(-1, 0.5, 0.5), new(3, 0.5, 0.5)));
        // This segment runs parallel to the x faces and outside them, so only the verdict is
        // checked.
        Assert.False(Cut(new(1.5, 0.2, 0.5), new(1.5, 0.8, 0.5)).Item1);
    }
}
