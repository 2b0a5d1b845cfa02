using System.Text;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Forwards the window's key and mouse events to the game, even those between two frames.</summary>
internal sealed class WindowInput : InputEvents.IListener
{
    private static readonly Dictionary<KeyboardKey, Key> Keys = FindKeys();

    private static readonly Dictionary<MouseButton, Key> Buttons = new()
    {
        [MouseButton.Left] = Key.Mouse0,
        [MouseButton.Right] = Key.Mouse1,
        [MouseButton.Middle] = Key.Mouse2,
    };

    private readonly Input input;
    private readonly World world;
    private readonly HashSet<KeyboardKey> held = [];
    private readonly bool hearsEvents;
    private System.Numerics.Vector2 mouse = new(-1f);
    private bool hadFocus;

    public WindowInput(World world)
    {
        this.world = world;
        input = world.Input;
        hearsEvents = InputEvents.TryListen(this);
    }

    /// <summary>The player has closed the window.</summary>
    public bool HasClosed { get; private set; }

    public void Read()
    {
        // What the library knows is read first, since it forgets that when it looks for further events.
        ReadState();
        ReadKeyboard(null);
        InputEvents.Deliver();
        ReadButtons();
        MoveMouse(Raylib.GetMousePosition());
    }

    void InputEvents.IListener.OnPolled() => ReadState();

    void InputEvents.IListener.OnKeyboard(char? letter) => ReadKeyboard(letter);

    void InputEvents.IListener.OnButton(MouseButton button, bool isDown, System.Numerics.Vector2 place)
    {
        MoveMouse(place);
        Turn(button, isDown);
    }

    void InputEvents.IListener.OnWheel(System.Numerics.Vector2 way) => TurnWheel(way);

    /// <summary>Reads what the library keeps until it looks for events again.</summary>
    private void ReadState()
    {
        HasClosed |= Raylib.WindowShouldClose();
        if (!hearsEvents)
            TurnWheel(Raylib.GetMouseWheelMoveV()); // Its latest notch only.
    }

    private void TurnWheel(System.Numerics.Vector2 way)
    {
        if (way != default)
            input.TurnWheel(new(way.X, way.Y));
    }

    private void ReadKeyboard(char? letter)
    {
        ReadLetters(); // Before the keys, so that Enter submits a text with its last letter.
        ReadKeys(letter);
    }

    private void ReadLetters()
    {
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
        {
            if (Rune.IsValid(letter))
                input.Type(new Rune(letter).ToString());
        }
    }

    private void ReadButtons()
    {
        bool hasFocus = Raylib.IsWindowFocused();
        bool isLosingFocus = hadFocus && !hasFocus; // The releases may go to another window.
        foreach (MouseButton button in Buttons.Keys)
        {
            if (!hearsEvents && Raylib.IsMouseButtonPressed(button))
                Turn(button, true);
            if (isLosingFocus || !hearsEvents && Raylib.IsMouseButtonReleased(button))
                Turn(button, false);
        }
        hadFocus = hasFocus;
    }

    private void Turn(MouseButton button, bool isDown)
    {
        if (isDown)
            input.Press(Buttons[button]);
        else
            input.Release(Buttons[button]);
    }

    private void MoveMouse(System.Numerics.Vector2 place)
    {
        if (place == mouse)
            return;
        mouse = place;
        // The system's coordinates are in points; a high-resolution screen has several pixels per point.
        float pixelsPerPoint = (float)Raylib.GetRenderWidth() / Raylib.GetScreenWidth();
        place *= pixelsPerPoint;
        input.MoveMouse(new(place.X, Raylib.GetRenderHeight() - place.Y - world.Screen.BarHeight));
    }

    /// <summary>Reads the library's queue of pressed keys, and releases those that are no longer down.</summary>
    private void ReadKeys(char? letter)
    {
        for (int code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())
        {
            if (!Keys.TryGetValue((KeyboardKey)code, out Key key))
                continue;
            if (!held.Add((KeyboardKey)code))
                input.Release(key);
            input.Press(key, letter is { } known ? Key.A + (known - 'A') : key);
        }
        foreach ((KeyboardKey from, Key to) in Keys)
        {
            if (Raylib.IsKeyUp(from) && held.Remove(from))
                input.Release(to);
        }
    }

    /// <summary>Maps the library's keys to the engine's, most of which have the same name.</summary>
    private static Dictionary<KeyboardKey, Key> FindKeys()
    {
        var found = new Dictionary<KeyboardKey, Key>();
        foreach (KeyboardKey from in Enum.GetValues<KeyboardKey>().Distinct())
        {
            string name = from switch
            {
                >= KeyboardKey.Zero and <= KeyboardKey.Nine => "Digit" + (from - KeyboardKey.Zero),
                KeyboardKey.KpEnter => nameof(Key.Enter),
                _ => from.ToString(),
            };
            if (Enum.TryParse(name, out Key to) && to != Key.None)
                found.Add(from, to);
        }
        return found;
    }
}
