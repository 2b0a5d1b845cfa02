using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Whether the machine has a screen that feels fingers. What they do reaches the window as the mouse.</summary>
internal static class TouchScreen
{
    private const int MaxFingers = 95;
    private const string LinuxDevices = "/proc/bus/input/devices";

    /// <summary>How the system marks a device that is touched where it shows.</summary>
    private const string IsDirect = "B: PROP=2";

    public static bool IsPresent =>
        OperatingSystem.IsWindows()
            ? GetSystemMetrics(MaxFingers) > 0
            : File.Exists(LinuxDevices) && File.ReadLines(LinuxDevices).Contains(IsDirect);

    [DllImport("user32")]
    private static extern int GetSystemMetrics(int index);
}
