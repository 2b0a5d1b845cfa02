/*
 * Covers the geometry beneath the navmesh: planes, rays, nearest points on triangles and segments,
 * and the vector extensions. Most tests share the slope a, b, c, whose height is a quarter of x,
 * so expected heights follow directly from x. The same shape laid flat lets several nearest-point
 * functions be held to one answer. Some functions look from above and ignore height, and the tests
 * give their points a height to show it.
 */
using Lockstep.Math;
using Lockstep.PathFinding;
using Lockstep.Util;

public class NavMeshGeometryTests
{
    // A slope: x = 0 lies on the ground, x = 4 one above.
    private static readonly LVector3 a = new(0, 0, 0);
    private static readonly LVector3 b = new(0, 0, 4);
    private static readonly LVector3 c = new(4, 1, 0);

    [Theory]
    [InlineData(-1, PlaneSide.Back)]
    [InlineData(0, PlaneSide.OnPlane)]
    [InlineData(1, PlaneSide.Front)]
    public void The_smallest_distance_from_a_plane_counts(int raw, PlaneSide side)
    {
        // The plane lies at height 2, which is raw 20000. One raw unit to either side already
        // decides, so there is no tolerance band.
        var plane = new Plane(LVector3.up, new LVector3(5, 2, 7));
        Assert.Equal(side, plane.testPoint(LVector3.FromRaw(0, 20000 + raw, 0)));
    }

    [Fact]
    public void A_plane_from_numbers_cuts_each_product()
    {
        LFloat third = 0.3333;
        var plane = new Plane();
        plane.set(third, third, third, third, third, third);
        // Each 3333 * 3333 is cut to 1110 before adding, which gives -3330. The overload with
        // vectors below adds first and cuts once: 33326667 becomes 3332.
        Assert.Equal((-3330, new LVector3(third, third, third)), (plane.getD()._val, plane.getNormal()));
        plane.set(new LVector3(third, third, third), plane.normal);
        Assert.Equal(-3332, plane.d._val);

        var copy = new Plane();
        copy.set(plane);
        Assert.Equal((plane.normal, plane.d), (copy.normal, copy.d));
        Assert.Equal(PlaneSide.Front, copy.testPoint(1, 1, 1));
    }

    [Fact]
    public void Only_a_rays_copy_has_a_direction_of_length_one()
    {
        Ray ray = new Ray().set(1, 2, 3, 0, 4, 0);
        Ray same = new Ray().set(ray);
        // set keeps the direction's length of 4, while cpy shortens it to 1.
        Ray copy = ray.cpy();
        Assert.Equal((ray.origin, new LVector3(0, 4, 0)), (same.origin, same.direction));
        Assert.Equal((ray.origin, LVector3.up), (copy.origin, copy.direction));
        // The end point uses the direction unshortened: 2 + 4 * 2 = 10.
        Assert.Equal(new(1, 10, 3), ray.getEndPoint(LVector3.zero, 2));
    }

    [Fact]
    public void Scaled_vectors_wrap_around_where_others_do_not()
    {
        var far = new LVector3(200000, 0, 0);
        Assert.Equal(new(400000, 0, 0), far.mulAdd(far, 1));
        Assert.Equal(new(400000, 0, 0), far.Add(far));
        // Raw 2,000,000,000 doubled no longer fits in an int. mulAdd and Add above keep the full
        // value, whereas scl wraps.
        Assert.Equal(unchecked((int)4_000_000_000), far.scl(2)._x);
        Assert.Equal(new(-3, 6, -3), new LVector3(1, 2, 3).cross(4, 5, 6));
        // The arguments are two points, (1, 2) and (4, 6), and the result is squared: 9 + 16.
        Assert.Equal(25, VectorExtension.dst2(1, 2, 4, 6));
    }

    /// <summary>
    /// The rows visit the three corners, then the three edges. The last, (4, 4), lies beyond the
    /// slanted edge and drops to its middle.
    /// </summary>
    [Theory]
    [InlineData(-1, -1, 0, 0)]
    [InlineData(-1, 6, 0, 4)]
    [InlineData(7, -1, 4, 0)]
    [InlineData(-3, 2, 0, 2)]
    [InlineData(2, -3, 2, 0)]
    [InlineData(4, 4, 2, 2)]
    public void Each_part_of_a_triangle_has_its_nearest_points(int x, int z, int nearestX, int nearestZ)
    {
        var flat = new LVector3(4, 0, 0);
        var point = new LVector3(x, 0, z);
        var nearest = new LVector3(nearestX, 0, nearestZ);
        Assert.Equal(nearest, Utils.ClosestPointOnTriangle(a, b, flat, point));
        Assert.Equal(
            nearest.ToLVector2XZ(),
            Utils.ClosestPointOnTriangle(new LVector2(0, 0), new(0, 4), new(4, 0), new(x, z))
        );
        // The return value is the squared distance; the point itself comes through the out
        // parameter.
        Assert.Equal(
            nearest.dst2(point),
            GeometryUtil.getClosestPointOnTriangle(a, b, flat, point, out LVector3 other)
        );
        Assert.Equal(nearest, other);

        // Seen from above the slope looks the same, but its points have a height.
        nearest.y = nearest.x / 4;
        Assert.Equal(nearest, Utils.ClosestPointOnTriangleXZ(a, b, c, point));
    }

