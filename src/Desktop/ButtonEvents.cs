using System.Numerics;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// A queue of every press and release of a mouse button, as the system reports them. The window library only stores the
/// state once per frame, which loses quick clicks in slow frames.
/// </summary>
internal static unsafe partial class ButtonEvents
{
    /// <param name="Button">Which one.</param>
    /// <param name="IsDown">True for a press, false for a release.</param>
    /// <param name="Place">In pixels from the window's upper left.</param>
    public readonly record struct ButtonEvent(MouseButton Button, bool IsDown, Vector2 Place);

    private static readonly Queue<ButtonEvent> Waiting = new();

    /// <summary>Starts listening on the open window; false if the system doesn't support it.</summary>
    public static bool TryListen()
    {
        Waiting.Clear();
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

    /// <summary>Takes the next event from the queue, oldest first.</summary>
    public static bool TryTake(out ButtonEvent next) => Waiting.TryDequeue(out next);
}
