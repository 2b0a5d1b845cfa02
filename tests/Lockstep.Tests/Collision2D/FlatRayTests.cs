/*
 * Tests the plain geometry functions of Utils: rays, segments and circles against boxes, circles,
 * segments and polygons. Each case feeds small coordinates to one function and checks both its
 * verdict and the distance or point it gives back, including what is left there after a miss.
 * Distances are counted in lengths of the direction vector, which need not be one.
 */
using Lockstep.Collision2D;
using Lockstep.Math;

public class FlatRayTests
{
    private static readonly LVector2[] square = new CAABB(LVector2.one).vertexes;

    private static LVector2 V(double x, double y) => new(x, y);

    /// <summary>
    /// From (-3, -3) along (1, 1) the box is reached after 2 direction vectors, and from y = 9
    /// along (0, -2) after 8 / 2 = 4. A start inside gives 0, and a box behind the start is no hit.
    /// </summary>
    [Theory]
    [InlineData(-5, 0, 1, 0, 4.0)]
    [InlineData(0, 0, 1, 0, 0.0)]
    [InlineData(-5, 2, 1, 0, null)]
    [InlineData(5, 0, 1, 0, null)]
    [InlineData(-3, -3, 1, 1, 2.0)]
    [InlineData(0, 9, 0, -2, 4.0)]
    public void A_ray_enters_a_box(double x, double y, double dx, double dy, double? distance)
    {
        bool hit = Utils.TestRayAABB(V(x, y), V(dx, dy), V(-1, -1), V(1, 1), out LFloat t);
        Assert.Equal(distance, hit ? double.Round(t.ToDouble(), 4) : null);
    }

    [Fact]
    public void A_turned_box_is_met_where_its_corner_is()
    {
        Assert.True(Utils.TestRayOBB(V(-5, 0), V(1, 0), V(0, 0), V(1, 1), 45, out LFloat t));
        // The corner of the turned box lies the square root of 2 from its centre, so the ray meets
        // it at 5 - 1.414 = 3.586.
        Assert.Equal(3.586, t.ToDouble(), 0.01);
    }

    /// <summary>
    /// Unlike the box, a circle around the start gives the distance to the way out, here 1. A
    /// direction of zero length is a miss.
    /// </summary>
    [Theory]
    [InlineData(-3, 0, 1, 0, 2.0)]
    [InlineData(0, 0, 1, 0, 1.0)]
    [InlineData(3, 0, 1, 0, null)]
    [InlineData(-3, 2, 1, 0, null)]
    [InlineData(5, 0, 0, 0, null)]
    public void A_ray_meets_a_circle(double x, double y, double dx, double dy, double? distance)
    {
        LFloat t = -7;
        bool hit = Utils.TestRayCircle(LVector2.zero, 1, V(x, y), V(dx, dy), ref t);
        Assert.Equal(distance, hit ? double.Round(t.ToDouble(), 4) : null);
        // A miss leaves the passed distance as it was.
        Assert.True(hit || t == -7);
    }

    [Fact]
    public void A_ray_or_segment_crosses_a_segment()
    {
        Assert.Equal(5, Utils.TestRaySegment(V(0, 0), V(1, 0), V(5, -1), V(5, 1)));
        Assert.Equal(-1, Utils.TestRaySegment(V(0, 0), V(-1, 0), V(5, -1), V(5, 1)));
        // A segment that lies along the ray counts as a miss, like any parallel one.
        Assert.Equal(-1, Utils.TestRaySegment(V(0, 0), V(1, 0), V(5, 0), V(9, 0)));
        // Here the result is the fraction of the first segment, 5 / 10. With a length of 4 it ends
        // before the crossing, which gives -1.
        Assert.Equal(LFloat.half, Utils.TestSegmentSegment(V(0, 0), V(10, 0), V(5, -1), V(5, 1)));
        Assert.Equal(-1, Utils.TestSegmentSegment(V(0, 0), V(4, 0), V(5, -1), V(5, 1)));
    }

    [Theory]
    [InlineData(0, 10, true)] // Begins on the first one.
    [InlineData(10, -10, false)] // Ends there.
    [InlineData(1, -2, true)]
    [InlineData(1, 2, false)]
    public void Segments_cross_at_a_point(int y, int way, bool cross)
    {
        // The second segment is given by its start and its way, not its end. Its start belongs to
        // it and its end does not: from y = 10 by -10 it just arrives at the first one without
        // crossing.
        Assert.Equal(cross, Utils.IntersectSegment(V(0, 0), V(10, 0), V(5, y), V(0, way), out LVector2 point));
        Assert.Equal(cross ? V(5, 0) : V(0, 0), point);
    }

    /// <summary>
    /// Points on the left and lower edges are inside, those on the right and upper edges are not.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(-1, 0, true)]
    [InlineData(1, 0, false)]
    [InlineData(0, -1, true)]
    [InlineData(0, 1, false)]
    [InlineData(2, 0, false)]
    public void A_point_lies_in_a_polygon(double x, double y, bool isInside) =>
        Assert.Equal(isInside, Utils.IsPointInPolygon(V(x, y), square));

    /// <summary>
    /// At (0.1, 0.2) the circle touches no edge, as the nearest is 0.8 away, so the centre itself
    /// must be tested. At the corner, 1.4 leaves a gap of 0.57 and 1.3 one of 0.42, on either side
    /// of the radius 0.5.
    /// </summary>
    [Theory]
    [InlineData(0, -1.2, true)]
    [InlineData(0, -2, false)]
    [InlineData(0.1, 0.2, true)]
    [InlineData(1.4, 1.4, false)]
    [InlineData(1.3, 1.3, true)]
    public void A_circle_overlaps_a_polygon(double x, double y, bool overlap) =>
        Assert.Equal(overlap, Utils.TestCirclePolygon(V(x, y), LFloat.half, square));

    [Fact]
    public void A_ray_meets_the_nearest_edge_of_a_polygon()
    {
        LVector2 point = V(7, 7);
        Assert.False(Utils.TestRayPolygon(V(-3, 2), V(1, 0), square, ref point));
        Assert.Equal(V(7, 7), point);
        // The ray crosses the edges at x = -1 and x = 1, and the nearer crossing is returned.
        Assert.True(Utils.TestRayPolygon(V(-3, 0), V(1, 0), square, ref point));
        Assert.Equal(V(-1, 0), point);
        // A polygon without corners overlaps nothing.
        Assert.False(Utils.TestCirclePolygon(V(0, 0), 1, []));
    }
}
