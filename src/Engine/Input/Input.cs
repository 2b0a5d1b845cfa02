using System.Text;

namespace Engine;

/// <summary>
/// Pointers, keys and the mouse. The window or a test may feed events at any time; they take effect in the next frame.
/// Several changes of one key or pointer are spread over as many frames, so that no short tap is lost.
/// </summary>
public sealed class Input
{
    /// <summary>The pointer that the left mouse button presses down.</summary>
    public const int MousePointer = 0;

    private static readonly int KeyCount = Enum.GetValues<Key>().Length;

    /// <summary>
    /// Keys that may move the keyboard's focus. They share no frame with letters and other keys, since those of a frame go
    /// to one place.
    /// </summary>
    private static readonly Key[] FocusKeys = [Key.Tab, Key.Enter, Key.Escape];

    /// <summary>How many presses of a letter, a digit or Space wait for their frames.</summary>
    private const int MostTaps = 2;

    private readonly List<Event> waiting = [];
    private readonly List<Pointer> pointers = [];
    private readonly List<KeyEvent> keyEvents = [];
    private readonly bool[] held = new bool[KeyCount];
    private readonly bool[] changed = new bool[KeyCount];

    /// <summary>Keys whose release waits for the next frame, so that a press after it has to wait as well.</summary>
    private readonly bool[] releasesLater = new bool[KeyCount];

    /// <summary>The keys that are down according to all events so far, even those that wait.</summary>
    private readonly HashSet<Key> fed = [];
    private readonly StringBuilder typed = new();
    private Vector2 latestMousePosition;

    private enum EventKind
    {
        KeyDown,
        KeyUp,
        Typed,
        MouseMoved,
        Scrolled,
        PointerDown,
        PointerMoved,
        PointerUp,
    }

    private readonly record struct Event(EventKind Kind, int Id, Vector2 Position = default)
    {
        public Key Letter { get; init; }
        public KeyModifiers Modifiers { get; init; }
    }

    /// <summary>The fingers on the screen in the order of touching, with those lifted in this frame.</summary>
    public IReadOnlyList<Pointer> Pointers => pointers;

    /// <summary>Where the mouse is, in pixels from the lower left.</summary>
    public Vector2 MousePosition { get; private set; }

    /// <summary>How far the wheel turned in this frame; up and away are positive.</summary>
    public Vector2 Scroll { get; private set; }

    /// <summary>The text typed in this frame.</summary>
    public string Typed { get; private set; } = "";

    public Clipboard Clipboard { get; set; } = new();

    /// <summary>The device that the game believes it runs on: a phone, even on a desktop.</summary>
    public PlatformKind Platform { get; set; } = PlatformKind.Android;

    /// <summary>The left mouse button acts as the first finger.</summary>
    public bool MouseIsPointer { get; set; } = true;

    /// <summary>The device has a touch screen. Without one the mouse acts as the only finger.</summary>
    public bool HasTouch { get; set; }

    /// <summary>Switches the gyroscope, which takes power.</summary>
    public bool MeasuresRotation { get; set; }

    /// <summary>How fast the device turns around its own axes, in radians a second; zero while nothing measures it.</summary>
    public Vector3 RotationRate
    {
        get => MeasuresRotation ? field : Vector3.Zero;
        set;
    }

    /// <summary>The keys that went down or up in this frame, in their order, for shortcuts.</summary>
    public IReadOnlyList<KeyEvent> KeyEvents => keyEvents;

    public bool IsHeld(Key key) => held[(int)key];

    /// <summary>Whether a key went down in this frame.</summary>
    public bool IsPressed(Key key) => changed[(int)key] && held[(int)key];

    /// <summary>Whether a key went up in this frame.</summary>
    public bool IsReleased(Key key) => changed[(int)key] && !held[(int)key];

    public Pointer? FindPointer(int id)
    {
        int index = IndexOf(id);
        return index < 0 ? null : pointers[index];
    }

    public void Press(Key key) => Press(key, key);

    /// <param name="key">By its place.</param>
    /// <param name="letter">See <see cref="KeyEvent.Letter"/>.</param>
    public void Press(Key key, Key letter)
    {
        if (!fed.Add(key))
            return; // Key repeat.
        var press = new Event(EventKind.KeyDown, (int)key) { Letter = letter, Modifiers = FedModifiers() };
        if (IsTap(press))
            DropOldestTap(press.Id);
        waiting.Add(press);
        if (key == Key.Mouse0 && MouseIsPointer)
            PressPointer(MousePointer, latestMousePosition);
    }

    public void Release(Key key)
    {
        fed.Remove(key);
        waiting.Add(new(EventKind.KeyUp, (int)key) { Letter = key, Modifiers = FedModifiers() });
        if (key == Key.Mouse0)
            ReleasePointer(MousePointer);
    }

    public void Type(string text)
    {
        foreach (Rune rune in text.EnumerateRunes())
            waiting.Add(new(EventKind.Typed, rune.Value));
    }

    public void MoveMouse(Vector2 position)
    {
        latestMousePosition = position;
        waiting.Add(new(EventKind.MouseMoved, 0, position));
        if (MouseIsPointer)
            MovePointer(MousePointer, position);
    }

    public void TurnWheel(Vector2 way) => waiting.Add(new(EventKind.Scrolled, 0, way));

    /// <summary>Begins a touch. Keys may also simulate one, with an id of their own.</summary>
    public void PressPointer(int id, Vector2 position) => waiting.Add(new(EventKind.PointerDown, id, position));

