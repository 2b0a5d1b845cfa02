using System.Runtime.InteropServices;
using Engine;

namespace Desktop;

/// <summary>Detects whether the machine has a touch screen. Touches reach the window as mouse events.</summary>
internal static class TouchScreen
{
    private const int MaxFingers = 95;
    private const string LinuxDevices = "/proc/bus/input/devices";

    /// <summary>How Linux marks input devices that are touched directly on the screen.</summary>
    private const string IsDirect = "B: PROP=2";

    public static bool IsPresent =>
        OperatingSystem.IsWindows()
            ? GetSystemMetrics(MaxFingers) > 0
            : SystemFile.Read(LinuxDevices).Split('\n').Contains(IsDirect);

    [DllImport("user32")]
    private static extern int GetSystemMetrics(int index);
}
