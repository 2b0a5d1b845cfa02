/*
 * Checks the overlap of boxes, spheres and capsules by placing two of them just inside and just
 * outside the distance at which they touch. One has a Body and a Touched listener, the other is a
 * trigger, and FixedSteps lets the physics notice the new places and call the listener.
 * Touched.Now then tells whether they overlap. The last test reads Bounds instead, which needs no
 * step.
 */
using Engine;

/// <summary>Which shapes overlap, seen through triggers: <c>moving</c> has a body.</summary>
public class ShapeTests : PhysicsTest
{
    private class Touched : Component, ITriggerListener
    {
        public bool Now;

        public void OnTriggerEnter(Collider other) => Now = true;

        public void OnTriggerExit(Collider other) => Now = false;
    }

    /// <summary>
    /// Holds functions rather than colliders, so that a test case gets objects of its own, even
    /// when it asks for the same shape twice.
    /// </summary>
    private static readonly Dictionary<string, Func<Collider>> Shapes = new()
    {
        ["box"] = () => Box("box", Vector3.Zero, new(2f, 2f, 2f)),
        ["ball"] = () => Add<SphereCollider>("ball", Vector3.Zero), // Radius 0.5.
        ["post"] = () => Add<CapsuleCollider>("post", Vector3.Zero), // Radius 0.5, height 2.
        ["log"] = () =>
        {
            var log = Add<CapsuleCollider>("log", Vector3.Zero);
            log.Axis = CapsuleAxis.X;
            log.Height = 4f;
            return log;
        },
    };

    /// <summary>
    /// The distances are the sums of both half widths along the axis: 1 + 1 for two boxes, 1 +
    /// 1.4142 if one shows its edge, 0.5 + 2 for the post and the end of the log. The log turned by
    /// 90 degrees stands upright and reaches 2 along y.
    /// </summary>
    [Theory]
    // Just inside and just outside along one axis, the second shape turned by some degrees around z.
    [InlineData("box", "box", "x", 2f, 0f)]
    [InlineData("box", "box", "x", 2.4142f, 45f)]
    [InlineData("box", "ball", "y", 1.5f, 0f)]
    [InlineData("ball", "box", "x", 1.9142f, 45f)]
    [InlineData("ball", "ball", "z", 1f, 0f)]
    [InlineData("box", "post", "y", 2f, 0f)]
    [InlineData("box", "post", "x", 2f, 90f)]
    [InlineData("box", "log", "x", 3f, 0f)]
    [InlineData("post", "log", "x", 2.5f, 0f)]
    [InlineData("post", "log", "z", 1f, 0f)]
    [InlineData("log", "log", "y", 2.5f, 90f)]
    public void Overlap_ends_at_the_right_distance(string one, string other, string axis, float distance, float turn)
    {
        Touched touched = Shapes[one]().SceneObject.AddComponent<Touched>();
        touched.SceneObject.AddComponent<Body>();
        Collider second = Shapes[other]();
        second.IsTrigger = true;
        second.Transform.Rotation = Quaternion.AngleAxis(turn, Vector3.Forward);
        Vector3 direction =
            axis == "x" ? Vector3.Right
            : axis == "y" ? Vector3.Up
            : Vector3.Forward;

        // Inside comes first: Now begins as false, so only a visit that was noticed makes the
        // later false a proof of the exit.
        second.Transform.Position = direction * (distance - 0.01f);
        FixedSteps();
        Assert.True(touched.Now);
        second.Transform.Position = direction * (distance + 0.01f);
        FixedSteps();
        Assert.False(touched.Now);
    }

    [Fact]
    public void Boxes_can_pass_each_other_edge_by_edge()
    {
        // Two long bars, turned so that only the cross product of two edges is a separating axis.
        Touched touched = Box("bar", Vector3.Zero, new(10f, 1f, 1f)).SceneObject.AddComponent<Touched>();
        // Both bars now have an edge 0.707 from their centre, facing the other bar. They touch at
        // a distance of 1.414, so 1.5 leaves a gap and 1.4 doesn't.
        touched.Transform.Rotation = Quaternion.AngleAxis(45f, Vector3.Right);
        touched.SceneObject.AddComponent<Body>();
        Collider other = Box("other", new(0f, 1.5f, 0f), new(1f, 1f, 10f), isTrigger: true);
        other.Transform.Rotation = Quaternion.AngleAxis(45f, Vector3.Forward);
        FixedSteps();
        Assert.False(touched.Now);
        other.Transform.Position = new(0f, 1.4f, 0f);
        FixedSteps();
        Assert.True(touched.Now);
    }

    [Fact]
    public void Shapes_follow_scale_and_later_changes()
    {
        var ball = Add<SphereCollider>("ball", Vector3.Zero);
        ball.Transform.LocalScale = new(1f, 4f, 2f);
        // A sphere stays round and takes the largest scale: 0.5 * 4 = 2. The second value of the
        // bounds is the half size.
        Assert.Equal(new(Vector3.Zero, Vector3.One * 2f), ball.Bounds);
        ball.Radius = 1f;
        ball.Center = Vector3.Up;
        // The centre is scaled as well, to 1 * 4 above the object.
        Assert.Equal(new(Vector3.Up * 4f, Vector3.One * 4f), ball.Bounds);

        var post = Add<CapsuleCollider>("post", Vector3.Zero);
        post.Transform.LocalScale = new(1f, 2f, 3f);
        // The height follows the scale along the capsule's axis, 2 * 2 / 2 = 2, and the radius the
        // larger one across it, 0.5 * 3 = 1.5.
        Assert.Equal(new(Vector3.Zero, new(1.5f, 2f, 1.5f)), post.Bounds);
    }
}
