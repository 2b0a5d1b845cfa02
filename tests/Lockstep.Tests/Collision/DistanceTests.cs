/*
 * Checks the geometric helper functions against results that can be worked out by hand. They need
 * no world or bodies, so each test passes plain points, segments, boxes, triangles or planes and
 * compares the closest point, the squared distance or both. The inputs are mostly small whole
 * numbers, so fixed-point results can be compared exactly. One tolerance is left, for points above
 * the inside of a triangle.
 */
using Lockstep.Collision;
using Lockstep.Math;

public class DistanceTests
{
    private static LVector3 Raw(long x, long y, long z) => LVector3.FromRaw(x, y, z);

    [Theory]
    [InlineData(5000, 3000, 900)]
    [InlineData(-20000, 0, 40000)]
    [InlineData(30000, 10000, 50000)]
    public void From_a_point_to_a_segment(long x, long y, long squared)
    {
        // The segment runs from 0 to 1 on x. The point (0.5, 0.3) lies beside it at 0.09, raw 900.
        // (-2, 0) is nearest to the start at 4, and (3, 1) to the end at 2 * 2 + 1 * 1 = 5, raw
        // 50000.
        Assert.Equal(squared, Utils.SqDistPointSegment(LVector3.zero, LVector3.right, Raw(x, y, 0))._val);
        Utils.ClosestPtPointSegment(Raw(x, y, 0), LVector3.zero, LVector3.right, out LFloat t, out LVector3 near);
        Assert.Equal(squared, (near - Raw(x, y, 0)).sqrMagnitude._val);
        Assert.Equal(near, LVector3.right * t);
        // A segment whose ends coincide has no direction, so the distance is that to the single
        // point.
        Assert.Equal(Raw(x, y, 0).sqrMagnitude, Utils.SqDistPointSegment(LVector3.zero, LVector3.zero, Raw(x, y, 0)));
    }

    /// <summary>
    /// Two segments by their ends, then how far along each the closest points lie, from 0 to 1, and
    /// the squared distance. Side by side there are many equally close pairs, and the expected one
    /// is at the second segment's start. In the last row the closest ends are (0, 0) and (-1, 1),
    /// hence 1 + 1 = 2.
    /// </summary>
    public static TheoryData<LVector3, LVector3, LVector3, LVector3, float, float, float> Segments() =>
        new()
        {
            { LVector3.zero, new(2, 0, 0), new(1, 1, 0), new(1, -1, 0), 0.5f, 0.5f, 0f }, // They cross.
            { LVector3.zero, LVector3.zero, LVector3.up, LVector3.up, 0f, 0f, 1f }, // Two points.
            { LVector3.up, LVector3.up, LVector3.left, LVector3.right, 0f, 0.5f, 1f },
            { LVector3.left, LVector3.right, LVector3.up, LVector3.up, 0.5f, 0f, 1f },
            { LVector3.zero, new(2, 0, 0), new(1, 1, 0), new(3, 1, 0), 0.5f, 0f, 1f }, // Side by side.
            { LVector3.zero, new(2, 0, 0), new(-2, 1, 0), new(-1, 1, 0), 0f, 1f, 2f },
        };

    [Theory]
    [MemberData(nameof(Segments))]
    public void Between_two_segments(
        LVector3 p1,
        LVector3 q1,
        LVector3 p2,
        LVector3 q2,
        float s,
        float t,
        float squared
    )
    {
        LFloat found = Utils.ClosestPtSegmentSegment(
            p1,
            q1,
            p2,
            q2,
            out LFloat s1,
            out LFloat t1,
            out LVector3 c1,
            out LVector3 c2
        );
        Assert.Equal(((LFloat)s, (LFloat)t, (LFloat)squared), (s1, t1, found));
        // The returned points have to agree with the returned shares along the segments.
        Assert.Equal((p1 + (q1 - p1) * s1, p2 + (q2 - p2) * t1), (c1, c2));
    }

    [Fact]
    public void From_a_point_to_a_box()
    {
        var box = new AABB(-LVector3.one, LVector3.one);
        // The point is 1 beyond the box in x and 2 in z, so the squared distance is 1 + 4. A point
        // in the box or on its surface is its own closest, at distance 0.
        Assert.Equal(5, Utils.SqDistPointAABB(new(2, 0, -3), box, out LVector3 near));
        Assert.Equal(new LVector3(1, 0, -1), near);
        Assert.Equal(0, Utils.SqDistPointAABB(new(0.5, 1, 0), box, out near));
        Assert.Equal(new LVector3(0.5, 1, 0), near);

        // The third axis points right, so the half extent of 3 lies along x: the box covers x from
        // 2 to 8 and z from -1 to 1. The point (10, 0, 2) is beyond it by 2 and by 1.
        OBB turned = new()
        {
            c = new(5, 0, 0),
            e = new(1, 1, 3),
            u = new(LVector3.back, LVector3.up, LVector3.right),
        };
        Assert.Equal(5, Utils.SqDistPointOBBEx(new(10, 0, 2), turned, out near));
        Assert.Equal(new LVector3(8, 0, 1), near);
        Assert.Equal(5, Utils.SqDistPointOBB(new(10, 0, 2), turned));

        Rect wall = new() { u = LAxis2D.identity, e = new(2, 1) };
        Utils.ClosestPtPointRect(new(3, -3, 5), wall, out near);
        // The x and y values are held within the half extents 2 and 1, and the 5 in front of the
        // rectangle is dropped.
        Assert.Equal(new LVector3(2, -1, 0), near);
    }

