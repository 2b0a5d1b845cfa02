using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>Forwards the window library's messages to the game's log, if they are important.</summary>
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
        if (!Raylib.IsWindowReady() && FindFailure(message) is { } reason)
            NoWindow.End($"The window could not be opened: {reason}.");
        if (level >= (int)TraceLogLevel.Error)
            Log.Error(message);
        else
            Log.Info(message);
    }

    /// <summary>
    /// Why the window can't be opened, if a message means that: the library would crash after it. While it opens the
    /// window, it mentions OpenGL (as GLX, WGL or NSGL) only if that isn't available.
    /// </summary>
    private static string? FindFailure(string message)
    {
        if (message.StartsWith("GLFW: Failed") && message.Contains("monitor", StringComparison.OrdinalIgnoreCase))
            return "no monitor is connected or turned on";
        bool isFailure =
            message.StartsWith("GLFW: Failed to initialize")
            || message.StartsWith("PLATFORM: Failed to initialize")
            || message.StartsWith("GLFW: Error") && message.LastIndexOf("GL") > 0;
        return isFailure ? "the graphics driver offers no OpenGL 3.3" : null;
    }
}
