using Engine;

/// <summary>A camera at the origin that looks ahead, and small boxes to look at.</summary>
public abstract class RenderingTest : WorldTest
{
    protected static readonly Shader Solid = new("Solid");
    protected static readonly Shader Clear = new("Clear") { RenderQueue = Shader.Transparent, Blend = BlendMode.Alpha };

    protected static Mesh Box { get; } =
        new("Box") { SubMeshes = [new(0, 3)], Bounds = new(Vector3.Zero, Vector3.One * 0.5f) };

    protected Camera Camera { get; }

    protected RenderingTest()
    {
        Camera = new SceneObject("Camera").AddComponent<Camera>();
        Camera.Clear = CameraClear.Color;
        World.RenderSettings.ShadowDistance = 100f;
    }

    protected static MeshRenderer Add(string name, Material material, float x, float y, float z)
    {
        var item = new SceneObject(name);
        item.Transform.Position = new(x, y, z);
        MeshRenderer renderer = item.AddComponent<MeshRenderer>();
        renderer.Mesh = Box;
        renderer.SharedMaterials = [material];
        return renderer;
    }

    protected CameraView[] Draw()
    {
        World.Step();
        World.Graphics.RenderCameras();
        return [.. World.Graphics.Views];
    }

    /// <summary>The x of each piece in drawing order, which tells them apart.</summary>
    protected static float[] Order(DrawList pieces) => [.. pieces.Items.ToArray().Select(item => item.World.m03)];
}
