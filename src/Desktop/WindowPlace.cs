using System.Numerics;
using Raylib_cs;

namespace Desktop;

/// <summary>Gives the window a size that suits the player's monitor.</summary>
internal static class WindowPlace
{
    // The shape of the picture, in equal parts.
    private const int Wide = 16;
    private const int High = 9;

    // Two thirds of the monitor are enough, except where letters would be hard to read.
    private const float Share = 2f / 3f;
    private const int LeastHeight = 720;

    // The rest is for task bars and the window's own title bar.
    private const float FreeShare = 0.9f;

    /// <summary>
    /// Sizes and centres a hidden window, and shows it. On a small monitor it fills all that is free; the system knows what
    /// that is.
    /// </summary>
    public static void Show()
    {
        int monitor = Raylib.GetCurrentMonitor();
        var room = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        if (room.Y > 0f) // The library may know none.
            FitInto(Raylib.GetMonitorPosition(monitor), room);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
    }

    /// <summary>The size for a monitor: as large as it may be, but never larger than the monitor.</summary>
    internal static (int Width, int Height) Choose(int monitorWidth, int monitorHeight)
    {
        int largest = Math.Min(monitorHeight, monitorWidth * High / Wide);
        int height = Math.Min(largest, Math.Max(LeastHeight, (int)(largest * Share)));
        return (height * Wide / High, height);
    }

    private static void FitInto(Vector2 monitor, Vector2 room)
    {
        (int width, int height) = Choose((int)room.X, (int)room.Y);
        Vector2 corner = monitor + (room - new Vector2(width, height)) / 2f;
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
        if (width > room.X * FreeShare || height > room.Y * FreeShare)
            Raylib.MaximizeWindow();
    }
}