    [Theory]
    [InlineData(4)]
    [InlineData(20000)]
    public void Large_triangles_have_their_nearest_points_too(int size)
    {
        // Points are given as shares of the size, so both sizes must give the same shares. At
        // 20000 a raw coordinate is 200,000,000 and a product of two is 4 * 10^16, far beyond 32
        // bits.
        LVector2 Nearest(LFloat x, LFloat z) =>
            Utils.ClosestPointOnTriangle(new LVector2(0, 0), new(0, size), new(size, 0), new LVector2(x, z) * size);
        LFloat quarter = 0.25f;
        Assert.Equal(new LVector2(quarter, quarter) * size, Nearest(quarter, quarter));
        Assert.Equal(new LVector2(quarter, 0) * size, Nearest(quarter, -1));
        Assert.Equal(new LVector2(LFloat.half, LFloat.half) * size, Nearest(1, 1));
    }

    [Fact]
    public void A_point_over_the_triangle_is_its_own_nearest()
    {
        var point = new LVector3(2, 7, 1);
        Assert.Equal(new(2, 1), Utils.ClosestPointOnTriangle(new LVector2(0, 0), new(0, 4), new(4, 0), new(2, 1)));
        LVector3 onSlope = Utils.ClosestPointOnTriangleXZ(a, b, c, point);
        Assert.Equal((point.x, point.z), (onSlope.x, onSlope.z));
        // The height is interpolated, 2 / 4 = 0.5, and may lose digits on the way; x and z must be
        // exact. The point's own height of 7 has no effect.
        Assert.InRange(onSlope.y.ToFloat(), 0.49f, 0.51f);
    }

    [Theory]
    [InlineData(1, 1, true)]
    [InlineData(2, 2, true)] // On the edge.
    [InlineData(3, 2, false)]
    [InlineData(-1, 1, false)]
    public void A_ray_from_above_meets_what_is_below(int x, int z, bool meets)
    {
        var ray = new Ray(new(x, 1000, z), LVector3.down);
        Assert.Equal(meets, GeometryUtil.IntersectRayTriangle(ray, a, b, c, out LVector3 point));
        // The cast keeps the fraction: as ints, 1 / 4 would be 0 instead of 0.25. A miss leaves
        // the point at zero.
        Assert.Equal(meets ? new(x, (LFloat)x / 4, z) : LVector3.zero, point);
    }

    [Fact]
    public void A_ray_within_the_triangles_plane_meets_it_only_from_inside()
    {
        var along = new LVector3(0, 0, 1);
        // The direction runs along z, where the slope doesn't rise, so the ray is parallel to the
        // plane. The start decides: on the triangle it meets, above the plane it doesn't, and
        // neither does a start outside that heads towards the triangle.
        Assert.True(GeometryUtil.IntersectRayTriangle(new(new(0, 0, 1), along), a, b, c, out _));
        Assert.False(GeometryUtil.IntersectRayTriangle(new(new(0, 1, 1), along), a, b, c, out _));
        Assert.False(GeometryUtil.IntersectRayTriangle(new(new(0, 0, -1), along), a, b, c, out _));
    }

    [Fact]
    public void The_nearest_place_on_a_segment_is_measured_from_above()
    {
        Assert.Equal(0, GeometryUtil.nearestSegmentPointSquareDistance(out LVector3 nearest, a, b, new(0, 9, 3)));
        Assert.Equal(new(0, 0, 3), nearest);
        // The nearest place is held at the end b: 3 * 3 + 2 * 2 = 13.
        Assert.Equal(13, GeometryUtil.nearestSegmentPointSquareDistance(out nearest, a, b, new(3, 0, 6)));
        Assert.Equal(b, nearest);
        // A segment without length counts as its one point, with no division by zero.
        Assert.Equal(25, GeometryUtil.nearestSegmentPointSquareDistance(out nearest, a, a, new(3, 0, 4)));
        Assert.Equal(b, Utils.ClosestPointOnSegment(a, b, new(3, 0, 6)));
    }
}
