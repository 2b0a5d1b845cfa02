/*
 * Checks how the controller turns moves in space into steps on the ground plane, and that a move
 * before DoInit has no effect.
 */
using Engine;
using Lockstep.Collision;
using Lockstep.Collision2D;
using Lockstep.Math;

public class SCharacterController2DTests : WorldTest
{
    [Fact]
    public void It_moves_on_the_plane_through_everything()
    {
        ClientStart.Prepare(World);
        var figure = new SceneObject("Figure");
        figure.AddComponent<KvTransform>().position = new(1, 5, 2);
        figure.AddComponent<ColliderDataComponent>().colliderData = new() { radius = LFloat.half };
        var body = figure.AddComponent<SCharacterController2D>();
        // Comes before DoInit and must be ignored, which leaves the body at (1, 5, 2).
        body.Move(new(9, 9, 9));
        body.DoInit();
        Assert.Equal(new LVector3(1, 5, 2), body.transform2D.Pos3);
        // The height is not added but dropped: y becomes 0, not 12.
        body.Move(new(0, 7, 0));
        Assert.Equal(new LVector3(1, 0, 2), body.transform2D.Pos3);
        body.Move(new(2, 0, -2));
        Assert.Equal(new LVector3(3, 0, 0), body.transform2D.Pos3);
        body.Enabled = false;
        body.Enabled = true;
        // Neither the moves nor switching the body off and on may log anything.
        Assert.Equal([], Logged.Select(entry => entry.Text));
    }
}
