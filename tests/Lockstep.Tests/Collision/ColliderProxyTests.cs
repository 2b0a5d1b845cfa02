/*
 * Checks how a body turns described shapes into placed and scaled ones, and how these follow its
 * transform afterwards. The constructor puts a transform and a body without shapes on one object.
 * Tests then describe a shape through Build, add finished ones with AddCollider, or read a whole
 * object from a template. Position, rotation and scale are set before Build where the first
 * placement is under test, and later changes reach the shapes through DoUpdate or UpdatePosition.
 * Numbers are fixed-point with 10000 raw units to one, so results can be compared exactly.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Math;

public class ColliderProxyTests : WorldTest
{
    private readonly KvTransform place;
    private readonly KvColliderProxy body;

    public ColliderProxyTests()
    {
        place = new SceneObject("Body").AddComponent<KvTransform>();
        body = place.SceneObject.AddComponent<KvColliderProxy>();
    }

    /// <summary>
    /// Returns the body's shape after DoInit has made it from the description. IsType wants exactly
    /// T, so a description that led to another class fails here. A description without a colType
    /// gives a Sphere.
    /// </summary>
    private T Build<T>(ColliderInfo info)
        where T : BaseShape
    {
        body.allColliderInfos.Add(info);
        body.DoInit();
        return Assert.IsType<T>(body.Collider);
    }

    [Fact]
    public void Is_authored_in_templates()
    {
        // The template names its components by class name, so their assembly has to be known
        // before Read.
        World.Types.Add(typeof(KvColliderProxy).Assembly);
        SceneObject wall = Template
            .Read(
                World,
                """
                { "position": [3, 0, 0], "components": { "KvTransform": {}, "KvColliderProxy": { "IsStatic": true, "allColliderInfos": [
                    { "colType": "OBB", "center": [0, 1, 0], "size": [4, 2, 0.5] }, { "colType": "Sphere", "radius": 1.5 } ] } } }
                """
            )
            .Copy();
        World.Step();

        // DoInit isn't called by this test: copying the template and one step have to be enough to
        // build the shapes.
        var proxy = wall.GetComponent<KvColliderProxy>()!;
        var box = Assert.IsType<OBB>(proxy.allCollider[0]);
        // The size is authored in full and kept as half extents: 4, 2, 0.5 becomes 2, 1, 0.25. The
        // centre is the object's (3, 0, 0) plus the local (0, 1, 0).
        Assert.Equal((new LVector3(3, 1, 0), new LVector3(2, 1, 0.25)), (box.c, box.e));
        Assert.Equal(LFloat.FromRaw(15000), Assert.IsType<Sphere>(proxy.allCollider[1]).r);
        Assert.False(proxy.KvTransform.IsInterpolate);
    }

    [Fact]
    public void Shapes_are_scaled_and_turned_into_place()
    {
        place.position = new(5, 0, 0);
        place.rotation = LQuaternion.Euler(0, 0, 90);
        place.globalScale = new(2, 2, 2);
        var ball = Build<Sphere>(new() { center = LVector3.up, radius = LFloat.half });
        // The expected centre is worked out with the transform's own rotation, so both sides are
        // rounded alike. The radius is 0.5 times the scale of 2.
        Assert.Equal((place.position + place.rotation * LVector3.up * place.globalScale, 1), (ball.c, ball.r));
        Assert.Equal((place.position, 1), (body.BoundSphere.c, body.BoundSphere.r));

        // The radius is set before scaling but read after it: 3 goes in, and 6 comes back from the
        // shape and the body alike.
        body.radius = 3;
        Assert.Equal((6, 6), (ball.r, body.radius));
        body.center = LVector3.zero;
        Assert.Equal(place.position, ball.c);
    }

    [Theory]
    [InlineData(3, 0.5f)]
    [InlineData(1, 0f)] // Nothing but its round ends.
    public void The_height_of_a_capsule_counts_its_ends(int height, float half)
    {
        // The ends take a radius each from the height, and half of the rest is hLen: 3 / 2 - 1 =
        // 0.5. For a height of 1 that would be -0.5, which is held at 0, while Height still gives
        // the authored 1.
        var capsule = Build<Capsule>(
            new()
            {
                colType = EColType.Capsule,
                height = height,
                radius = 1,
            }
        );
        Assert.Equal(((LFloat)half, height), (capsule.hLen, body.Height));
    }

    [Fact]
    public void Boxes_reach_up_from_their_middle()
    {
        var box = Build<AABB>(
            new()
            {
                colType = EColType.AABB,
                center = new(0, 3, 0),
                size = new(4, 2, 6),
            }
        );
        // Half of the size goes to either side of the centre, in y too: 3 - 1 = 2 and 3 + 1 = 4.
        // The body's Height of 4 agrees with the box's top, and its radius of 2 with half the
        // width.
        Assert.Equal((new LVector3(-2, 2, -3), new LVector3(2, 4, 3)), (box.min, box.max));
        Assert.Equal((4, 2), (body.Height, body.radius));
    }

    [Theory]
    [InlineData(1, 1, 3, 2.5f, 1.5f)]
    [InlineData(5, 1, 3, 5f, 0f)]
    [InlineData(1, 5, 3, 5f, 3f)]
    [InlineData(1, 1, 1, 1.5f, 0.5f)]
    public void One_sphere_goes_around_all_shapes(int first, int second, int apart, float radius, float middle)
    {
        body.AddCollider(new Sphere(LVector3.zero, first), default);
        body.AddCollider(new Sphere(new(apart, 0, 0), second), default);
        // Spheres that don't contain each other are spanned from end to end: radius 1 at 0 and at
        // 3 reach from -1 to 4, hence radius 2.5 around 1.5. If one contains the other, as 5
        // around 0 does with 1 around 3, the larger is the result unchanged.
        BoundSphere all = body.GetBoundSphere();
        Assert.Equal((new LVector3(middle, 0, 0), (LFloat)radius), (all.c, all.r));
    }

    [Fact]
    public void Shapes_are_placed_even_where_they_seem_to_be()
    {
        place.position = LVector3.up;
        // The local centre equals the body's position here. If placing were skipped because the
        // two match, the shape would stay at (0, 1, 0).
        Assert.Equal(new LVector3(0, 2, 0), Build<Sphere>(new() { center = LVector3.up, radius = 1 }).c);
    }

    [Fact]
    public void Only_a_new_position_counts_as_a_move()
    {
        var ball = Build<Sphere>(new() { center = LVector3.forward, radius = 1 });
        // Clears the flag first, so that it tells what this one DoUpdate found.
        bool Moves()
        {
            body.IsMoved = false;
            body.DoUpdate(0);
            return body.IsMoved;
        }
        // Turning alone leaves the shape where it was. The new rotation takes effect with the next
        // change of position, as the second half shows.
        place.rotation = LQuaternion.Euler(0, 90, 0);
        Assert.False(Moves());
        Assert.Equal(LVector3.forward, ball.c);
        place.position = new(1, 0, 0);
        Assert.True(Moves());
        Assert.Equal(place.position + place.rotation * LVector3.forward, ball.c);

        place.position = new(2, 0, 0);
        // With refreshPrePos the new position is also remembered as the last one seen, so the next
        // DoUpdate finds no difference.
        body.UpdatePosition(place.position, refreshPrePos: true);
        Assert.False(Moves());

        // A disabled body isn't updated, so its bounding sphere stays at x = 2, and it doesn't
        // even overlap itself.
        body.Enabled = false;
        place.position = new(3, 0, 0);
        Moves();
        Assert.Equal(new LVector3(2, 0, 0), body.BoundSphere.c);
        Assert.False(KvColliderProxy.TestShapeWithShapeEx(body, body));
    }

    [Fact]
    public void Without_a_shape_there_is_no_first_one()
    {
        // Reading the missing shape gives null and logs one entry with the object's name, whereas
        // setting a radius throws and leaves the descriptions empty.
        Assert.Null(body.Collider);
        Assert.Equal("Collider is empty name: Body", Assert.Single(Logged).Text);
        Assert.Throws<ArgumentOutOfRangeException>(() => body.radius = 1);
        Assert.Empty(body.allColliderInfos);
    }

    [Fact]
    public void A_pooled_body_has_its_own_size_in_each_life()
    {
        World.Types.Add(typeof(KvColliderProxy).Assembly);
        var pool = new SceneObject("BoxesPool").AddComponent<SpawnPool>();
        SceneObject template = Template.Read(
            World,
            """{ "components": { "KvTransform": {}, "KvColliderProxy": { "allColliderInfos": [ { "radius": 1 } ] } } }"""
        );
        SceneObject Spawn() => pool.Spawn(template, Vector3.Zero, Quaternion.Identity)!;

        SceneObject item = Spawn();
        var proxy = item.GetComponent<KvColliderProxy>()!;
        proxy.DoInit();
        proxy.radius = 5;
        pool.Despawn(item);
        // The pool must hand out the very object whose radius was changed, or the check below
        // would pass on a fresh one. A second DoInit then has to bring back the template's radius
        // of 1 in both the shape and the bounding sphere.
        Assert.Same(item, Spawn());
        proxy.DoInit();
        Assert.Equal((1, 1), (proxy.BoundSphere.r, ((Sphere)proxy.Collider!).r));
    }
}
