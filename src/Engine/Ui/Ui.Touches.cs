namespace Engine;

// Touches and the mouse. The objects get the events of a touch in this order: OnPress(true), OnDragStart, OnDrag; at
// the end OnDrop on the object below, then OnDragEnd, OnPress(false) and OnClick.
public sealed partial class Ui
{
    private const float DoubleClickTime = 0.35f;

    /// <summary>How far a finger strays between quick clicks, in units of a screen 720 high.</summary>
    private const float ClickScatter = 40f;

    /// <summary>Quick presses are only meant for what has been in sight for so many seconds.</summary>
    private const float TimeToNotice = 0.6f;

    /// <summary>Of a longer frame only this much counts as time to notice, since its picture stood still.</summary>
    private const float LongestFrame = 0.1f;

    private static readonly object True = true;
    private static readonly object False = false;

    private readonly List<UiPointer> pointers = [];
    private readonly UiPointer mouse = new(Input.MousePointer);
    private int seenAreas = -1;
    private SceneObject? hovered;
    private float hoverTime;
    private SceneObject? lastClicked;
    private float lastClickTime;

    // Quick presses at one place: where, the time of the last one, and the frame that was shown during the first.
    private Vector2 pressPlace;
    private float pressTime = float.NegativeInfinity;
    private int firstPressFrame;

    /// <summary>The screen of the last press, until it closes.</summary>
    private UiRoot? pressedScreen;

    /// <summary>When a screen closed under the quick presses, in <see cref="SeenTime"/>.</summary>
    private double closeTime;

    /// <summary>Raised before the clicked object gets its own OnClick.</summary>
    public event Action<SceneObject>? Clicked;

    /// <summary>How far a finger moves before it drags instead of clicks, in units of a screen 720 high.</summary>
    public float DragThreshold { get; set; } = 10f;

    /// <summary>The finger whose events are being handled, or were handled last.</summary>
    public UiPointer CurrentPointer { get; private set; } = new(Input.MousePointer);

    /// <summary>Where <see cref="CurrentPointer"/> touches, in pixels from the lower left.</summary>
    public Vector2 TouchPosition => CurrentPointer.Position;

    /// <summary>The camera that shows the object under <see cref="CurrentPointer"/>.</summary>
    public UiCamera? CurrentCamera => CurrentPointer.Camera.OrNone();

    /// <summary>The object under the finger that moved last, or under the mouse.</summary>
    public SceneObject? HoveredObject => CurrentPointer.Current.OrNone();

    /// <summary>True while any finger drags something.</summary>
    public bool IsDragging => pointers.Exists(static pointer => pointer.IsDragging);

    /// <summary>The seconds in which the player could see what happens.</summary>
    internal double SeenTime { get; private set; }

    /// <summary>Sends this frame's input events to the objects concerned.</summary>
    internal void HandleInput()
    {
        SeenTime += MathF.Min(world.Clock.RealDelta, LongestFrame);
        foreach (Pointer pointer in world.Input.Pointers)
            Handle(pointer);
        pointers.RemoveAll(static pointer => pointer.IsUp);
        Hover();
        TurnWheel();
        HandleKeys();
    }

    private void Handle(in Pointer input)
    {
        UiPointer pointer = FindPointer(input.Id);
        CurrentPointer = pointer;
        pointer.Position = input.Position;
        pointer.Delta = input.Delta;
        pointer.Current = FindTouched(input.Position, out UiCamera? camera);
        pointer.Camera = camera ?? pointer.Camera;

        if (input.Phase == PointerPhase.Began)
            Press(pointer);
        else if (input.Delta.x != 0f || input.Delta.y != 0f)
            Drag(pointer);
        pointer.IsUp = input.Phase == PointerPhase.Ended;
        if (pointer.IsUp)
            Release(pointer);
    }

    private UiPointer FindPointer(int id)
    {
        foreach (UiPointer known in pointers)
        {
            if (known.Id == id)
                return known;
        }
        UiPointer pointer = id == Input.MousePointer ? mouse : new(id);
        pointers.Add(pointer);
        return pointer;
    }

    private void Press(UiPointer pointer)
    {
        HideTooltip();
        UiRoot? screen = pointer.Current?.GetComponentInParent<UiRoot>();
        pointer.Pressed = NotePress(pointer.Position, screen) ? pointer.Current : null;
        pointer.Dragged = pointer.Pressed;
        pointer.TotalDelta = Vector2.Zero;
        pointer.AllowsClick = true;
        pointer.IsDragging = false;
        FindSurface(pointer.Pressed, null)?.OnTouched();
        Tell(pointer.Pressed, "OnPress", True);
    }

    /// <summary>Remembers a press on a screen, so that quick presses are all meant for the same one.</summary>
    /// <returns>
    /// False for a press on a screen that wasn't shown yet, and for further quick ones just after a screen has opened or
    /// closed: the player doesn't mean what is there now.
    /// </returns>
    private bool NotePress(Vector2 place, UiRoot? screen)
    {
        float scatter = ClickScatter * world.Screen.Height / 720f;
        // The finger came down at any time during the last frame.
        float earliest = world.Clock.RealTime - world.Clock.RealDelta;
        bool isQuick = earliest - pressTime < DoubleClickTime && (place - pressPlace).SqrMagnitude <= scatter * scatter;
        if (!isQuick)
            (firstPressFrame, closeTime) = (world.Clock.FrameCount - 1, double.NegativeInfinity);
        (pressPlace, pressTime, pressedScreen) = (place, world.Clock.RealTime, screen);
        bool isNew = screen?.FirstFrame >= firstPressFrame;
        double changeTime = isNew ? System.Math.Max(screen!.OpenTime, closeTime) : closeTime;
        return SeenTime - changeTime >= TimeToNotice;
    }

