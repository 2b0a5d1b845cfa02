/*
 * Plays a user's keys and clicks by sending made-up X events to one window over a connection of
 * its own. The constructor searches the window tree for the title and throws if it is missing, so
 * the window must exist first. TapKey, Hold and Click build bare events; Send fills in what they
 * share and waits for the server, so that events arrive in the order of the calls.
 */
using System.Runtime.InteropServices;

/// <summary>Types and clicks as a person does: through the X server, at the window of a name.</summary>
internal sealed class XHand : IDisposable
{
    /// <summary>
    /// In X the release of a key or button has the number after its press, hence the + 1 below.
    /// </summary>
    private const int KeyPress = 2;
    private const int ButtonPress = 4;

    /// <summary>The fields of Xlib's XEvent that key and button events need.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct XEvent
    {
        /// <summary>
        /// The offsets hold where a C long has eight bytes; Xlib pads its event to 24 longs, and 24
        /// x 8 = 192.
        /// </summary>
        [FieldOffset(0)]
        public int Type;

        [FieldOffset(32)]
        public nint Window;

        [FieldOffset(40)]
        public nint Root;

        [FieldOffset(56)]
        public nint Time;

        [FieldOffset(64)]
        public int X;

        [FieldOffset(68)]
        public int Y;

        [FieldOffset(80)]
        public uint Modifiers;

        /// <summary>
        /// Key and button events share this layout: here lies the keycode for one, the button's
        /// number for the other.
        /// </summary>
        [FieldOffset(84)]
        public uint Code;

        [FieldOffset(88)]
        public int IsSameScreen;
    }

    private readonly nint display = XOpenDisplay(0);
    private readonly nint root;
    private readonly nint window;
    /// <summary>
    /// Counts up with each event sent, so later events bear later times.
    /// </summary>
    private int time = 1;
    private uint modifiers;

    public XHand(string windowName)
    {
        root = XDefaultRootWindow(display);
        window = Find(root, windowName) ?? throw new InvalidOperationException($"No window is called {windowName}");
    }

    /// <summary>Presses a key and lets it go at once.</summary>
    public void TapKey(char letter)
    {
        // For Latin letters the character's code is also its X keysym. The keycode names only the
        // key: a capital letter would be sent without Shift.
        uint code = XKeysymToKeycode(display, letter);
        Send(new() { Type = KeyPress, Code = code });
        Send(new() { Type = KeyPress + 1, Code = code });
    }

    /// <summary>Does something while a key is held.</summary>
    public void Hold(char key, Action action)
    {
        uint code = XKeysymToKeycode(display, key);
        Send(new() { Type = KeyPress, Code = code });
        // Each X event states the modifiers held with it, so the key's own press is not enough for
        // the events in between; 4 is the bit for Control, and other keys add none.
        modifiers = key == '\uFFE3' ? 4u : 0u;
        action();
        modifiers = 0;
        Send(new() { Type = KeyPress + 1, Code = code });
    }

    /// <summary>Clicks at a pixel, counted from the upper left.</summary>
    /// <param name="button">The left one, or a notch of the wheel.</param>
    public void Click(int x, int y, uint button = 1)
    {
        for (int type = ButtonPress; type <= ButtonPress + 1; type++)
        {
            Send(
                new()
                {
                    Type = type,
                    Code = button,
                    X = x,
                    Y = y,
                }
            );
        }
    }

    public void Dispose() => _ = XCloseDisplay(display);

    private void Send(XEvent sent)
    {
        (sent.Window, sent.Root, sent.Time, sent.IsSameScreen, sent.Modifiers) = (window, root, time++, 1, modifiers);
        // With an empty mask the event goes to the client that created the window, whatever events
        // it has selected.
        _ = XSendEvent(display, window, 0, 0, sent);
        // Flushes the request and waits until the server has handled it, so the event is sent
        // before the caller steps the window; 0 keeps queued events.
        _ = XSync(display, 0);
    }

    /// <summary>
    /// Looks at a window before its children, depth first, and gives null if neither it nor
    /// anything below has the name.
    /// </summary>
    private nint? Find(nint top, string name)
    {
        if (XFetchName(display, top, out nint text) != 0)
        {
            string? found = Marshal.PtrToStringUTF8(text);
            // Xlib allocated the text, so it is freed here, after being copied into a string.
            _ = XFree(text);
            if (found == name)
                return top;
        }
        if (XQueryTree(display, top, out _, out _, out nint children, out int count) == 0 || children == 0)
            return null;
        var windows = new nint[count];
        Marshal.Copy(children, windows, 0, count);
        _ = XFree(children);
        // Select is lazy, so the search ends at the first branch with a match.
        return windows.Select(child => Find(child, name)).FirstOrDefault(found => found != null);
    }

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    private static extern int XCloseDisplay(nint display);

    [DllImport("libX11.so.6")]
    private static extern nint XDefaultRootWindow(nint display);

    [DllImport("libX11.so.6")]
    private static extern byte XKeysymToKeycode(nint display, nint symbol);

    [DllImport("libX11.so.6")]
    private static extern int XSendEvent(nint display, nint window, int propagate, nint mask, in XEvent sent);

    [DllImport("libX11.so.6")]
    private static extern int XSync(nint display, int discard);

    [DllImport("libX11.so.6")]
    private static extern int XFetchName(nint display, nint window, out nint name);

    [DllImport("libX11.so.6")]
    private static extern int XQueryTree(
        nint display,
        nint window,
        out nint root,
        out nint parent,
        out nint children,
        out int count
    );

    [DllImport("libX11.so.6")]
    private static extern int XFree(nint data);
}
