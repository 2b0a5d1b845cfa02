/*
 * Opens each collision scene, lets it run for three seconds without a log entry, and then clicks
 * or points at it. Results are read from what a viewer would see, such as material colours and
 * heights, and for the tree from the object being drawn.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Collision2D;

/// <summary>The scenes that show the collision structures, used as a person would.</summary>
public class CollisionScenesTests : WorldTest
{
    private void Open(string scene)
    {
        World.Open(scene);
        World.Run(seconds: 3);
        Assert.Empty(Logged);
    }

    [Fact]
    public void Touching_shapes_take_another_colour_and_a_click_shows_another_tree()
    {
        Open("QuadTree");
        // A function, so that the colours are taken from the materials at the moment of the call.
        Color[] Colors() =>
            [
                .. World
                    .FindAll<ColliderProxyComponent>()
                    .Select(view => view.GetComponent<MeshRenderer>()!.SharedMaterials[0]!.Color),
            ];
        Color touching = World.FindFirst<ColliderProxyComponent>()!.collidedColor;
        Assert.InRange(Colors().Count(color => color == touching), 2, 60);

        var lines = World.FindFirst<QuadTreeLines>()!;
        // Kept from before the click, because the click makes the view show another tree.
        BoundsQuadTree first = lines.Tree!;
        World.Click(new Vector2(200f, 200f));
        Assert.NotEqual(first, lines.Tree);
    }

    [Fact]
    public void A_push_throws_the_lightest_crate_highest()
    {
        Open("FallingBody");
        float Height(string crate) => World.Find(crate)!.Transform.Position.y;
        Assert.Equal([0f, 0f, 0f], [Height("Light"), Height("Middle"), Height("Heavy")]);
        // The offset of 300 is meant for a screen 720 high and scales with the real one: at a
        // height of 1080 it becomes 450.
        World.Click(new Vector2(World.Screen.Width / 2f, World.Screen.Height / 2f - 300f * World.Screen.Height / 720f));
        // Twenty steps catch the crates in flight. Once they have landed, all would be at 0 again
        // and the order lost.
        for (int i = 0; i < 20; i++)
            World.Step();
        Assert.True(Height("Light") > Height("Middle") && Height("Middle") > Height("Heavy") && Height("Heavy") > 0f);
    }

    [Fact]
    public void The_shape_under_the_pointer_lights_up()
    {
        Open("RayPicker");
        var picker = World.FindFirst<RayPicker>()!;
        SceneObject body = World.FindAll<KvColliderProxy>().MinBy(body => body.Transform.Position.z)!.SceneObject;
        // Projects the body's position to the screen, so the pointer meets it wherever the camera
        // stands.
        Vector3 place = picker.camera!.WorldToScreen(body.Transform.Position);
        World.Input.MoveMouse(new(place.x, place.y));
        World.Step();
        var renderer = body.GetComponent<Renderer>()!;
        Assert.Equal(picker.highlight, renderer.SharedMaterials[0]);
        // Near the corner of the screen there is no shape, so the body must lose the highlight and
        // the text must say so.
        World.Input.MoveMouse(new(1f, 1f));
        World.Step();
        Assert.NotEqual(picker.highlight, renderer.SharedMaterials[0]);
        Assert.Equal("Nothing there", picker.answer!.Text);
    }
}
