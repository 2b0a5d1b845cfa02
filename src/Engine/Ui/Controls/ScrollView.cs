namespace Engine;

public enum ScrollMovement
{
    Horizontal,
    Vertical,
    Unrestricted,

    /// <summary>By the factors of <see cref="ScrollView.CustomMovement"/> for each axis.</summary>
    Custom,
}

public enum ScrollEffect
{
    /// <summary>The content stops when the finger is lifted.</summary>
    None,

    /// <summary>The content slides on after a drag and stops at the edges.</summary>
    Momentum,

    /// <summary>The content slides on, can be pulled beyond the edges, and springs back.</summary>
    MomentumAndSpring,
}

/// <summary>
/// Lets the player scroll a clipped panel by dragging anything in it. Placed on the panel's object, which it moves; the
/// clip region stays in place on the screen.
/// </summary>
[FrameOrder(FrameOrder.Default + 1)] // After the layout of its content.
public sealed partial class ScrollView : Component, IDragSurface
{
    private Panel? panel;

    /// <summary>The position that was asked for since the last layout of the content, or while there was none.</summary>
    private Vector2? askedAmount;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Vertical;
    public Vector2 CustomMovement { get; set; } = Vector2.One;
    public ScrollEffect Effect { get; set; } = ScrollEffect.MomentumAndSpring;

    public ScrollBar? HorizontalBar { get; set; }
    public ScrollBar? VerticalBar { get; set; }

    /// <summary>Hides a scroll bar while all the content is visible.</summary>
    public bool HidesIdleBars { get; set; } = true;

    /// <summary>The distance, in units, that one step of the mouse wheel scrolls.</summary>
    public float WheelStep { get; set; } = 80f;

    /// <summary>Called when the player ends a drag.</summary>
    public Action? DragFinished { get; set; }

    /// <summary>Called when the content has stopped moving.</summary>
    public Action? Stopped { get; set; }

    internal event Action? Released;

    /// <summary>True while the player drags the content.</summary>
    public bool IsDragging { get; private set; }

    /// <summary>The speed at which the content slides, in units a second.</summary>
    public Vector2 Momentum { get; set; }

    public Panel Panel => panel ??= SceneObject.GetOrAddComponent<Panel>();

    /// <summary>The scroll position, from (0, 0) at the upper left to (1, 1) at the lower right.</summary>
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

    private bool IsEmpty => Panel.ContentArea == default;

    private Vector2 Freedom =>
        Movement switch
        {
            ScrollMovement.Horizontal => Vector2.Right,
            ScrollMovement.Vertical => Vector2.Up,
            ScrollMovement.Unrestricted => Vector2.One,
            _ => CustomMovement,
        };

    /// <summary>Scrolls at once to a position from (0, 0) at the upper left to (1, 1) at the lower right.</summary>
    public void SetDragAmount(float x, float y, bool updatesBars = true)
    {
        if (IsRunning)
            GoToAmount(x, y);
        askedAmount = new(x, y);
        if (IsRunning && updatesBars)
            UpdateBars();
    }

    private void GoToAmount(float x, float y)
    {
        Halt();
        keepsPlace = false;
        if (IsEmpty)
            return;
        (Rect content, Rect view) = Measure();
        float left = content.x + MathF.Max(content.width - view.width, 0f) * x;
        float top = content.YMax - MathF.Max(content.height - view.height, 0f) * y;
        Vector2 freedom = Freedom;
        Move(new(freedom.x == 0f ? 0f : view.x - left, freedom.y == 0f ? 0f : view.YMax - top));
    }

    /// <summary>Scrolls back to the upper left.</summary>
    public void ResetPosition() => SetDragAmount(0f, 0f);

    /// <summary>Moves the content, even beyond the edges.</summary>
    public void Move(Vector2 way)
    {
        if (way.x == 0f && way.y == 0f)
            return;
        askedAmount = null;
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

    /// <summary>The area of all widgets, and the visible region.</summary>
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
        // Beyond the edge the thumb gets shorter.
        float over = MathF.Max(MathF.Max(-amount, amount - 1f), 0f);
        bar.Show(amount, size / (1f + over * 4f));
        if (HidesIdleBars)
            bar.SceneObject.SetActive(size < 0.999f);
    }
}
