/*
 * Steps a world with the TestQuadTree component in it, then checks the colliders it made against
 * the objects that display them. A second test drives ColliderProxyComponent by hand with trigger
 * events and reads the colour from the materials after the next step.
 */
using Engine;
using Lockstep.Collision2D;

public class TestQuadTreeTests : WorldTest
{
    [Fact]
    public void A_hundred_shapes_of_27_kinds_stand_and_wander()
    {
        // The id counter is static, so without this reset colliders made by earlier tests would
        // shift the ids and the lookup of 0 to 99 would miss some.
        ColliderProxy.autoIncId = 0;
        var test = new SceneObject("Shapes").AddComponent<TestQuadTree>();
        World.Step();
        Assert.Equal(27, test.prefabs.Count);
        ColliderProxy[] colliders = [.. Enumerable.Range(0, 100).Select(id => test.collisionSystem.GetCollider(id)!)];
        // The counts are sorted because the order in which the layers are first met doesn't matter
        // here.
        Assert.Equal(
            [80, 10, 10],
            colliders.CountBy(collider => collider.LayerType).Select(kind => kind.Value).OrderDescending()
        );
        Assert.All(colliders, collider => Assert.Equal(collider.LayerType == 0, collider.IsStatic));

        // The colliders follow the position and rotation of their displayed objects.
        var before = colliders.ToDictionary(collider => collider, collider => collider.pos);
        for (int i = 0; i < 60; i++)
            World.Step();
        foreach (ColliderProxy collider in colliders)
        {
            var view = (ColliderProxyComponent)collider.EntityObject!;
            // One comparison covers both kinds: after 60 steps a static collider must be exactly
            // where it was, and a moving one must not.
            Assert.Equal(collider.IsStatic, collider.pos == before[collider]);
            Assert.Equal(view.Transform.Position.x, collider.pos.x.ToFloat(), 0.001f);
            if (collider is { IsStatic: false, collider: COBB box })
                Assert.NotEqual(0, box.deg);
        }
    }

    [Fact]
    public void A_figure_keeps_its_other_materials_and_whoever_was_left_its_colour()
    {
        var figure = new SceneObject("Figure");
        figure.AddComponent<MeshRenderer>();
        // The renderer to be coloured sits on a child, so the view has to look beyond its own
        // object.
        var skin = new SceneObject("Skin").AddComponent<SkinnedMeshRenderer>();
        skin.Transform.SetParent(figure.Transform);
        Material belt = new(World.Ui.WidgetShader);
        skin.SharedMaterials = [new(World.Ui.WidgetShader), belt];
        var view = figure.AddComponent<ColliderProxyComponent>();
        var wall = new SceneObject("Wall").AddComponent<ColliderProxyComponent>();
        var left = new ColliderProxy { IsStatic = true, EntityObject = wall };
        World.Step();
        view.OnTriggerEvent(new(), ECollisionEvent.Enter);
        // This Exit hands over the wall's proxy, and the flag that Enter set on view must survive
        // it.
        view.OnTriggerEvent(left, ECollisionEvent.Exit);
        Assert.Equal((true, false), (view.hasCollided, wall.hasCollided));
        World.Step();
        // The first slot shows the collision colour, while the second must still hold the belt
        // material itself.
        Assert.Equal((view.collidedColor, belt), (skin.SharedMaterials[0]!.Color, skin.SharedMaterials[1]));
    }
}
