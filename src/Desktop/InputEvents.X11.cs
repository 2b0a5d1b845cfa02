/*
 * Hooks into Xlib's decoding of events so that several key presses between two polls are not
 * merged into one. Hear runs while Xlib reads from the server, queues a copy of each event and
 * withholds the keyboard and focus ones. Deliver later works through the queue in order: it
 * reports mouse events directly, and puts each withheld event back for the window library to poll
 * alone. TryListen has to succeed first, since it sets the display and the decoder the others use.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop;

internal static unsafe partial class InputEvents
{
    /// <summary>
    /// Replaces the function with which Xlib decodes events from the X server. Those of the keyboard are held back, and
    /// handed to the window library one at a time.
    /// </summary>
    private static class X11
    {
        private const int KeyPress = 2;
        private const int KeyRelease = 3;
        private const int ButtonPress = 4;
        private const int ButtonRelease = 5;
        private const int FocusIn = 9;
        private const int FocusOut = 10;

        /// <summary>An event in the X server's format, with the fields of a mouse button.</summary>
        [StructLayout(LayoutKind.Explicit, Size = 32)]
        private struct WireEvent
        {
            /// <summary>
            /// The top bit marks events sent by other clients, so Deliver takes the type from the
            /// unpacked event instead.
            /// </summary>
            [FieldOffset(0)]
            public byte Type;

            /// <summary>
            /// The same byte holds the key code in keyboard events.
            /// </summary>
            [FieldOffset(1)]
            public byte Button;

            [FieldOffset(24)]
            public short X;

            [FieldOffset(26)]
            public short Y;
        }

        /// <summary>Xlib's XEvent, with the fields of a key.</summary>
        [StructLayout(LayoutKind.Explicit, Size = 192)]
        private struct Event
        {
            [FieldOffset(0)]
            public int Type;

            /// <summary>
            /// The offsets of state and keycode in XKeyEvent where long and pointers take 8 bytes.
            /// </summary>
            [FieldOffset(80)]
            public uint State;

            [FieldOffset(84)]
            public uint Code;
        }

        /// <summary>
        /// Both forms are kept: the wire form for a button's number and place, the unpacked one to
        /// be put back into Xlib's queue.
        /// </summary>
        private static readonly Queue<(WireEvent Sent, Event Unpacked)> waiting = new();
        private static nint display;
        /// <summary>
        /// The decoder that Hear replaced; it does the real unpacking.
        /// </summary>
        private static delegate* unmanaged[Cdecl]<nint, Event*, WireEvent*, int> unpack;

        public static bool TryListen()
        {
            // Events left from earlier listening must not be put back into another display's
            // queue.
            waiting.Clear();
            // Finds the window library's connection through the current GL context, so the context
            // must exist and be current on this thread.
            display = glXGetCurrentDisplay();
            if (display == 0)
                return false;
            // Each call returns the former decoder of that type. The last one kept stands for all
            // six, which holds as Xlib decodes its core events with one function.
            foreach (int type in (int[])[KeyPress, KeyRelease, ButtonPress, ButtonRelease, FocusIn, FocusOut])
                unpack = XESetWireToEvent(display, type, &Hear);
            return true;
        }

        public static void Deliver()
        {
            // Polling below can make Hear queue more events; the loop takes those as well before
            // it ends.
            while (waiting.TryDequeue(out (WireEvent Sent, Event Unpacked) next))
            {
                if (next.Unpacked.Type is ButtonPress or ButtonRelease)
                {
                    // The window library has already received this event, so only the listener is
                    // told.
                    Report(next.Sent, next.Unpacked.Type == ButtonPress);
                    continue;
                }
                // An event put back skips the decoder, so Hear does not queue it again.
                _ = XPutBackEvent(display, next.Unpacked);
                // The library finds a single withheld event, so a press and release within one
                // frame are seen one after the other.
                Raylib.PollInputEvents();
                listener.OnPolled();
                // Releases and focus changes are reported with null.
                listener.OnKeyboard(next.Unpacked.Type == KeyPress ? LetterOf(next.Unpacked) : null);
            }
        }

        private static void Report(WireEvent sent, bool isDown)
        {
            MouseButton? button = sent.Button switch
            {
                1 => MouseButton.Left,
                2 => MouseButton.Middle,
                3 => MouseButton.Right,
                _ => null,
            };
            // Only the press of a wheel button counts; reporting its release as well would double
            // each notch.
            if (button is { } known)
                listener.OnButton(known, isDown, new(sent.X, sent.Y));
            else if (isDown)
                ReportNotch(sent.Button);
        }

        /// <summary>For X, the wheel is four buttons, pressed once for each notch.</summary>
        private static void ReportNotch(byte button)
        {
            Vector2 way = button switch
            {
                4 => Vector2.UnitY,
                5 => -Vector2.UnitY,
                6 => Vector2.UnitX,
                7 => -Vector2.UnitX,
                _ => default,
            };
            // Other buttons, such as 8 and 9 on the side of a mouse, leave the zero vector and are
            // dropped.
            if (way != default)
                listener.OnWheel(way);
        }

        private static char? LetterOf(Event press)
        {
            // Bits 13 and 14 of the state hold the active keyboard layout, 0 to 3: a state of
            // 0x2010 gives 1.
            uint layout = press.State >> 13 & 3;
            // Level 0 is the key without Shift, so a letter comes out small whatever is held, and
            // is turned into its capital: 'q' becomes 'Q'. Keys without a Latin letter give null.
            nint symbol = XkbKeycodeToKeysym(display, (byte)press.Code, layout, 0);
            return symbol is >= 'a' and <= 'z' ? (char)(symbol - 'a' + 'A') : null;
        }

        /// <returns>0 for an event that Xlib shall not put into its queue.</returns>
        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        private static int Hear(nint from, Event* unpacked, WireEvent* sent)
        {
            // Unpacking comes first, as it fills the event that is copied into the queue. An event
            // the decoder rejects is not queued.
            int isKnown = unpack(from, unpacked, sent);
            if (isKnown == 0)
                return 0;
            waiting.Enqueue((*sent, *unpacked));
            // Buttons go on to the library at once; withheld events reach it only through Deliver.
            return unpacked->Type is ButtonPress or ButtonRelease ? 1 : 0;
        }

        [DllImport("libGL.so.1")]
        private static extern nint glXGetCurrentDisplay();

        [DllImport("libX11.so.6")]
        private static extern delegate* unmanaged[Cdecl]<nint, Event*, WireEvent*, int> XESetWireToEvent(
            nint display,
            int type,
            delegate* unmanaged[Cdecl]<nint, Event*, WireEvent*, int> unpack
        );

        [DllImport("libX11.so.6")]
        private static extern int XPutBackEvent(nint display, in Event next);

        [DllImport("libX11.so.6")]
        private static extern nint XkbKeycodeToKeysym(nint display, byte code, uint layout, uint level);
    }
}
