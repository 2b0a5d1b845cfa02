/*
 * Pins the sweep tests in Utils, which tell whether and when moving spheres and boxes meet, along
 * with a few flat point and segment tests. Expected times are worked out by hand from gap and
 * speed. A time counts in multiples of the velocity passed in, and raw values hold 10000 per unit.
 * Cases without contact matter too, since some of them also fix what the out and ref values hold
 * afterwards.
 */
using Lockstep.Collision;
using Lockstep.Math;

public class MovingShapeTests
{
    private static readonly Sphere Ball = new(LVector3.zero, 1);

    [Fact]
    public void Balls_meet_in_time()
    {
        var other = new Sphere(new(5, 0, 0), 1);
        Assert.True(Utils.TestMovingSphereSphere(Ball, new(10, 0, 0), 0, 1, other, out LFloat t));
        // The centres are 5 apart and the radii add up to 2, so contact comes after 3 units at
        // speed 10: 0.3, or 3000 raw.
        Assert.Equal(3000, t._val);
        Assert.False(Utils.TestMovingSphereSphere(Ball, new(0, 10, 0), 0, 1, other, out _));
        // Over the time from -1 to 0 the ball comes from x = 10 and first touches at x = 7, which
        // is time -0.7. The accepted raw range reaches from there to 1.
        Assert.True(Utils.TestMovingSphereSphere(Ball, new(-10, 0, 0), -1, 0, other, out t));
        Assert.InRange(t._val, -7001, -6999 + 7000);

        var far = new Sphere(new(10, 0, 0), 1);
        Assert.True(Utils.TestMovingSphereSphere(Ball, far, new(4, 0, 0), LVector3.zero, out t));
        // A gap of 10 - 2 = 8 at speed 4 takes 2, so this overload does not stop at a time of 1.
        Assert.Equal(2, t);
        Assert.False(Utils.TestMovingSphereSphere(Ball, far, LVector3.one, LVector3.one, out _));
        Assert.False(Utils.TestMovingSphereSphere(Ball, far, LVector3.left, LVector3.zero, out _));
        // Balls that overlap from the start meet at 0, even if one is moving away.
        Assert.True(Utils.TestMovingSphereSphere(Ball, Ball, LVector3.left, LVector3.zero, out t));
        Assert.Equal(0, t);
    }

    [Fact]
    public void A_ball_lands_on_a_plane()
    {
        var floor = new Plane(LVector3.up, 0);
        var falling = new Sphere(new(0, 5, 0), 1);
        Assert.True(Utils.IntersectMovingSpherePlane(falling, new(0, -10, 0), floor, out LFloat t, out LVector3 q));
        // The centre falls from 5 to 1, the radius, at speed 10: 4 / 10 = 0.4. The point q lies on
        // the plane, not at the centre.
        Assert.Equal(((LFloat)0.4f, LVector3.zero), (t, q));
        Assert.False(Utils.IntersectMovingSpherePlane(falling, new(0, 10, 0), floor, out t, out q));
        Assert.Equal((0, falling.c), (t, q));

        // The second argument is the end position, not a velocity. Ending at 3 leaves the ball
        // clear of the floor, while ending at 1 just touches it and counts.
        bool Lands(int height) => Utils.TestMovingSpherePlane(new(0, 5, 0), new(0, height, 0), 1, floor);
        Assert.Equal([true, false, true], [Lands(-5), Lands(3), Lands(1)]);
    }

    [Fact]
    public void A_ball_hits_a_box_on_its_faces()
    {
        var box = new AABB(new(5, -1, -1), new(7, 1, 1));
        Assert.True(Utils.IntersectMovingSphereAABB(Ball, new(10, 0, 0), box, out LFloat t));
        // The face at x = 5 is met when the centre is at 4. At speed 3 the centre only gets to 3
        // within one unit of time, so the next case misses.
        Assert.Equal((LFloat)0.4f, t);
        Assert.False(Utils.IntersectMovingSphereAABB(Ball, new(3, 0, 0), box, out _));
        Assert.False(Utils.IntersectMovingSphereAABB(new(new(0, 1.5, 1.5), 1), new(10, 0, 0), box, out t));
        Assert.Equal(0, t);
    }

    [Fact]
    public void Boxes_meet_and_part()
    {
        var still = new AABB(LVector3.zero, LVector3.one);
        var coming = new AABB(new(3, 0, 0), new(4, 1, 1));
        Assert.True(
            Utils.IntersectMovingAABBAABB(
                still,
                coming,
                LVector3.zero,
                new(-4, 0, 0),
                out LFloat first,
                out LFloat last
            )
        );
        // The gap of 2 closes at speed 4 after 0.5; the far side, at x = 4, leaves the still box
        // at x = 0 after 1.
        Assert.Equal((LFloat.half, LFloat.one), (first, last));
        Assert.False(Utils.IntersectMovingAABBAABB(still, coming, LVector3.zero, new(4, 0, 0), out _, out _));

        // Overlap in x alone is not enough: the y ranges 0 to 1 and 5 to 6 never meet.
        var passing = new AABB(new(3, 5, 0), new(4, 6, 1));
        Assert.False(Utils.IntersectMovingAABBAABB(still, passing, LVector3.zero, new(-4, 0, 0), out _, out _));
    }

    [Fact]
    public void Points_and_segments_on_a_plane()
    {
        LVector2 a = LVector2.zero;
        LVector2 b = new(4, 0);
        LVector2 c = new(0, 4);
        Assert.True(Utils.TestPointTriangle2D(new(1, 1), a, b, c));
        // Either winding works. A point on an edge is outside for TestPointTriangle2D but inside
        // for PointInTriangle.
        Assert.True(Utils.TestPointTriangle2D(new(1, 1), a, c, b));
        Assert.False(Utils.TestPointTriangle2D(new(2, 0), a, b, c));
        Assert.True(Utils.PointInTriangle(new(2, 0, 0), new(4, 0, 0), new(0, 4, 0), LVector3.zero));
        Assert.False(Utils.PointInTriangle(new(3, 3, 0), new(4, 0, 0), new(0, 4, 0), LVector3.zero));

        // Recognisable starting values show that a failed call leaves both ref arguments
        // untouched. The segments lie on one line in x and y, which counts as no crossing, and
        // their differing z plays no part.
        LFloat t = 7;
        LVector3 p = LVector3.up;
        Assert.False(Utils.Test2DSegmentSegment(LVector3.zero, new(2, 2, 0), LVector3.one, new(3, 3, 0), ref t, ref p));
        Assert.Equal((7, LVector3.up), (t, p));
        Assert.True(Utils.Test2DSegmentSegment(LVector3.zero, new(2, 2, 0), new(0, 2, 0), new(2, 0, 0), ref t, ref p));
        Assert.Equal((LFloat.half, new LVector3(1, 1, 0)), (t, p));
    }
}
