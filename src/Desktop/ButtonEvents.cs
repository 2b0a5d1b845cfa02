using System.Numerics;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Every press and release of a mouse button, as the system reports them to the window. The window's library keeps only
/// how the buttons stand once a frame: a quick click in a slow frame would leave no trace.
/// </summary>
internal static unsafe partial class ButtonEvents
{
    /// <param name="Button">Which one.</param>
    /// <param name="IsDown">Pressed, not released.</param>
    /// <param name="Place">In pixels from the window's upper left.</param>
    public readonly record struct ButtonEvent(MouseButton Button, bool IsDown, Vector2 Place);

    private static readonly Queue<ButtonEvent> Waiting = new();

    /// <summary>Begins with the window that is open; false on a system where nobody can listen.</summary>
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

    /// <summary>The next one in the order of happening.</summary>
    public static bool TryTake(out ButtonEvent next) => Waiting.TryDequeue(out next);
}
