namespace Engine;

public enum ScrollMovement
{
    Horizontal,
    Vertical,
    Unrestricted,

    /// <summary>Each way as much as <see cref="ScrollView.CustomMovement"/> says.</summary>
    Custom,
}

public enum ScrollEffect
{
    /// <summary>The content stops with the finger.</summary>
    None,

    /// <summary>It runs on and stops at the edges.</summary>
    Momentum,

    /// <summary>It runs on, may be pulled over the edges and springs back.</summary>
    MomentumAndSpring,
}

/// <summary>
/// Lets the player move what a clipped panel shows, by dragging anything in it. It lies on the panel's object and moves that
/// object; the clip region stays where it is on the screen.
/// </summary>
public sealed partial class ScrollView : Component, IDragSurface
{
    private Panel? panel;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Vertical;
    public Vector2 CustomMovement { get; set; } = Vector2.One;
    public ScrollEffect Effect { get; set; } = ScrollEffect.MomentumAndSpring;

    public ScrollBar? HorizontalBar { get; set; }
    public ScrollBar? VerticalBar { get; set; }

    /// <summary>Hides bars that have nothing to move.</summary>
    public bool HidesIdleBars { get; set; } = true;

    /// <summary>How many units a step of the wheel moves.</summary>
    public float WheelStep { get; set; } = 80f;

    /// <summary>The one function that is called when the player lets go.</summary>
    public Action? DragFinished { get; set; }

    /// <summary>The one function that is called when the content has come to rest.</summary>
    public Action? Stopped { get; set; }

    internal event Action? Released;

    /// <summary>The player has hold of the content.</summary>
    public bool IsDragging { get; private set; }

    /// <summary>The speed at which the content runs on, in units a second.</summary>
    public Vector2 Momentum { get; set; }

    public Panel Panel => panel ??= SceneObject.GetOrAddComponent<Panel>();

    /// <summary>Where the view stands, from (0, 0) at the left and top to (1, 1) at the right and bottom.</summary>
    public Vector2 DragAmount
    {
        get
        {
            (Rect content, Rect view) = Measure();
            float x = content.width - view.width;
            float y = content.height - view.height;
            return new(x <= 0.5f ? 0f : (view.x - content.x) / x, y <= 0.5f ? 0f : (content.YMax - view.YMax) / y);
        }
    }

    private Vector2 Freedom =>
        Movement switch
        {
            ScrollMovement.Horizontal => Vector2.Right,
            ScrollMovement.Vertical => Vector2.Up,
            ScrollMovement.Unrestricted => Vector2.One,
            _ => CustomMovement,
        };

    /// <summary>Goes to a place at once, from (0, 0) at the left and top to (1, 1) at the right and bottom.</summary>
    public void SetDragAmount(float x, float y, bool updatesBars = true)
    {
        Halt();
        keepsPlace = false;
        (Rect content, Rect view) = Measure();
        float left = content.x + MathF.Max(content.width - view.width, 0f) * x;
        float top = content.YMax - MathF.Max(content.height - view.height, 0f) * y;
        Vector2 freedom = Freedom;
        Move(new(freedom.x == 0f ? 0f : view.x - left, freedom.y == 0f ? 0f : view.YMax - top));
        if (updatesBars)
            UpdateBars();
    }

    /// <summary>Returns to the beginning of the content.</summary>
    public void ResetPosition() => SetDragAmount(0f, 0f);

    /// <summary>Moves the content, whatever the edges say.</summary>
    public void Move(Vector2 way)
    {
        if (way.x == 0f && way.y == 0f)
            return;
        Transform.LocalPosition += (Vector3)way;
        Panel.ClipOffset -= way;
    }

    protected internal override void OnCreated() => _ = Panel;

    protected internal override void OnEnabled()
    {
        Listen(HorizontalBar);
        Listen(VerticalBar);
    }

    protected internal override void OnDisabled()
    {
        IsDragging = false;
        Halt();
    }

    /// <summary>All widgets, and the region that shows some of them.</summary>
    private (Rect Content, Rect View) Measure() => (Panel.ContentArea, Panel.Area);

    private void Listen(ScrollBar? bar)
    {
        if (bar.IsAlive())
            bar.Changed = _ => SetDragAmount(ValueOf(HorizontalBar), ValueOf(VerticalBar), updatesBars: false);
    }

    private static float ValueOf(ScrollBar? bar) => bar.OrNone()?.Value ?? 0f;

    private void UpdateBars()
    {
        (Rect content, Rect view) = Measure();
        Vector2 amount = DragAmount;
        Show(HorizontalBar, amount.x, content.width <= 0f ? 1f : view.width / content.width);
        Show(VerticalBar, amount.y, content.height <= 0f ? 1f : view.height / content.height);
    }

    private void Show(ScrollBar? bar, float amount, float size)
    {
        if (!bar.IsAlive())
            return;
        // Pulled over the edge, the piece is squeezed.
        float over = MathF.Max(MathF.Max(-amount, amount - 1f), 0f);
        bar.Show(amount, size / (1f + over * 4f));
        if (HidesIdleBars)
            bar.SceneObject.SetActive(size < 0.999f);
    }
}