    public void MovePointer(int id, Vector2 position) => waiting.Add(new(EventKind.PointerMoved, id, position));

    public void ReleasePointer(int id) => waiting.Add(new(EventKind.PointerUp, id));

    /// <summary>
    /// Applies the queued events. A second change of a key or pointer waits for the next frame, with all that follows; a
    /// release waits alone, so that many letters can be typed in one frame.
    /// </summary>
    internal void BeginFrame()
    {
        EndLastFrame();
        int left = 0;
        int next = 0;
        for (; next < waiting.Count; next++)
        {
            if (TryTake(waiting[next]))
                continue;
            if (waiting[next].Kind != EventKind.KeyUp)
                break;
            releasesLater[waiting[next].Id] = true;
            waiting[left++] = waiting[next];
        }
        waiting.RemoveRange(left, next - left);
        if (typed.Length > 0)
            Typed = typed.ToString();
    }

    private void EndLastFrame()
    {
        Array.Clear(changed);
        Array.Clear(releasesLater);
        keyEvents.Clear();
        Scroll = Vector2.Zero;
        Typed = "";
        typed.Clear();
        pointers.RemoveAll(static pointer => pointer.Phase == PointerPhase.Ended);
        for (int i = 0; i < pointers.Count; i++)
            pointers[i] = pointers[i] with { Phase = PointerPhase.Stationary, Delta = Vector2.Zero };
    }

    /// <summary>False when the event has to wait for the next frame.</summary>
    private bool TryTake(Event next)
    {
        switch (next.Kind)
        {
            case EventKind.KeyDown:
            case EventKind.KeyUp:
                return TryTurn(next);
            case EventKind.Typed when FocusKeys.Any(IsPressed):
                return false;
            case EventKind.Typed:
                typed.Append(new Rune(next.Id));
                return true;
            case EventKind.MouseMoved:
                MousePosition = next.Position;
                return true;
            case EventKind.Scrolled:
                Scroll += next.Position;
                return true;
            default:
                return TryTakePointer(next);
        }
    }

    private bool TryTurn(Event next)
    {
        (int key, bool down) = (next.Id, next.Kind == EventKind.KeyDown);
        if (held[key] == down && !releasesLater[key])
            return true; // A release without a press.
        if (changed[key] || down && !FitsIntoFrame((Key)key))
            return false;
        held[key] = down;
        changed[key] = true;
        keyEvents.Add(new((Key)key, down, next.Modifiers) { Letter = next.Letter, TypedBefore = typed.Length });
        return true;
    }

    private bool FitsIntoFrame(Key pressed) =>
        FocusKeys.Contains(pressed)
            ? typed.Length == 0 && !keyEvents.Exists(IsStroke)
            : pressed <= Key.Mouse2 || !FocusKeys.Any(IsPressed);

    private static bool IsStroke(KeyEvent change) => change is { IsDown: true, Key: > Key.Mouse2 };

    /// <summary>
    /// On a slow machine, who hammers a key presses it faster than it can go down and up in frames. His next key would
    /// wait for all those presses, so only the latest count.
    /// </summary>
    private void DropOldestTap(int key)
    {
        if (waiting.Count(IsWaiting) < MostTaps)
            return;
        int press = waiting.FindIndex(IsWaiting);
        waiting.RemoveAt(press);
        waiting.RemoveAt(waiting.FindIndex(press, each => each.Kind == EventKind.KeyUp && each.Id == key));

        bool IsWaiting(Event each) => each.Id == key && IsTap(each);
    }

    /// <summary>
    /// Whether an event is one of the presses with which one plays. Those that edit a text all count; its letters are
    /// events of their own.
    /// </summary>
    private static bool IsTap(Event change) =>
        change is { Kind: EventKind.KeyDown, Modifiers: KeyModifiers.None or KeyModifiers.Shift }
        && (Key)change.Id is >= Key.A and <= Key.Digit9 or Key.Space;

    private KeyModifiers FedModifiers() =>
        (fed.Contains(Key.LeftShift) || fed.Contains(Key.RightShift) ? KeyModifiers.Shift : 0)
        | (fed.Contains(Key.LeftControl) || fed.Contains(Key.RightControl) ? KeyModifiers.Control : 0)
        | (fed.Contains(Key.LeftAlt) || fed.Contains(Key.RightAlt) ? KeyModifiers.Alt : 0);

    private bool TryTakePointer(Event next)
    {
        int index = IndexOf(next.Id);
        if (index < 0)
        {
            if (next.Kind == EventKind.PointerDown)
                pointers.Add(new(next.Id, PointerPhase.Began, next.Position, Vector2.Zero));
            return true;
        }
        Pointer pointer = pointers[index];
        if (pointer.Phase is PointerPhase.Began or PointerPhase.Ended)
            return false;
        pointers[index] = next.Kind switch
        {
            EventKind.PointerMoved => Moved(pointer, next.Position),
            EventKind.PointerUp => pointer with { Phase = PointerPhase.Ended },
            _ => pointer,
        };
        return true;
    }

    private static Pointer Moved(Pointer pointer, Vector2 position)
    {
        Vector2 way = position - pointer.Position;
        return way == Vector2.Zero
            ? pointer
            : pointer with
            {
                Phase = PointerPhase.Moved,
                Position = position,
                Delta = pointer.Delta + way,
            };
    }

    private int IndexOf(int id)
    {
        for (int i = 0; i < pointers.Count; i++)
        {
            if (pointers[i].Id == id)
                return i;
        }
        return -1;
    }
}
