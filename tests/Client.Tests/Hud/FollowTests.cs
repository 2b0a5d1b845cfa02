/*
 * Checks that a widget keeps to its target in the scene and hides when the target is out of view.
 * Follow pairs a widget with a target for the visibility cases, while the path test builds a tower
 * whose top disappears and returns. Positions and visibility are read after a world step, which is
 * when the followers update.
 */
using Engine;

/// <summary>Widgets at points of the scene.</summary>
public class FollowTests : HudTest
{
    private UIFollowTarget Follow(Vector3 place)
    {
        var head = new SceneObject("Head");
        head.Transform.Position = place;
        SceneObject widget = World.Ui.AddChild(World.Ui.HudRoot!, "Widget");
        World.Ui.AddChild(widget, "Part");
        UIFollowTarget follower = widget.AddComponent<UIFollowTarget>();
        follower.target = head.Transform;
        return follower;
    }

    [Theory]
    [InlineData(0f, 10f, true)]
    [InlineData(1f, 10f, false)] // The very edge counts as outside.
    [InlineData(0.99f, 10f, true)]
    [InlineData(0f, -10f, false)]
    public void What_isn_t_on_the_screen_has_no_widget(float shareToTheRight, float distance, bool isShown)
    {
        // Half the width of the view 10 units ahead of the camera, so a share of 1 lies exactly on
        // the right edge. The camera stands at z = -10, hence distance - 10 below: 10 gives z = 0,
        // and -10 gives z = -20 behind the camera.
        float halfWidth = MathF.Tan(Eye.FieldOfView * Mathf.Deg2Rad / 2f) * Eye.Aspect * 10f;
        UIFollowTarget follower = Follow(new(halfWidth * shareToTheRight, 0f, distance - 10f));
        World.Step();
        Assert.Equal(isShown, follower.isVisible);
        Assert.Equal(isShown, follower.Transform.Find("Part")!.SceneObject.ActiveSelf);
        Vector3 place = follower.Transform.LocalPosition;
        // The widget sits on whole units with no depth, also when it is hidden.
        Assert.Equal((MathF.Round(place.x), MathF.Round(place.y), 0f), (place.x, place.y, place.z));
    }

    [Fact]
    public void Who_comes_back_to_a_path_is_followed_again()
    {
        var tower = new SceneObject("Tower");
        SceneObject first = AddTop();
        SceneObject widget = World.Ui.AddChild(World.Ui.HudRoot!, "Widget");
        UIFollowTargetEx follower = widget.AddComponent<UIFollowTargetEx>();
        follower.targetPath = "Tower/Top";
        World.Step();
        // The top stands at the origin, so the height of 4 comes from the follower.
        Assert.Equal(new(0f, 4f, 0f), follower.target!.Position);
        first.Destroy();
        World.Step();
        World.Step();
        Assert.Contains("Target path invalid:Tower/Top", Messages);
        SceneObject top = AddTop();
        World.Step();
        Assert.Equal(new(0f, 4f, 0f), follower.target!.Position);
        widget.Destroy();
        World.Step();
        // The pivot below the top goes away with the widget, though the top itself stays.
        Assert.Null(top.Transform.Find("UIPivot"));

        SceneObject AddTop()
        {
            var top = new SceneObject("Top");
            top.Transform.SetParent(tower.Transform);
            return top;
        }
    }
}
