using System.Text;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Hands the window's keys and mouse on to the game.</summary>
internal sealed class WindowInput(Input input)
{
    private static readonly (KeyboardKey From, Key To)[] Keys = [.. FindKeys()];

    private static readonly (MouseButton From, Key To)[] Buttons =
    [
        (MouseButton.Left, Key.Mouse0),
        (MouseButton.Right, Key.Mouse1),
        (MouseButton.Middle, Key.Mouse2),
    ];

    private System.Numerics.Vector2 mouse = new(-1f);

    public void Read()
    {
        ReadMouse();
        foreach ((KeyboardKey from, Key to) in Keys)
        {
            if (Raylib.IsKeyPressed(from))
                input.Press(to);
            if (Raylib.IsKeyReleased(from))
                input.Release(to);
        }
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
        {
            if (Rune.IsValid(letter))
                input.Type(new Rune(letter).ToString());
        }
    }

    private void ReadMouse()
    {
        System.Numerics.Vector2 place = Raylib.GetMousePosition();
        if (place != mouse)
        {
            mouse = place;
            input.MoveMouse(new(place.X, Raylib.GetScreenHeight() - place.Y));
        }
        foreach ((MouseButton from, Key to) in Buttons)
        {
            if (Raylib.IsMouseButtonPressed(from))
                input.Press(to);
            if (Raylib.IsMouseButtonReleased(from))
                input.Release(to);
        }
        System.Numerics.Vector2 wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != default)
            input.TurnWheel(new(wheel.X, wheel.Y));
    }

    /// <summary>Most keys have the same name on both sides.</summary>
    private static IEnumerable<(KeyboardKey, Key)> FindKeys()
    {
        foreach (KeyboardKey from in Enum.GetValues<KeyboardKey>().Distinct())
        {
            string name = from switch
            {
                >= KeyboardKey.Zero and <= KeyboardKey.Nine => "Digit" + (from - KeyboardKey.Zero),
                KeyboardKey.KpEnter => nameof(Key.Enter),
                _ => from.ToString(),
            };
            if (Enum.TryParse(name, out Key to) && to != Key.None)
                yield return (from, to);
        }
    }
}
