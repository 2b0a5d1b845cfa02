/*
 * Pins the overlap tests in Utils for spheres, capsules, boxes and planes, mostly with pairs of
 * positions on either side of first contact. Raw values step by 0.0001, so 20000 is 2 and 20001 is
 * the next number above it. The box from 0 to 2 is available both as an AABB and as an OBB, which
 * lets the two code paths be held to the same expected results. Several tests also fix the contact
 * point, distance and normal, including what they hold when nothing touches.
 */
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>Where shapes begin to touch, to the last digit.</summary>
public class OverlapTests
{
    private static LVector3 Raw(long x, long y, long z) => LVector3.FromRaw(x, y, z);

    private static OBB Turnable(LVector3 c) =>
        new()
        {
            c = c,
            e = LVector3.one,
            u = LAxis3D.identity,
        };

    private static AABB Cube => new(LVector3.zero, new(2, 2, 2));

    /// <summary>
    /// The same box in its turnable form, with its centre at (1, 1, 1).
    /// </summary>
    private static OBB TurnableCube => Cube.ToOBB(new());

    [Theory]
    [InlineData(20000, true)]
    [InlineData(20001, false)]
    public void Balls_and_capsules(long apart, bool touch)
    {
        var ball = new Sphere(LVector3.zero, 1);
        var standing = new Capsule(LVector3.zero, LVector3.up, 1);
        Assert.Equal(touch, Utils.TestSphereSphere(ball, new(Raw(apart, 0, 0), 1)));
        Assert.Equal(touch, Utils.TestSphereCapsule(new(Raw(apart, 0, 0), 1), standing));
        Assert.Equal(touch, Utils.TestCapsuleCapsule(standing, new(Raw(apart, 0, 0), LVector3.up, 1), out LFloat sq));
        // The out value is the squared distance between the axes. Integer division drops the rest:
        // 20001 * 20001 / 10000 gives 40004.
        Assert.Equal(apart * apart / 10000, sq._val);
    }

    [Fact]
    public void Boxes_that_can_turn_touch_a_little_earlier()
    {
        // Boxes that share just a corner point touch.
        Assert.True(Utils.TestAABBAABB(new(LVector3.zero, LVector3.one), new(LVector3.one, new(2, 2, 2))));
        Assert.False(Utils.TestAABBAABB(new(LVector3.zero, LVector3.one), new(Raw(10001, 0, 0), new(2, 2, 2))));
        // The half sizes add up to 20000 raw, yet contact is expected up to 20003. A change to the
        // tolerance in the turnable box test shows up here.
        Assert.True(Utils.TestOBBOBB(Turnable(LVector3.zero), Turnable(Raw(20003, 0, 0))));
        Assert.False(Utils.TestOBBOBB(Turnable(LVector3.zero), Turnable(Raw(20004, 0, 0))));
    }

    [Fact]
    public void Only_a_line_across_two_edges_parts_these_boxes()
    {
        // Two slim beams stand on their edges, one along x and one turned about y, both leaning, and pass each other.
        static OBB Beam(LVector3 c, LQuaternion turn) =>
            new()
            {
                c = c,
                e = new(5, 0.5, 0.5),
                u = new(turn * LVector3.right, turn * LVector3.up, turn * LVector3.forward),
            };
        OBB low = Beam(LVector3.zero, LQuaternion.Euler(45, 0, 0));
        LQuaternion across = LQuaternion.Euler(0, 90, 0) * LQuaternion.Euler(45, 0, 0);
        // A beam standing on its edge reaches 0.5 * 1.4142 = 0.7071 from its centre, so two of
        // them touch at a height of about 1.414. The heights 1.4 and 1.43 lie on either side, and
        // the only axis that separates the beams is y, the cross product of their long directions.
        Assert.True(Utils.TestOBBOBB(low, Beam(new(0, 1.4, 0), across)));
        Assert.False(Utils.TestOBBOBB(low, Beam(new(0, 1.43, 0), across)));
        // Swapping the boxes must not change the answer.
        Assert.False(Utils.TestOBBOBB(Beam(new(0, 1.43, 0), across), low));
    }