    private void Drag(UiPointer pointer)
    {
        pointer.TotalDelta += pointer.Delta;
        if (pointer.Pressed == null)
            return;
        if (!pointer.IsDragging)
        {
            float threshold = DragThreshold * world.Screen.Height / 720f;
            if (pointer.TotalDelta.SqrMagnitude < threshold * threshold)
                return;
            BeginDrag(pointer);
        }
        Tell(pointer.Dragged, "OnDrag", pointer.Delta);
        pointer.Surface?.OnDragMoved(pointer);
        if (pointer.Over == pointer.Current)
            return;
        Tell(pointer.Over, "OnDragOut");
        pointer.Over = pointer.Current;
        Tell(pointer.Over, "OnDragOver");
    }

    /// <summary>Makes a drag of a touch that hasn't moved enough to be one.</summary>
    internal void BeginDrag(UiPointer pointer)
    {
        pointer.IsDragging = true;
        pointer.AllowsClick = false;
        pointer.Delta = pointer.TotalDelta;
        pointer.Over = pointer.Pressed;
        pointer.Surface = FindSurface(pointer.Pressed, pointer);
        pointer.Surface?.OnDragBegan(pointer);
        Tell(pointer.Dragged, "OnDragStart");
    }

    private void Release(UiPointer pointer)
    {
        SceneObject? pressed = pointer.Pressed;
        // What was pressed may have shrunk or slid away under the finger since.
        SceneObject? touched = FindTouched(pointer.Position, pressed, out _);
        SceneObject? dragged = pointer.IsDragging ? pointer.Dragged : null;
        if (pointer.IsDragging)
        {
            Tell(pointer.Over, "OnDragOut");
            // OnDrop comes first, because a dragged copy is destroyed at the end of its drag.
            if (dragged != null && dragged != pointer.Current)
                Tell(pointer.Current, "OnDrop", dragged);
            pointer.Surface?.OnDragEnded(pointer);
            Tell(dragged, "OnDragEnd");
        }
        pointer.IsDragging = false;
        pointer.Surface = null;
        pointer.Pressed = null;
        Tell(pressed, "OnPress", False);
        if (pointer.AllowsClick && pressed == touched)
            Click(pressed);
        pointer.Dragged = null;
    }

    private void Click(SceneObject? target, bool byKeys = false)
    {
        Select(target, byKeys);
        if (target == null || !IsListening(target))
            return;
        bool isSecond = target == lastClicked && world.Clock.RealTime - lastClickTime < DoubleClickTime;
        lastClicked = isSecond ? null : target;
        lastClickTime = world.Clock.RealTime;
        foreach (Action<SceneObject> listener in Delegate.EnumerateInvocationList(Clicked))
            CallGuarded(listener, target);
        Tell(target, "OnClick");
        if (isSecond)
            Tell(target, "OnDoubleClick");
    }

    /// <summary>
    /// The scroll view that contains an object. For a drag it must accept the direction, and no object between them may
    /// handle drags itself.
    /// </summary>
    private static IDragSurface? FindSurface(SceneObject? touched, UiPointer? drag)
    {
        for (Transform? at = Behind(touched)?.Transform; at != null; at = at.Parent)
        {
            if (at.SceneObject.GetComponent<IDragSurface>() is { } surface)
            {
                if (((Component)surface).IsRunning && (drag == null || surface.TakesDrag(drag.TotalDelta)))
                    return surface;
                continue;
            }
            if (drag != null && WantsDrag(at.SceneObject, drag))
                return null;
        }
        return null;
    }

    private static SceneObject? Behind(SceneObject? touched) =>
        touched?.GetComponent<TouchArea>()?.Behind.OrNone() ?? touched;

    private static bool WantsDrag(SceneObject item, UiPointer drag)
    {
        if (item.GetComponent<IDragTaker>() is { } taker)
            return taker.TakesDrag(drag);
        return item.GetComponent<EventListener>()?.OnDrag != null || item.HasReceiver("OnDrag");
    }

    /// <summary>Updates the object under the unpressed mouse. Without a mouse its position stays zero.</summary>
    private void Hover()
    {
        Vector2 position = world.Input.MousePosition;
        if (pointers.Count > 0 || position.Equals(Vector2.Zero))
            return;
        if (seenAreas != AreaVersion || !position.Equals(mouse.Position))
        {
            seenAreas = AreaVersion;
            mouse.Position = position;
            mouse.Current = FindTouched(position, out UiCamera? camera);
            mouse.Camera = camera;
            CurrentPointer = mouse;
        }
        if (mouse.Current == hovered)
            return;
        HideTooltip();
        Tell(hovered, "OnHover", False);
        hovered = mouse.Current;
        hoverTime = world.Clock.RealTime;
        Tell(hovered, "OnHover", True);
    }

    private void TurnWheel()
    {
        float way = world.Input.Scroll.y;
        if (way == 0f || HoveredObject is not { } target)
            return;
        Tell(target, "OnScroll", way);
        FindSurface(target, null)?.OnWheel(way);
    }

    /// <summary>Sends an event to an object, unless it is destroyed, inactive or a disabled control.</summary>
    private static void Tell(SceneObject? target, string message, object? argument = null)
    {
        if (target != null && IsListening(target))
            target.SendMessage(message, argument);
    }

    private static bool IsListening(SceneObject target) =>
        !target.IsDestroyed
        && target.ActiveInHierarchy
        && target.GetComponent<IControl>() is not Component { Enabled: false };

    private static void CallGuarded(Action<SceneObject> listener, SceneObject target)
    {
        try
        {
            listener(target);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, target.Path);
        }
    }
}
