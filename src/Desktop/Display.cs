using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop;

/// <summary>Asks whether a window can be opened: the library that opens it ends the process if not.</summary>
internal static class Display
{
    /// <summary>The reason why no window can be opened; null if one can.</summary>
    public static string? FindProblem()
    {
        if (!NativeLibrary.TryLoad("raylib", typeof(Raylib).Assembly, searchPath: null, out _))
            return "A part of the game is missing. Unpack its whole folder, and start it there.";
        return FindScreenProblem() is { } reason
            ? $"{reason} '{CommandLine.Command} --headless' runs without one."
            : null;
    }

    private static string? FindScreenProblem()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        try
        {
            nint display = XOpenDisplay(0);
            if (display == 0)
                return "There is no screen to open a window on (DISPLAY names none that answers).";
            // Never closed: some screens end or start anew when their last program leaves, and the window isn't open yet.
            bool canDraw = XQueryExtension(display, "GLX", out _, out _, out _) != 0;
            return canDraw ? null : "The screen offers no OpenGL (GLX).";
        }
        catch (DllNotFoundException)
        {
            return "The library libX11 is missing.";
        }
    }

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6", CharSet = CharSet.Ansi, BestFitMapping = false, ThrowOnUnmappableChar = true)]
    private static extern int XQueryExtension(nint display, string name, out int a, out int b, out int c);
}
