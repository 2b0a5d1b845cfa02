/*
 * Pins down the 3D collision shapes: how they are measured, how they follow a turn or move of
 * their owner, and which pairs are found to touch. Pairs supplies shapes of several kinds to a
 * theory that asks BaseShape.TestShapeWithShape in both orders, while the last test reads the
 * exception texts of pairs that have no test. Numbers are fixed-point with 10000 raw units to one,
 * so results are compared exactly.
 */
using Lockstep.Collision;
using Lockstep.Math;

public class ShapeTests
{
    private static AABB Box(LVector3 size) => new(LVector3.zero, size);

    [Fact]
    public void Boxes_know_their_surface_and_longest_side()
    {
        // The sides give 2 * (2*4 + 4*6 + 2*6) = 88. MaximumExtent returns the index of the
        // longest axis, not its length, so 2 stands for z.
        Assert.Equal((88, 2), (Box(new(2, 4, 6)).SurfaceArea(), Box(new(2, 4, 6)).MaximumExtent()));
        // On a tie the later axis wins: (4, 4, 1) gives 1 and (3, 3, 3) gives 2.
        Assert.Equal(
            [1, 2, 0],
            [Box(new(4, 4, 1)).MaximumExtent(), Box(new(3, 3, 3)).MaximumExtent(), Box(new(2, 1, 1)).MaximumExtent()]
        );
    }

    [Fact]
    public void A_box_of_odd_size_loses_a_little_at_its_first_move()
    {
        // Half of the raw width 3 is cut to 1. After the move the box reaches 1 to each side of
        // its centre and is only 2 wide.
        var box = new AABB(LVector3.zero, LVector3.FromRaw(3, 0, 0));
        box.UpdatePosition(LVector3.one);
        Assert.Equal(LVector3.FromRaw(9999, 10000, 10000), box.min);
        Assert.Equal(LVector3.FromRaw(10001, 10000, 10000), box.max);
    }

    [Fact]
    public void Boxes_turn_into_each_other_without_their_axes()
    {
        OBB turned = new AABB(-LVector3.one, LVector3.one).ToOBB(new());
        // FromOBB takes over the centre and half sizes but not the axes, so this turn leaves no
        // trace in the box below.
        turned.UpdateRotation(new(LFloat.half, 0, LFloat.half), LVector3.up);
        AABB box = AABB.FromOBB(turned);
        Assert.Equal((-LVector3.one, LVector3.one), (box.min, box.max));

        // UpdateAABB, in contrast, encloses the turned box.
        box.UpdateAABB(new(LVector3.back, LVector3.up, new(1, 0, 1)), new(5, 0, 0));
        // The half sizes were 1, so each new one is the sum of the absolute matrix entries for its
        // axis: 0 + 0 + 1 = 1 along x, but 1 + 0 + 1 = 2 along z.
        Assert.Equal((new LVector3(4, -1, -2), new LVector3(6, 1, 2)), (box.min, box.max));
    }

    [Fact]
    public void A_capsule_follows_the_up_direction_of_its_owner()
    {
        // The second argument is half the axis. Its length 2 becomes hLen, and the ends lie that
        // far above and below the centre, at y = 3 and y = -1.
        var capsule = new Capsule(LVector3.one, new(0, 2, 0), 1);
        Assert.Equal((2, new LVector3(1, 3, 1), new LVector3(1, -1, 1)), (capsule.hLen, capsule.a, capsule.b));
        capsule.UpdateRotation(LVector3.forward, LVector3.right);
        Assert.Equal(new LVector3(2, 0, 0), capsule.hDir);
        // Setting the length stretches hDir without turning it. The bounding sphere must then
        // reach 5 + 1 = 6, the half length plus the radius.
        capsule.hLen = 5;
        Assert.Equal(new LVector3(5, 0, 0), capsule.hDir);
        Assert.Equal(6, capsule.GetBoundSphere().r);
    }

    public static TheoryData<BaseShape, BaseShape, bool> Pairs()
    {
        var ball = new Sphere(LVector3.zero, 1);
        var box = new AABB(new(0.5, -1, -1), new(3, 1, 1));
        // The near side lies at x = 1, exactly where the ball ends, so bare contact counts as
        // touching.
        var turnedBox = new OBB
        {
            c = new(2, 0, 0),
            e = new(1, 1, 1),
            u = new(LVector3.back, LVector3.up, LVector3.right),
        };
        var capsule = new Capsule(new(0, 2, 0), new(0, 1, 0), 1);
        var farBall = new Sphere(new(0, 0, 9), 1);
        var floor = new Plane(LVector3.up, -1);
        var ray = new Ray(new(-5, 0, 0), LVector3.right);
        return new()
        {
            { ball, ball, true },
            { ball, farBall, false },
            { ball, box, true },
            { farBall, box, false },
            { ball, turnedBox, true },
            { farBall, turnedBox, false },
            { ball, capsule, true },
            { farBall, capsule, false },
            { ball, floor, true },
            { ball, ray, true },
            { farBall, ray, false },
            { box, box, true },
            { box, turnedBox, true },
            { box, capsule, true },
            { box, floor, true },
            { box, ray, true },
            { turnedBox, turnedBox, true },
            { turnedBox, capsule, true },
            { turnedBox, floor, true },
            { turnedBox, ray, true },
            { capsule, capsule, true },
            { capsule, floor, false }, // These kinds are never tested with each other.
            { capsule, ray, false },
            { floor, ray, false },
            { floor, new Ray(LVector3.zero, new(0, -2, 0)), true },
        };
    }

    [Theory]
    [MemberData(nameof(Pairs))]
    public void Any_two_bodies_can_be_tested_from_either_side(BaseShape a, BaseShape b, bool touch)
    {
        Assert.Equal(touch, BaseShape.TestShapeWithShape(a, b));
        Assert.Equal(touch, BaseShape.TestShapeWithShape(b, a));
        Assert.False(BaseShape.TestShapeWithShape(a, null));
    }

    [Fact]
    public void A_pair_without_a_test_says_so()
    {
        // The second shape is the one asked, and the first picks the method: a cylinder and a ball
        // end in the ball's TestWithCylinder. A triangle as the first shape fails earlier, in its
        // own TestWithShape.
        static string Message(BaseShape a, BaseShape b) =>
            Assert.Throws<NotImplementedException>(() => BaseShape.TestShapeWithShape(a, b)).Message;

        var ball = new Sphere(LVector3.zero, 1);
        Assert.Equal("Lockstep.Collision.Sphere not implement this TestWithCylinder", Message(new Cylinder(), ball));
        Assert.Equal("Lockstep.Collision.Cylinder not implement this TestWithSphere", Message(ball, new Cylinder()));
        Assert.Equal("Lockstep.Collision.AABB not implement this TestWithMesh", Message(new ColMesh(), new AABB()));
        Assert.Equal("Lockstep.Collision.Plane not implement this TestWithPlane", Message(new Plane(), new Plane()));
        Assert.Equal("Lockstep.Collision.Ray not implement this TestWithRay", Message(new Ray(), new Ray()));
        Assert.Equal("Lockstep.Collision.Triangle not implement this TestWithShape", Message(new Triangle(), ball));
    }
}
