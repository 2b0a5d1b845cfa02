using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Keeps the screen from turning off, on Windows only; elsewhere the system's settings apply.</summary>
internal static class SystemSleep
{
    private const uint FromNowOn = 0x8000_0000;
    private const uint ScreenIsNeeded = 2;

    public static void Prevent(bool prevents)
    {
        if (OperatingSystem.IsWindows())
            SetThreadExecutionState(prevents ? FromNowOn | ScreenIsNeeded : FromNowOn);
    }

    [DllImport("kernel32.dll")]
    private static extern uint SetThreadExecutionState(uint state);
}
