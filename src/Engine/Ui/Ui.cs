namespace Engine;

/// <summary>
/// Everything that panels share: roots, cameras, default shaders and input handling. At the start of a frame it sends
/// the player's input events; after all per-frame calls it updates the layout.
/// </summary>
public sealed partial class Ui
{
    private readonly World world;
    private readonly List<UiRoot> roots = [];
    private readonly List<UiCamera> cameras = [];

    internal Ui(World world)
    {
        this.world = world;
        if (!world.Assets.Has<Shader>(WidgetShader.Name))
            world.Assets.Add(WidgetShader.Name, WidgetShader);
    }

    /// <summary>The running roots in the order of their creation.</summary>
    public IReadOnlyList<UiRoot> Roots => roots;

    /// <summary>The running cameras in the order of testing touches: the last drawn first.</summary>
    public IReadOnlyList<UiCamera> Cameras => cameras;

    /// <summary>The object with the latest <see cref="Engine.HudRoot"/>; null for none.</summary>
    public SceneObject? HudRoot
    {
        get => field.OrNone();
        internal set;
    }

    /// <summary>The size of the picture in pixels.</summary>
    public Vector2 ScreenSize => new(world.Screen.Width, world.Screen.Height);

    /// <summary>The UI camera that shows a layer.</summary>
    public UiCamera? FindUiCamera(int layer) => cameras.Find(camera => Shows(camera.Camera, layer));

    /// <summary>The camera that shows a layer: a UI camera, else whichever draws last.</summary>
    public Camera? FindCamera(int layer) =>
        FindUiCamera(layer)?.Camera
        ?? world
            .FindAll<Camera>()
            .Where(camera => camera.IsRunning && Shows(camera, layer))
            .MaxBy(camera => camera.Depth);

    /// <summary>Adds a copy of a template below an object, on its layer, neither moved, rotated nor scaled.</summary>
    public SceneObject AddChild(SceneObject parent, SceneObject template)
    {
        SceneObject child = template.Copy(parent.Transform);
        Settle(child, parent);
        return child;
    }

    /// <summary>Adds an empty object below a parent, on the parent's layer.</summary>
    public SceneObject AddChild(SceneObject parent, string name = "Object")
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform);
        Settle(child, parent);
        return child;
    }

    /// <summary>The box around all shown widgets below an object, in another one's space.</summary>
    public Bounds GetBounds(Transform relativeTo, Transform content, bool includeInactive = false)
    {
        Matrix4x4 toSpace = relativeTo.WorldToLocal;
        Bounds? all = null;
        foreach (Widget widget in content.SceneObject.GetComponentsInChildren<Widget>(includeInactive))
        {
            if (!widget.Enabled)
                continue;
            Rect area = widget.Area;
            var own = new Bounds(area.Center, new(area.width / 2f, area.height / 2f, 0f));
            Bounds box = own.Transform(toSpace * widget.Transform.LocalToWorld);
            all = all?.Union(box) ?? box;
        }
        return all ?? default;
    }

    internal void Add(UiRoot root) => roots.Add(root);

    internal void Remove(UiRoot root)
    {
        roots.Remove(root);
        if (root != pressedScreen)
            return;
        pressedScreen = null;
        closeTime = SeenTime;
    }

    internal void Add(UiCamera camera)
    {
        cameras.Add(camera);
        cameras.Sort(static (a, b) => (b.Camera?.Depth ?? 0f).CompareTo(a.Camera?.Depth ?? 0f));
    }

    internal void Remove(UiCamera camera) => cameras.Remove(camera);

    private static bool Shows(Camera? camera, int layer) => camera != null && (camera.CullingMask >> layer & 1) != 0;

    private static void Settle(SceneObject child, SceneObject parent)
    {
        child.Transform.LocalPosition = Vector3.Zero;
        child.Transform.LocalRotation = Quaternion.Identity;
        child.Transform.LocalScale = Vector3.One;
        SetLayer(child.Transform, parent.Layer);
    }

    private static void SetLayer(Transform top, int layer)
    {
        top.SceneObject.Layer = layer;
        foreach (Transform child in top)
            SetLayer(child, layer);
    }
}