    [Theory]
    [InlineData(-1, -1, 0, 0)] // At a corner.
    [InlineData(6, -1, 4, 0)]
    [InlineData(-1, 6, 0, 4)]
    [InlineData(1, -1, 1, 0)] // At a side.
    [InlineData(-1, 3, 0, 3)]
    [InlineData(3, 3, 2, 2)]
    [InlineData(1, 1, 1, 1)]
    public void From_a_point_to_a_triangle(int x, int y, int nearX, int nearY)
    {
        // The triangle has its right angle at the origin and its long side along x + y = 4, so (3,
        // 3) is led back to (2, 2). The points lie 2 in front of it, which must not change the
        // result.
        var corner = new LVector3(4, 0, 0);
        var top = new LVector3(0, 4, 0);
        var near = new LVector3(nearX, nearY, 0);
        LVector3 found = Utils.ClosestPtPointTriangle(new(x, y, 2), LVector3.zero, corner, top);
        Assert.True((found - near).magnitude < 0.003f); // Inside a large triangle the result is less precise.
        // The fourth corner lies behind the triangle and the point in front, so the nearest spot
        // of the whole body is on this same face.
        Assert.Equal(found, Utils.ClosestPtPointTetrahedron(new(x, y, 2), LVector3.zero, corner, top, new(0, 0, -4)));
    }

    [Fact]
    public void A_point_inside_a_tetrahedron_is_its_own_closest()
    {
        LVector3 inside = new(0.5, 0.5, -0.5);
        Assert.Equal(
            inside,
            Utils.ClosestPtPointTetrahedron(inside, LVector3.zero, new(4, 0, 0), new(0, 4, 0), new(0, 0, -4))
        );
    }

    [Fact]
    public void From_a_point_to_a_plane()
    {
        // The normal has length 2, so the plane is where 2 * y = 2, at y = 1. The function has to
        // allow for normals that aren't of unit length.
        var slope = new Plane(new(0, 2, 0), 2);
        Assert.Equal(new LVector3(3, 1, 0), Utils.ClosestPtPointPlane(new(3, 5, 0), slope));
        Assert.Equal(2, Utils.DistPointPlane(new(3, 3, 0), new(LVector3.up, 1)));
    }

    [Fact]
    public void Areas_and_shares_of_triangles()
    {
        LVector3 a = LVector3.zero;
        LVector3 b = new(4, 0, 0);
        LVector3 c = new(0, 4, 0);
        // Both give twice the area: 4 * 4, not half of it.
        Assert.Equal((16, 16), (Utils.Signed2DTriArea(a, b, c), Utils.TriArea2D(0, 0, 4, 0, 0, 4)));
        Utils.Barycentric(a, b, c, new(1, 2, 0), out LFloat u, out LFloat v, out LFloat w);
        Assert.Equal((0.25f, 0.25f, 0.5f), (u.ToFloat(), v.ToFloat(), w.ToFloat()));
        Assert.Equal(1, Utils.ScalarTriple(LVector3.right, LVector3.up, LVector3.forward));
        // Seen along the normal of a, b, c, a point in the plane already counts as outside, even
        // far beyond the triangle. Behind the plane it doesn't.
        Assert.True(Utils.PointOutsideOfPlane(new(9, 9, 0), a, b, c));
        Assert.False(Utils.PointOutsideOfPlane(new(0, 0, -1), a, b, c));

        Assert.True(Utils.IsConvexQuad(a, b, new(4, 4, 0), c));
        // The corner (1, 1) lies within the triangle of the other three, so the outline is dented
        // there.
        Assert.False(Utils.IsConvexQuad(a, b, new(1, 1, 0), c));
    }

    [Fact]
    public void The_farthest_point_beside_an_edge()
    {
        LVector2[] points = [new(0, 99), new(1, 2), new(3, 2), new(2, 1), new(3, 2)];
        // The first point is skipped although it is by far the highest, which is also why a count
        // of 1 gives -1. Of the points at height 2, the one farther along the edge wins, and its
        // duplicate at index 4 doesn't replace it.
        Assert.Equal(2, Utils.PointFarthestFromEdge(LVector2.zero, LVector2.right, points, points.Length));
        Assert.Equal(-1, Utils.PointFarthestFromEdge(LVector2.zero, LVector2.right, points, 1));
    }

    [Fact]
    public void Boxes_grow_around_others()
    {
        var box = new AABB(LVector3.zero, LVector3.one);
        AABB both = Utils.Union(Utils.Union(box, new AABB(new(0, -2, 0), new(0, 0, 5))), new LVector3(7, 0, 0));
        Assert.Equal((new LVector3(0, -2, 0), new LVector3(7, 1, 5)), (both.min, both.max));
        // Union returns a new box and leaves its arguments as they were.
        Assert.Equal(LVector3.one, box.max);
        // 5 is 101 in binary: x and z come from the box's maximum, and y, the middle bit, from its
        // minimum.
        Assert.Equal(new LVector3(1, 0, 1), Utils.Corner(box, 5));
    }
}
