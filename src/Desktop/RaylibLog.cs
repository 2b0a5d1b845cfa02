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
        if (level >= (int)TraceLogLevel.Error)
            Log.Error(message);
        else
            Log.Info(message);
    }
}
