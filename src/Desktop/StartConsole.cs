using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// The console that the program was started from. On Windows a program with a window of its own isn't connected to it at
/// first, and has none when it was started by a double click.
/// </summary>
internal static class StartConsole
{
    private const uint OfParent = uint.MaxValue;
    private const int ErrorStream = -12;
    private const uint WithErrorSign = 0x10;

    private static bool isThere = true;

    /// <summary>Connects to the console. Call it before anything is written.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            isThere = AttachConsole(OfParent) || GetStdHandle(ErrorStream) is not (0 or -1);
    }

    /// <summary>Says why the game doesn't start: on the console, or in a message box if there is none.</summary>
    public static void Complain(string reason)
    {
        if (isThere)
            Console.Error.WriteLine(reason);
        else
            _ = MessageBox(0, reason, GameWindow.Title, WithErrorSign);
    }

    [DllImport("kernel32.dll")]
    private static extern bool AttachConsole(uint process);

    [DllImport("kernel32.dll")]
    private static extern nint GetStdHandle(int stream);

    [DllImport("user32.dll", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, uint kind);
}
