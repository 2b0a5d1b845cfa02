using System.Numerics;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Reports every click, every notch of the wheel and every event of the keyboard, in the order in which the system sent
/// them. The window library only stores the state once per frame, which loses quick clicks, and keeps keys and letters
/// apart.
/// </summary>
internal static unsafe partial class InputEvents
{
    public interface IListener
    {
        /// <param name="button">Which one.</param>
        /// <param name="isDown">True for a press, false for a release.</param>
        /// <param name="place">In pixels from the window's upper left.</param>
        void OnButton(MouseButton button, bool isDown, Vector2 place);

        /// <param name="way">In notches; up, away and to the left are positive.</param>
        void OnWheel(Vector2 way);

        /// <summary>The library has looked for events once more in this frame.</summary>
        void OnPolled();

        /// <summary>The library has just taken in a single event of the keyboard.</summary>
        /// <param name="letter">What a pressed key writes on the player's keyboard, if that is a letter from A to Z.</param>
        void OnKeyboard(char? letter);
    }

    private static IListener listener = null!;

    /// <summary>Starts listening on the open window; false if the system doesn't support it.</summary>
    public static bool TryListen(IListener newListener)
    {
        listener = newListener;
        try
        {
            return OperatingSystem.IsWindows() ? Windows.TryListen()
                : OperatingSystem.IsLinux() ? X11.TryListen()
                : false;
        }
        catch (Exception exception) when (exception is DllNotFoundException or EntryPointNotFoundException)
        {
            return false;
        }
    }

    /// <summary>Reports what has waited for the frame.</summary>
    public static void Deliver() => X11.Deliver();
}
