/*
 * Sets up what the UI tests share: a default font, a camera for the UI layer and a root object
 * with a panel. Add and AddTouchable put widgets on it. Press, Move, Release and Strike feed input
 * and advance the world themselves, so a test sees the result as soon as they return. Places are
 * given in units of the root panel, and PixelOf turns them into the screen pixels that the input
 * expects.
 */
using Engine;

/// <summary>A world with a screen panel: 1280 x 720 units, its middle at (0, 0).</summary>
public abstract class UiTest : WorldTest
{
    /// <summary>
    /// Static and lazy, so the file is read once for all tests, while each test gets a Font of its
    /// own and can give it a fallback without touching the others.
    /// </summary>
    private static readonly Lazy<FontFile> FontFile = new(() => ReadFont("NotoSansSC"));

    protected UiTest()
    {
        Font = new Font { File = FontFile.Value };
        World.Ui.DefaultFont = Font;

        var camera = new SceneObject("UI Camera") { Layer = Layers.UI };
        Camera = camera.AddComponent<Camera>();
        Camera.IsOrthographic = true;
        Camera.OrthographicSize = 1f;
        // The mask holds the single bit of the UI layer, so this camera leaves out things of the
        // world, such as a model on another layer.
        Camera.CullingMask = 1 << Layers.UI;
        Camera.Clear = CameraClear.DepthOnly;
        camera.AddComponent<UiCamera>();
        camera.Transform.Position = new(0f, 0f, -10f);

        Root = new SceneObject("GUI") { Layer = Layers.UI };
        Root.AddComponent<UiRoot>();
        Panel = Root.AddComponent<Panel>();
    }

    protected Font Font { get; }
    protected Camera Camera { get; }
    protected SceneObject Root { get; }
    protected Panel Panel { get; }

    /// <summary>A widget with its centre at a place in its parent, in front of what was made before.</summary>
    protected T Add<T>(string name, float x, float y, int width, int height, SceneObject? parent = null)
        where T : Widget, new()
    {
        SceneObject item = World.Ui.AddChild(parent ?? Root, name);
        // The place counts from the parent's middle, so a child of a moved window moves with it.
        item.Transform.LocalPosition = new(x, y, 0f);
        var widget = item.AddComponent<T>();
        widget.SetSize(width, height);
        return widget;
    }

    /// <summary>Adds a widget that takes touches and records its events.</summary>
    protected EventRecorder AddTouchable(
        string name,
        float x,
        float y,
        int width,
        int height,
        SceneObject? parent = null
    )
    {
        SceneObject item = Add<Widget>(name, x, y, width, height, parent).SceneObject;
        // The touch area makes the widget touchable, and the recorder must sit on the same object
        // to hear its events.
        item.AddComponent<TouchArea>();
        return item.AddComponent<EventRecorder>();
    }

    /// <summary>The pixel at a place of the root panel.</summary>
    protected Vector2 PixelOf(float x, float y) => Camera.WorldToScreen(Root.Transform.TransformPoint(new(x, y, 0f)));

    protected void Press(float x, float y, int finger = 1)
    {
        // Input only takes effect in the next frame, hence the step.
        World.Input.PressPointer(finger, PixelOf(x, y));
        World.Step();
    }

    protected void Move(float x, float y, int finger = 1)
    {
        World.Input.MovePointer(finger, PixelOf(x, y));
        World.Step();
    }

    protected void Release(int finger = 1)
    {
        // A release has no place of its own: it happens where the finger was last pressed or moved
        // to.
        World.Input.ReleasePointer(finger);
        World.Step();
    }

    protected void Click(float x, float y)
    {
        Press(x, y);
        Release();
    }

    protected void Strike(Key key)
    {
        // Down in one frame and up in the next, so that both changes are seen.
        World.Input.Press(key);
        World.Step();
        World.Input.Release(key);
        World.Step();
    }

    /// <summary>What the UI camera would draw now, from back to front.</summary>
    protected DrawItem[] Draw()
    {
        // Lets changes since the last frame reach the meshes before they are drawn.
        World.Step();
        World.Graphics.RenderCameras();
        // Takes the camera's latest view, and copies the items into an array.
        return World.Graphics.Views.Last(view => view.Camera == Camera).Pieces.Items.ToArray();
    }

    /// <summary>One of the game's own fonts.</summary>
    protected static FontFile ReadFont(string name) =>
        new(name, File.ReadAllBytes(Sources.PathOf($"content/common/fonts/{name}.ttf")));
}

/// <summary>Records the events of its object.</summary>
public sealed class EventRecorder : Component
{
    /// <summary>
    /// Holds the calls in the order they came. Tests clear it between steps to look at the later
    /// ones alone.
    /// </summary>
    public List<string> Heard { get; } = [];

    /// <summary>
    /// Nothing subscribes these methods: adding the component to the touched object is enough, so
    /// their names and parameters must stay.
    /// </summary>
    public void OnPress(bool isPressed) => Heard.Add(isPressed ? "press" : "release");

    public void OnClick() => Heard.Add("click");

    public void OnDoubleClick() => Heard.Add("double click");

    public void OnHover(bool isOver) => Heard.Add(isOver ? "hover" : "leave");

    public void OnSelect(bool isSelected) => Heard.Add(isSelected ? "select" : "deselect");

    public void OnDragStart() => Heard.Add("drag start");

    /// <summary>
    /// The way is that since the last report, rounded to whole units, so (14.6, 35.4) is noted as
    /// "drag 15 35".
    /// </summary>
    public void OnDrag(Vector2 way) => Heard.Add($"drag {way.x:0} {way.y:0}");

    public void OnDragOver() => Heard.Add("drag over");

    public void OnDragOut() => Heard.Add("drag out");

    public void OnDragEnd() => Heard.Add("drag end");

    public void OnDrop(SceneObject dropped) => Heard.Add("drop " + dropped.Name);

    public void OnKey(Key key) => Heard.Add("key " + key);
}
