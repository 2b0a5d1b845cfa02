/*
 * Checks the corners and colours that a LineRenderer gives a line along x, seen by a camera that
 * looks along z, so that its width lies in y. Corners steps and renders anew at each call.
 */
using Engine;

public class LineRendererTests : WorldTest
{
    [Fact]
    public void A_line_shows_its_width_to_the_camera_from_point_to_point()
    {
        var camera = new SceneObject("Camera").AddComponent<Camera>();
        camera.Transform.Position = new(0f, 0f, -10f);
        var line = new SceneObject("Line").AddComponent<LineRenderer>();
        line.SharedMaterials = [new Material(new Shader("Plain"))];
        line.Points = [new(-1f, 0f, 0f), Vector3.Zero, new(1f, 0f, 0f)];
        (line.StartWidth, line.EndWidth) = (2f, 4f);
        line.EndColor = Color.Black;
        line.Transform.Position = new(5f, 0f, 0f);

        // Widths go evenly from 2 to 4, so the middle has 3 and its corners lie at 1.5 and -1.5.
        Assert.Equal([-1f, 1f, 1.5f, -1.5f, -1.5f, 1.5f, 2f, -2f], Corners().Select(corner => corner.y));
        Assert.Equal([-1f, -1f, 0f, 0f, 0f, 0f, 1f, 1f], Corners().Select(corner => corner.x));

        // From now on the object's place counts, which shifts each x by 5.
        line.UsesWorldSpace = false;
        Assert.Equal([4f, 4f, 5f, 5f, 5f, 5f, 6f, 6f], Corners().Select(corner => corner.x));

        Vector3[] Corners()
        {
            World.Step();
            World.Graphics.RenderCameras();
            DrawItem item = World.Graphics.Views.Single().Pieces.Items.ToArray().Single(item => item.Mesh.IsDynamic);
            Assert.Equal([1f, 1f, 0.5f, 0.5f], item.Mesh.Colors!.Take(4).Select(color => color.r));
            return [.. item.Mesh.Positions.Take(item.Mesh.VertexCount).Select(item.World.TransformPoint)];
        }
    }
}
