using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>What the window's library has to say goes to the game's log, as far as it matters.</summary>
internal static unsafe class RaylibLog
{
    public static void Connect()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Write(int level, sbyte* text, sbyte* arguments)
    {
        string message = Logging.GetLogMessage((nint)text, (nint)arguments);
        if (!Raylib.IsWindowReady() && IsFailure(message))
            NoWindow.End("The window could not be opened: the graphics driver offers no OpenGL 3.3.");
        if (level >= (int)TraceLogLevel.Error)
            Log.Error(message);
        else
            Log.Info(message);
    }

    /// <summary>
    /// Whether there will be no window: the library goes on without one, and crashes. What it says while it opens one is about
    /// OpenGL, by any of its names (GLX, WGL, NSGL), only if that can't be had.
    /// </summary>
    private static bool IsFailure(string message) =>
        message.StartsWith("GLFW: Failed to initialize")
        || message.StartsWith("PLATFORM: Failed to initialize")
        || message.StartsWith("GLFW: Error") && message.LastIndexOf("GL") > 0;
}