    [Theory]
    [InlineData(15000, true)]
    [InlineData(25000, false)]
    public void Balls_and_boxes(long apart, bool touch)
    {
        // The ball's centre is 1.5 or 2.5 away from the face at x = 2, with a radius of 2.
        var ball = new Sphere(Raw(20000 + apart, 10000, 10000), 2);
        Assert.Equal(touch, Utils.TestSphereAABB(ball, Cube));
        Assert.Equal(touch, Utils.TestSphereAABB(ball, Cube, out LVector3 near));
        Assert.Equal(touch, Utils.TestSphereOBB(ball, TurnableCube, out LVector3 nearTurnable));
        // The nearest point is filled in even when the ball does not touch.
        Assert.Equal((new LVector3(2, 1, 1), near), (near, nearTurnable));
    }

    [Fact]
    public void A_capsule_beside_a_box()
    {
        // The second argument leads from the centre to one end, here down from y = 1 to 0.5, and
        // the other end is at 1.5. The reported point lies level with the lower end.
        static Capsule Standing(long x) => new(Raw(x, 10000, 10000), Raw(0, -5000, 0), 1);
        Assert.True(Utils.TestAABBCapsule(Cube, Standing(30000), out LVector3 point, out LFloat dist));
        Assert.Equal((new LVector3(2, 0.5, 1), 1), (point, dist));
        Assert.True(Utils.TestAABBCapsuleEx(Cube, Standing(30000), out _, out dist, out LVector3 normal));
        // The normal points from the capsule towards the box.
        Assert.Equal((1, LVector3.left), (dist, normal));
        Assert.True(Utils.TestOBBCapsuleEx(TurnableCube, Standing(30000), out point, out _, out normal));
        Assert.Equal((new LVector3(2, 0.5, 1), LVector3.left), (point, normal));

        Assert.False(Utils.TestAABBCapsuleEx(Cube, Standing(30001), out point, out dist, out normal));
        // On a miss the Ex variant clears all of its results.
        Assert.Equal((LVector3.zero, 0, LVector3.zero), (point, dist, normal));
        Assert.False(Utils.TestOBBCapsule(TurnableCube, Standing(30001)));
    }

    [Theory]
    [InlineData(0, true, 0.25)] // Right through.
    [InlineData(-4, false, 1.25)] // Points at the box but ends before it.
    public void A_capsule_with_its_side_towards_a_box(int x, bool touch, float place)
    {
        // Its ends are too far away to touch.
        var lying = new Capsule(new(x + 1, 1, 1), new(-2, 0, 0), LFloat.half);
        Assert.Equal(
            touch,
            Utils.TestAABBCapsuleEx(Cube, lying, out LVector3 point, out LFloat dist, out LVector3 normal)
        );
        // Here the value is no length but the place along the axis where its line enters the box
        // at x = 0, as a fraction of the axis: (0 + 1) / 4 = 0.25, and (0 + 5) / 4 = 1.25. Above 1
        // the axis ends before the box, hence no touch.
        Assert.Equal((LFloat)place, dist);
        Assert.Equal(new LVector3(0, 1, 1), point);
        Assert.Equal(new LVector3(0, 1, 1), normal);
        Assert.Equal(touch, Utils.TestOBBCapsuleEx(TurnableCube, lying, out _, out dist, out _));
        Assert.Equal((LFloat)place, dist);
    }

    [Fact]
    public void Planes_are_crossed_not_filled()
    {
        // The order of the points decides which way the normal faces; forward before right gives
        // up.
        var floor = new Plane(LVector3.zero, LVector3.forward, LVector3.right);
        Assert.Equal((LVector3.up, 0), (floor.n, floor.d));
        Assert.True(Utils.TestSpherePlane(new(LVector3.up, 1), floor));
        // The ball lies wholly below the floor. A plane is a surface here, not a half-space, so
        // this is no contact.
        Assert.False(Utils.TestSpherePlane(new(new(0, -2, 0), 1), floor));
        Assert.True(Utils.TestAABBPlane(Cube, floor));
        Assert.False(Utils.TestAABBPlane(Cube, new(LVector3.up, 3)));
        Assert.True(Utils.TestOBBPlane(TurnableCube, floor));
        Assert.False(Utils.TestOBBPlane(TurnableCube, new(LVector3.up, 3)));
    }
}
