/*
 * Casts rays at boxes and capsules and checks distances, normals, order and filters. Most rays
 * start at z = -10 and look along z, so a hit on a face at z has the distance z + 10.
 * World.Physics searches the whole world, while Raycast on a collider asks that one alone.
 * Colliders can be hit as soon as they are made or moved, without a step in between.
 */
using Engine;

public class RaycastTests : PhysicsTest
{
    private static readonly Ray Ahead = new(new(0f, 0f, -10f), Vector3.Forward);

    [Fact]
    public void The_nearest_hit_counts_within_length_and_layers()
    {
        Box("far", new(0f, 0f, 5f), Vector3.One);
        SceneObject near = Box("near", Vector3.Zero, new(2f, 2f, 2f)).SceneObject;
        near.Layer = 8;

        // The box's half size is 1, so its face is at z = -1 and 9 away; a length of 8.9 therefore
        // finds nothing.
        RayHit hit = World.Physics.Raycast(Ahead)!.Value;
        Assert.Equal(near, hit.SceneObject);
        AssertNear(new(0f, 0f, -1f), hit.Point);
        AssertNear(Vector3.Back, hit.Normal);
        Assert.Equal(9f, hit.Distance, 0.001f);

        Assert.Null(World.Physics.Raycast(Ahead, length: 8.9f));
        Assert.Equal("far", World.Physics.Raycast(Ahead, layers: 1 << 0)?.SceneObject.Name);
        // No step follows: a destroyed object must be out of the way of rays at once.
        near.Destroy();
        Assert.Equal("far", World.Physics.Raycast(Ahead)?.SceneObject.Name);
    }

    [Fact]
    public void All_hits_come_in_the_order_of_distance()
    {
        // Made out of order, so that the order of creation can't pass for that of distance. With a
        // length of 12 the box at 4 is left out, as its face is 13.5 away.
        foreach (float z in new[] { 4f, -4f, 0f })
            Box($"at {z}", new(0f, 0f, z), Vector3.One);
        var hits = new List<RayHit>();
        World.Physics.RaycastAll(Ahead, hits, length: 12f);
        Assert.Equal(["at -4", "at 0"], hits.Select(hit => hit.SceneObject.Name));
    }

    [Fact]
    public void A_ray_asks_one_collider_and_ignores_what_it_begins_in()
    {
        Box("wall", new(0f, 0f, -5f), Vector3.One);
        BoxCollider turned = Box("turned", Vector3.Zero, new(2f, 2f, 2f));
        turned.Transform.Rotation = Quaternion.AngleAxis(45f, Vector3.Up);
        // Turned by 45 degrees, the box points an edge at the ray, the root of 2 before its
        // centre. The wall in front of it doesn't count here.
        Assert.Equal(10f - MathF.Sqrt(2f), turned.Raycast(Ahead)!.Value.Distance, 0.001f);
        Assert.Null(turned.Raycast(new(Vector3.Zero, Vector3.Forward)));
        Assert.Null(turned.Raycast(new(new(0f, 0f, 10f), Vector3.Forward)));
    }

    [Theory]
    [InlineData(0f, 9.5f, 0f)] // Its straight side.
    [InlineData(0.5f, 9.5f, 0f)]
    [InlineData(0.9f, 9.7f, 0.8f)] // Its round cap: 0.4 above the cap's centre leaves 0.3 to the side.
    public void A_capsule_is_hit_on_its_side_and_its_caps(float height, float distance, float normalUp)
    {
        // Radius 0.5 and height 2 put the upper cap's centre at 0.5. At 0.9 the normal's upward
        // part is 0.4 / 0.5 = 0.8.
        Add<CapsuleCollider>("post", Vector3.Zero);
        RayHit hit = World.Physics.Raycast(new(new(0f, height, -10f), Vector3.Forward))!.Value;
        Assert.Equal(distance, hit.Distance, 0.001f);
        Assert.Equal(normalUp, hit.Normal.y, 0.001f);
    }

    [Fact]
    public void Masks_are_made_of_layer_names()
    {
        Layers.Define(31, "Ghosts");
        Assert.Equal(31, Layers.Find("Ghosts"));
        Assert.Equal(-1, Layers.Find("Nobody's"));
        // An unknown name is accepted here without an error, though Find gives -1 for it.
        LayerMask mask = LayerMask.Of("Ghosts", "Nobody's", "Default");
        Assert.True(mask.Contains(31) && mask.Contains(Layers.Default) && !mask.Contains(1));
    }
}
