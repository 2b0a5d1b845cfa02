/*
 * Tests poses in a tree of transforms, the rotations, matrices and camera projections behind them,
 * and the searches for objects by name and path. Expected values are worked out by hand, or a
 * value is sent through a conversion and back. Results that gather rounding errors are compared by
 * their distance from the expected value.
 */
using Engine;

public class TransformTests : WorldTest
{
    [Fact]
    public void A_new_parent_keeps_the_world_pose_and_gets_a_last_child()
    {
        var parent = new SceneObject("parent").Transform;
        // The parent is moved, turned and scaled, so the child must get local values that cancel
        // all three. Its local scale, for example, becomes 0.5.
        parent.SetPose(new(3f, 0f, 1f), Quaternion.Euler(0f, 90f, 0f));
        parent.LocalScale = new(2f, 2f, 2f);
        new SceneObject("elder").Transform.SetParent(parent);
        var child = new SceneObject("child").Transform;
        child.SetPose(new(1f, 2f, 3f), Quaternion.Euler(10f, 20f, 30f));

        child.SetParent(parent);
        Assert.True(child.Position == new Vector3(1f, 2f, 3f));
        Assert.True(child.Rotation == Quaternion.Euler(10f, 20f, 30f));
        Assert.True(child.LossyScale == Vector3.One);
        // The elder child has index 0.
        Assert.Equal(1, child.SiblingIndex);

        parent.Position += Vector3.Up;
        Assert.True(child.Position == new Vector3(1f, 3f, 3f));
        child.SetParent(null);
        Assert.True(child.LocalPosition == new Vector3(1f, 3f, 3f));
        // Child 0 is the parent's own child, so the move would close a circle.
        Assert.Throws<InvalidOperationException>(() => parent.SetParent(parent.GetChild(0)));
    }

    [Fact]
    public void Objects_read_without_a_place_of_their_own_follow_those_above()
    {
        SceneObject template = Template.Read(
            World,
            """{ "position": [1, 0, 0], "children": [{ "name": "A", "children": [{ "name": "B", "position": [0, 2, 0] }] }] }"""
        );
        Transform top = template.Copy().Transform;
        top.LocalScale = Vector3.One * 3f;
        // A has no position and so lies at its parent's origin. B's offset of 2 is scaled by 3,
        // which gives 1 + 0 across and 0 + 6 up.
        Assert.True(top.Find("A/B")!.Position == new Vector3(1f, 6f, 0f));
    }

    [Fact]
    public void Every_move_above_raises_the_change_flag()
    {
        var parent = new SceneObject("parent").Transform;
        var child = new SceneObject("child").Transform;
        child.SetParent(parent);
        for (int i = 0; i < 3; i++)
        {
            // The flag stays up until it is cleared. Nothing reads the child's pose between the
            // moves, so each one must raise the flag even if the child is already out of date.
            child.HasChanged = false;
            parent.LocalPosition += Vector3.Right;
            Assert.True(child.HasChanged);
        }
    }

    [Fact]
    public void Angles_turn_around_z_then_x_then_y()
    {
        Vector3 forward = Quaternion.Euler(45f, 45f, 0f) * Vector3.Forward;
        // The turn around x tips forward down to (0, -0.707, 0.707). The turn around y then splits
        // the level part evenly between x and z.
        Assert.True((forward - new Vector3(0.5f, -0.70711f, 0.5f)).Magnitude < 1e-4f);
        // In each set x lies within 90 degrees of level, as 350 means -10. Beyond that, another
        // set describes the same rotation and the angles would not come back as they were.
        foreach (
            var angles in new Vector3[]
            {
                new(10f, 20f, 30f),
                new(350f, 200f, 5f),
                new(0f, 90f, 0f),
                new(80f, 1f, 300f),
            }
        )
            Assert.True((Quaternion.Euler(angles).EulerAngles - angles).Magnitude < 0.01f, angles.ToString());
        Assert.True(Quaternion.LookRotation(Vector3.Right) * Vector3.Forward == Vector3.Right);
        Assert.True(Quaternion.FromTo(Vector3.Up, Vector3.Down) * Vector3.Up == Vector3.Down);
        // Opposite directions leave the axis open. For level ones it must be the vertical, so that
        // up stays up.
        Assert.All(
            [Vector3.Right, Vector3.Forward],
            level => Assert.True(Quaternion.FromTo(level, -level) * Vector3.Up == Vector3.Up)
        );
    }

    [Fact]
    public void Matrices_invert_and_agree_with_poses()
    {
        var matrix = Matrix4x4.Pose(new(1f, 2f, 3f), Quaternion.Euler(10f, 20f, 30f), new(1f, 2f, 3f));
        var point = new Vector3(0.3f, -4f, 2f);
        Assert.True((matrix.Inverse.TransformPoint(matrix.TransformPoint(point)) - point).Magnitude < 1e-4f);

        var camera = new SceneObject("camera").AddComponent<Camera>();
        camera.Transform.SetPose(new(0f, 5f, -10f), Quaternion.Euler(20f, 10f, 0f));
        Vector3 screen = camera.WorldToScreen(point);
        // The way back works because z of the screen point holds the distance from the camera, as
        // the 3 in the next check shows.
        Assert.True((camera.ScreenToWorld(screen) - point).Magnitude < 1e-3f);
        Assert.True(
            camera.WorldToViewport(camera.Transform.Position + camera.Transform.Forward * 3f)
                == new Vector3(0.5f, 0.5f, 3f)
        );
    }

    [Fact]
    public void Searches_go_depth_first_and_by_path()
    {
        var root = new SceneObject("root");
        SceneObject Below(SceneObject parent, string name)
        {
            var child = new SceneObject(name);
            child.Transform.SetParent(parent.Transform);
            return child;
        }
        SceneObject left = Below(root, "left");
        SceneObject deep = Below(left, "hand");
        Below(root, "hand");
        left.SetActive(false);

        // Depth first means that the hand below left is found before the one directly below root.
        // This search also enters inactive objects, while World.Find passes over them.
        Assert.Same(deep, root.FindDescendant("hand"));
        Assert.Same(deep, root.FindChild("left/hand"));
        Assert.NotSame(deep, World.Find("hand"));
        Assert.Null(World.Find("root/left/hand"));
        // This makes a second, active path with the same names. The search must not give up at the
        // inactive left that comes first.
        SceneObject shown = Below(Below(root, "left"), "hand");
        Assert.Same(shown, World.Find("root/left/hand"));
        shown.Transform.Parent!.SceneObject.DestroyNow();
        // Still there are root and its own hand, and also the inactive left with its hand, which
        // makes four.
        Assert.Equal(["root", "hand"], World.FindAll<Transform>().Select(found => found.SceneObject.Name));
        Assert.Equal(4, World.FindAll<Transform>(includeInactive: true).Length);
    }
}
