/*
 * Checks that a FollowCamera takes its first pose from the CameraPositioner beside it.
 */
using Engine;

public class FollowCameraTests : WorldTest
{
    [Fact]
    public void It_begins_where_its_positioner_says()
    {
        var target = new SceneObject("Hero");
        target.Transform.Position = new(5f, 0f, 5f);
        var eye = new SceneObject("Camera");
        var positioner = eye.AddComponent<CameraPositioner>();
        (positioner.originEuler, positioner.initDis) = (new(90f, 0f, 0f), 8f);
        positioner.positionOffset = Vector3.Up;
        eye.AddComponent<FollowCamera>().target = target;

        World.Step();
        // Looking straight down from a distance of 8, with an offset of one unit up, puts the
        // camera 9 above the hero.
        Assert.InRange((eye.Transform.Position - new Vector3(5f, 9f, 5f)).Magnitude, 0f, 1e-3f);
        Assert.InRange(Vector3.Angle(eye.Transform.Forward, Vector3.Down), 0f, 0.1f);
    }
}
