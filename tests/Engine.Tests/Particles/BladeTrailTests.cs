/*
 * Checks the mesh that a BladeTrail draws behind a moving edge. Each call of Shown moves the blade
 * by 1, makes one step and returns the corners drawn, so the order and number of calls are the
 * test's clock.
 */
using Engine;

public class BladeTrailTests : WorldTest
{
    private const float Frame = 0.125f;

    [Fact]
    public void A_sheet_follows_the_edge_for_a_while_and_is_gone_again()
    {
        new SceneObject("Camera").AddComponent<Camera>().Transform.Position = new(0f, 0f, -10f);
        var trail = new SceneObject("Blade").AddComponent<BladeTrail>();
        trail.SharedMaterials = [new Material(new Shader("Plain"))];
        (trail.Root, trail.Tip) = (Vector3.Up, Vector3.Up * 2f);
        (trail.Duration, trail.Lifetime) = (3f * Frame, 2.5f * Frame);

        // One edge spans no sheet yet; the second frame joins x = 1 and x = 2.
        Assert.Empty(Shown());
        Vector3[] sheet = Shown();
        Assert.Contains(new Vector3(1f, 1f, 0f), sheet);
        Assert.Contains(new Vector3(2f, 2f, 0f), sheet);
        Assert.All(sheet, corner => Assert.InRange(corner.x, 1f, 2f));

        Shown();
        // The blade is at 4, but no edge is laid after the three frames of Duration.
        Assert.Equal(3f, Shown().Max(corner => corner.x));
        Shown();
        // The edge laid in the third frame is three frames old, more than the 2.5 of Lifetime.
        Assert.Empty(Shown());

        Vector3[] Shown()
        {
            trail.Transform.Position += Vector3.Right;
            World.Step(Frame);
            World.Graphics.RenderCameras();
            DrawItem[] items = World.Graphics.Views.Single().Pieces.Items.ToArray();
            return
            [
                .. items
                    .Where(item => item.Mesh.IsDynamic)
                    .SelectMany(item =>
                        item.Mesh.Positions.Take(item.Mesh.VertexCount).Select(item.World.TransformPoint)
                    ),
            ];
        }
    }
}
