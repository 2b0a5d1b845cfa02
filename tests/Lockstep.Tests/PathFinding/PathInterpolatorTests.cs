/*
 * Checks how a PathInterpolator moves along a list of points: by distance, to the nearest place,
 * or to where a circle cuts the way. The constructor sets a three-point way before each test, and
 * tests that need another shape call SetPath again. Place reads segment and position together,
 * since a shared corner has one position but two segments.
 */
using Lockstep.Math;
using Lockstep.Util;

public class PathInterpolatorTests
{
    private static readonly List<LVector3> corner = [new(2, 0, 9), new(10, 0, 10), new(11, 0, 19)];

    private readonly PathInterpolator walk = new();

    private (int Segment, LVector3 Position) Place => (walk.segmentIndex, walk.position);

    public PathInterpolatorTests() => walk.SetPath(corner);

    [Fact]
    public void A_circle_around_the_start_gives_the_next_goal()
    {
        // Raw values count ten-thousandths. The segments are about 8.0622 and 9.0553 long, 17.1175
        // together; reaching the circle uses 0.9997, so 171175 - 9997 = 161178 remain.
        Assert.Equal(171175, walk.remainingDistance.RawValue);
        walk.MoveToCircleIntersection2D(corner[0], 1);
        Assert.Equal(9997, walk.distance.RawValue);
        Assert.Equal(LVector3.FromRaw(29912, 0, 91239), walk.position);
        Assert.Equal(161178, walk.remainingDistance.RawValue);
    }

    [Theory]
    [InlineData(9, 9, 3, 1)] // Leaves the circle beyond the corner.
    [InlineData(10, 12, 1, 1)]
    [InlineData(2, 20, 1, 0)] // Never meets it: the nearest place.
    [InlineData(2, 9, 100, 1)] // The whole way is inside.
    public void A_circle_leads_forward_past_corners(int x, int z, int radius, int segment)
    {
        walk.MoveToCircleIntersection2D(new(x, 0, z), radius);
        Assert.Equal(segment, walk.segmentIndex);
        if (radius == 100)
            Assert.Equal(LFloat.zero, walk.remainingDistance);
    }

    [Fact]
    public void The_nearest_place_may_be_near_in_space_but_far_along_the_way()
    {
        walk.SetPath([new(0, 0, 0), new(10, 0, 0), new(10, 0, 4), new(0, 0, 4)]);
        walk.MoveToLocallyClosestPoint(new(4, 0, 3));
        Assert.Equal((0, new(4, 0, 0)), Place);
        walk.MoveToClosestPoint(new(4, 0, 3));
        Assert.Equal((2, new(4, 0, 4)), Place);
        // The flag bars earlier segments, not an earlier place on the same one: segment 2 runs
        // from x = 10 to x = 0, so moving from x = 4 to x = 6 is a step back.
        walk.MoveToLocallyClosestPoint(new(6, 0, 1), allowBackwards: false);
        Assert.Equal((2, new(6, 0, 4)), Place);
        walk.MoveToLocallyClosestPoint(new(6, 0, 1));
        Assert.Equal((0, new(6, 0, 0)), Place);
    }

    [Fact]
    public void Beyond_its_ends_the_way_goes_on_straight()
    {
        walk.SetPath([new(0, 0, 0), new(1, 0, 0), new(1, 0, 0), new(1, 0, 2)]);
        walk.distance = -1;
        Assert.Equal((0, new(-1, 0, 0)), Place);
        // The way is 1 + 0 + 2 = 3 long, so -1 remaining means distance 4, one unit past the end.
        walk.remainingDistance = -1;
        Assert.Equal((2, new(1, 0, 3)), Place);
        Assert.Equal(4, walk.distance);
        // The fraction 5 is cut to 1, the end of segment 0. Four points give segments 0 to 2, so 3
        // is refused.
        walk.MoveToSegment(0, 5);
        Assert.Equal((0, new(1, 0, 0)), Place);
        Assert.Throws<ArgumentOutOfRangeException>(() => walk.MoveToSegment(3, 0));
    }

    [Fact]
    public void A_way_needs_two_points()
    {
        Assert.Throws<ArgumentException>(() => walk.SetPath([LVector3.zero]));
        Assert.False(walk.valid);
        walk.MoveToCircleIntersection2D(LVector3.zero, 1);
        Assert.Equal(LFloat.FLT_MAX, walk.remainingDistance);
    }
}
