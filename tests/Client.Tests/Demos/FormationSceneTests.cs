/*
 * Checks how units are placed in a formation, first on bare objects and then by mouse in the scene
 * "Formation". The first test sends six units off and reads the places of the target objects,
 * which it finds by name. The second drags a rectangle with the left button, taps the right one
 * and counts the banners that appear. Point turns places on the ground into mouse positions.
 */
using Engine;

/// <summary>The scene "Formation", and how groups line up.</summary>
public class FormationSceneTests : WorldTest
{
    private const string Target = AIFormationMoving.TargetName;

    private string Places() =>
        string.Join(
            ' ',
            World
                .FindAll<Transform>()
                .Where(static item => item.SceneObject.Name == Target)
                .Select(static item => $"{item.Position.x},{item.Position.z}")
        );

    /// <summary>
    /// Lines of three with a spacing of 2, centred on the destination: the places along a line are
    /// -2, 0 and 2, and the two lines lie at -1 and 1. Rows run along z, columns along x.
    /// </summary>
    [Theory]
    [InlineData(AIFormationMoving.FormationType.Rows, "-1,2 -1,0 -1,-2 1,2 1,0 1,-2")]
    [InlineData(AIFormationMoving.FormationType.Columns, "-2,1 0,1 2,1 -2,-1 0,-1 2,-1")]
    public void Six_units_stand_in_lines_of_three(AIFormationMoving.FormationType type, string places)
    {
        var formation = new SceneObject("Commander").AddComponent<AIFormationMoving>();
        (formation.formationType, formation.count, formation.unitSpacing) = (type, 3, 2f);
        formation.SetAIs([.. Enumerable.Range(0, 6).Select(_ => new SceneObject("Unit").AddComponent<Vantrels>())]);
        formation.SendAIsTo(Vector3.Zero, "");
        Assert.Equal(places, Places());
    }

    [Fact]
    public void A_rectangle_selects_and_the_right_button_lines_up()
    {
        World.Open("Formation");
        World.Step();
        Camera camera = World.FindFirst<Camera>()!;
        var sender = World.FindFirst<FormationMouseSender>()!;
        Point(camera, new(-5.5f, 0f, 2f));
        World.Input.Press(Key.Mouse0);
        World.Step();
        Point(camera, new(0.5f, 0f, -2f));
        // The button is still held, so the frame is measured in the middle of the drag.
        World.Step();
        Assert.True(World.FindFirst<DragFrame>()!.frame!.Width > 300);
        World.Input.Release(Key.Mouse0);
        World.Step();
        Assert.Equal(6, sender.Selected.Count);
        Assert.All(
            sender.Selected,
            static unit => Assert.True(unit.Transform.Find("SelectionCylinder")!.SceneObject.ActiveSelf)
        );

        Point(camera, new(0f, 0f, -3f));
        World.Tap(Key.Mouse1);
        World.Step();
        Assert.Equal(
            6,
            World.FindAll<Transform>().Count(static item => item.SceneObject.Name.StartsWith("BannerBlue"))
        );
    }

    private void Point(Camera camera, Vector3 place)
    {
        Vector3 pixel = camera.WorldToScreen(place);
        World.Input.MoveMouse(new(pixel.x, pixel.y));
    }
}
