namespace Engine;

// Dragging, running on and springing back.
public sealed partial class ScrollView
{
    // The part of its speed that sliding content keeps after a second, and the speed below which it stops.
    private const float Glide = 0.05f;
    private const float SlowestGlide = 8f;

    // How quickly content springs back or moves to a target; higher is faster.
    private const float SpringRate = 12f;

    private Vector2? target;
    private Action? onTargetReached;
    private Vector2 dragged;
    private int seenAreas = -1;
    private bool isUnsettled;

    // Set after a scroll to a target that may lie beyond the edges, which must not spring back.
    private bool keepsPlace;

    /// <summary>Scrolls the panel's object to a local position, then calls <paramref name="reached"/>.</summary>
    internal void SpringTo(Vector2 localPosition, Action? reached)
    {
        Momentum = Vector2.Zero;
        keepsPlace = true;
        askedAmount = null;
        target = localPosition;
        onTargetReached = reached;
    }

    /// <summary>Scrolls by the shortest way until a widget of the content is visible.</summary>
    internal void Reveal(Widget widget)
    {
        if (widget.Panel != Panel)
            return;
        Rect area = widget.AreaInPanel;
        Rect view = Panel.Area;
        Vector2 way = new(
            MathF.Max(view.XMin - area.XMin, 0f) + MathF.Min(view.XMax - area.XMax, 0f),
            MathF.Max(view.YMin - area.YMin, 0f) + MathF.Min(view.YMax - area.YMax, 0f)
        );
        way *= Freedom;
        if (way != Vector2.Zero)
            SpringTo((Vector2)Transform.LocalPosition + way, null);
    }

    /// <summary>Stops all movement at once.</summary>
    public void Halt()
    {
        Momentum = Vector2.Zero;
        target = null;
        onTargetReached = null;
    }

    void IDragSurface.OnTouched() => Halt();

    bool IDragSurface.TakesDrag(Vector2 way)
    {
        Vector2 freedom = Freedom;
        // In nested scroll views, a drag in the direction that the inner one can't scroll goes to the outer one.
        return MathF.Abs(way.x) > MathF.Abs(way.y) ? freedom.x != 0f : freedom.y != 0f;
    }

    void IDragSurface.OnDragBegan(UiPointer pointer)
    {
        Halt();
        keepsPlace = false;
        IsDragging = true;
        dragged = Vector2.Zero;
    }

    void IDragSurface.OnDragMoved(UiPointer pointer)
    {
        if (!IsDragging)
            return;
        Vector2 way = pointer.Delta / Panel.PixelsPerUnit * Freedom;
        Vector2 over = FindOverhang();
        if (Effect == ScrollEffect.MomentumAndSpring)
            way = new(Resist(way.x, over.x), Resist(way.y, over.y));
        Move(way);
        dragged += way;
        if (Effect != ScrollEffect.MomentumAndSpring)
            Move(FindOverhang() * -1f);
        UpdateBars();
    }

    void IDragSurface.OnDragEnded(UiPointer pointer)
    {
        if (!IsDragging)
            return;
        IsDragging = false;
        isUnsettled = true;
        if (Effect == ScrollEffect.None)
            Momentum = Vector2.Zero;
        Released?.Invoke();
        DragFinished?.Invoke();
    }

    void IDragSurface.OnWheel(float way)
    {
        Vector2 freedom = Freedom;
        Vector2 along = freedom.y != 0f ? new(0f, -way) : new(way, 0f);
        Vector2 left = Momentum; // Of the steps before, or a quickly turned wheel would scroll less than a slow one.
        Halt();
        keepsPlace = false;
        Momentum = left + along * (WheelStep * -Mathf.Log(Glide)); // Slides exactly one step further.
        isUnsettled = true;
    }

    protected internal override void OnLateFrame()
    {
        if (askedAmount is { } amount && !IsEmpty)
        {
            GoToAmount(amount.x, amount.y);
            askedAmount = null;
        }
        float seconds = World.Clock.RealDelta;
        if (IsDragging)
            Measure(seconds);
        else if (target is { } place)
            GoTo(place, seconds);
        else
            RunOn(seconds);
        if (seenAreas == World.Ui.AreaVersion)
            return;
        UpdateBars();
        seenAreas = World.Ui.AreaVersion;
    }

    /// <summary>Measures the smoothed speed of the finger, for the inertia after the drag.</summary>
    private void Measure(float seconds)
    {
        if (seconds > 0f)
            Momentum = Vector2.Lerp(Momentum, dragged / seconds, 0.4f);
        dragged = Vector2.Zero;
    }

    private void RunOn(float seconds)
    {
        if (keepsPlace || !isUnsettled && seenAreas == World.Ui.AreaVersion)
            return;
        if (Momentum != Vector2.Zero)
        {
            Move(Momentum * seconds);
            Momentum *= Mathf.Pow(Glide, seconds);
            if (Momentum.Magnitude < SlowestGlide)
                Momentum = Vector2.Zero;
        }
        Vector2 over = FindOverhang();
        bool isOver = over.x != 0f || over.y != 0f;
        if (isOver)
        {
            bool springs = Effect == ScrollEffect.MomentumAndSpring && over.Magnitude >= 0.5f;
            Momentum = new(over.x == 0f ? Momentum.x : 0f, over.y == 0f ? Momentum.y : 0f);
            Move(over * (springs ? Mathf.Exp(-SpringRate * seconds) - 1f : -1f));
            isOver = springs;
        }
        bool wasUnsettled = isUnsettled;
        isUnsettled = isOver || Momentum != Vector2.Zero;
        if (wasUnsettled && !isUnsettled)
            Stopped?.Invoke();
    }

    private void GoTo(Vector2 place, float seconds)
    {
        Vector2 way = place - (Vector2)Transform.LocalPosition;
        if (way.Magnitude > 0.5f)
        {
            Move(way * (1f - Mathf.Exp(-SpringRate * seconds)));
            return;
        }
        Move(way);
        Action? reached = onTargetReached;
        Halt();
        reached?.Invoke();
    }

    /// <summary>How far the content is beyond its edges; small content belongs at the upper left.</summary>
    private Vector2 FindOverhang()
    {
        if (IsEmpty)
            return Vector2.Zero; // What fills it later belongs where it is placed.
        (Rect content, Rect view) = Measure();
        Vector2 freedom = Freedom;
        return new(
            freedom.x == 0f ? 0f : Overhang(content.XMin, content.XMax, view.XMin, view.XMax),
            freedom.y == 0f ? 0f : -Overhang(-content.YMax, -content.YMin, -view.YMax, -view.YMin)
        );
    }

    private static float Overhang(float first, float last, float from, float to)
    {
        float atStart = first - from;
        float atEnd = MathF.Min(last - to, 0f);
        if (last - first <= to - from || atStart > 0f)
            return atStart;
        return atEnd;
    }

    private static float Resist(float way, float over) =>
        over != 0f && MathF.Sign(way) == MathF.Sign(over) ? way * 0.4f : way;
}
