using System.Text;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Forwards the window's key and mouse events to the game, even those between two frames.</summary>
internal sealed class WindowInput(World world)
{
    private static readonly Dictionary<KeyboardKey, Key> Keys = FindKeys();

    private static readonly Dictionary<MouseButton, Key> Buttons = new()
    {
        [MouseButton.Left] = Key.Mouse0,
        [MouseButton.Right] = Key.Mouse1,
        [MouseButton.Middle] = Key.Mouse2,
    };

    private readonly Input input = world.Input;
    private readonly HashSet<KeyboardKey> held = [];
    private readonly bool hearsButtons = ButtonEvents.TryListen();
    private System.Numerics.Vector2 mouse = new(-1f);
    private bool hadFocus;

    public void Read()
    {
        ReadButtons();
        MoveMouse(Raylib.GetMousePosition());
        System.Numerics.Vector2 wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != default)
            input.TurnWheel(new(wheel.X, wheel.Y));
        ReadLetters(); // Before the keys, so that Enter submits a text with its last letter.
        ReadKeys();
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
        while (ButtonEvents.TryTake(out ButtonEvents.ButtonEvent next))
        {
            MoveMouse(next.Place);
            Turn(next.Button, next.IsDown);
        }
        bool hasFocus = Raylib.IsWindowFocused();
        bool isLosingFocus = hadFocus && !hasFocus; // The releases may go to another window.
        foreach (MouseButton button in Buttons.Keys)
        {
            if (!hearsButtons && Raylib.IsMouseButtonPressed(button))
                Turn(button, true);
            if (isLosingFocus || !hearsButtons && Raylib.IsMouseButtonReleased(button))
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
    private void ReadKeys()
    {
        for (int code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())
        {
            if (!Keys.TryGetValue((KeyboardKey)code, out Key key))
                continue;
            if (!held.Add((KeyboardKey)code))
                input.Release(key);
            input.Press(key);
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
