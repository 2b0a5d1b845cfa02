using Desktop;
using Engine;

/// <summary>A test that needs a screen. Without one it is skipped, with the reason.</summary>
public sealed class WindowFactAttribute : FactAttribute
{
    private static readonly string? Problem = Display.FindProblem();

    public WindowFactAttribute() => Skip = Problem;
}

/// <summary>A small hidden window with a world of its own, a camera that looks ahead, and what was logged meanwhile.</summary>
public abstract class WindowTest : IDisposable
{
    protected const int Width = 320;
    protected const int Height = 180;

    private GameWindow? window;

    protected World World { get; } = new();
    protected Camera Camera { get; }
    protected List<LogEntry> Logged { get; } = [];

    protected WindowTest()
    {
        Log.Written += Logged.Add;
        World.Assets.AddPacks(World.Paths.Content);
        World.RenderSettings.Fog = false;
        World.RenderSettings.ShadowResolution = 256;
        Camera = new SceneObject("Camera").AddComponent<Camera>();
        Camera.Clear = CameraClear.Color;
        Camera.Background = Color.Blue;
    }

    private protected GameWindow Window => window ??= new(World, Width, Height, isHidden: true);

    public void Dispose()
    {
        window?.Dispose();
        World.Dispose();
        Log.Written -= Logged.Add;
    }

    /// <summary>Draws a few frames, so that everything is in its place, and reads the last.</summary>
    protected Picture Draw(RenderTarget? target = null)
    {
        for (int i = 0; i < 3; i++)
            Window.Step(1f / 60f);
        return new(
            World.Graphics.ReadPixels(target),
            target?.Width ?? World.Screen.Width,
            target?.Height ?? World.Screen.Height
        );
    }

    protected static MeshRenderer Add(Mesh mesh, Material material, float x, float y, float z)
    {
        var item = new SceneObject(mesh.Name);
        item.Transform.Position = new(x, y, z);
        MeshRenderer renderer = item.AddComponent<MeshRenderer>();
        renderer.Mesh = mesh;
        renderer.SharedMaterials = [material];
        return renderer;
    }

    /// <summary>A square that faces the camera, from -1 to 1.</summary>
    protected static Mesh Square() =>
        new("Square")
        {
            VertexCount = 4,
            Positions = [new(-1f, -1f, 0f), new(-1f, 1f, 0f), new(1f, 1f, 0f), new(1f, -1f, 0f)],
            Normals = [Vector3.Back, Vector3.Back, Vector3.Back, Vector3.Back],
            Uvs = [new(0f, 0f), new(0f, 1f), new(1f, 1f), new(1f, 0f)],
            Indices = [0, 1, 2, 0, 2, 3],
            SubMeshes = [new(0, 6)],
            Bounds = new(Vector3.Zero, new(1f, 1f, 0f)),
        };

    protected Material Plain(Color color) => new(World.Graphics.FindShader("Unlit")) { Color = color };
}

/// <summary>Pixels to look at: places go from 0 to 1, from the lower left.</summary>
public sealed record Picture(byte[] Pixels, int Width, int Height)
{
    /// <summary>The mean colour around a place.</summary>
    public Color At(float x, float y, int reach = 2)
    {
        var sum = new Color(0f, 0f, 0f, 0f);
        int count = 0;
        for (int row = -reach; row <= reach; row++)
        for (int column = -reach; column <= reach; column++)
        {
            int at = (((int)((1f - y) * Height) + row) * Width + (int)(x * Width) + column) * 4;
            sum += new Color(Pixels[at], Pixels[at + 1], Pixels[at + 2], Pixels[at + 3]) * (1f / 255f);
            count++;
        }
        return sum * (1f / count);
    }
}
