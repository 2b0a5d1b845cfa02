/*
 * Puts Hear in the place of Xlib's own decoder for button events, so that each press and release
 * enters the Waiting queue as Xlib decodes it. Hear then hands the event on to the earlier
 * decoder, so the window library still gets it. TryListen needs a current OpenGL context on its
 * thread, and should run once per display: a second call would store Hear itself in unpack.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop;

internal static unsafe partial class ButtonEvents
{
    /// <summary>Replaces the function with which Xlib decodes mouse button events from the X server.</summary>
    private static class X11
    {
        private const int ButtonPress = 4;
        private const int ButtonRelease = 5;

        /// <summary>A button event in the X server's format.</summary>
        [StructLayout(LayoutKind.Explicit, Size = 32)]
        private struct WireEvent
        {
            [FieldOffset(0)]
            public byte Type;

            [FieldOffset(1)]
            public byte Button;

            /// <summary>
            /// Relative to the window; the bytes before hold the position on the whole screen.
            /// </summary>
            [FieldOffset(24)]
            public short X;

            [FieldOffset(26)]
            public short Y;
        }

        private static delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> unpack;

        public static bool TryListen()
        {
            nint display = glXGetCurrentDisplay();
            if (display == 0)
                return false;
            // Xlib returns the function that was set before, which Hear needs to finish its work.
            unpack = XESetWireToEvent(display, ButtonPress, &Hear);
            _ = XESetWireToEvent(display, ButtonRelease, &Hear);
            return true;
        }

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        private static int Hear(nint display, nint unpacked, WireEvent* sent)
        {
            MouseButton? button = sent->Button switch
            {
                1 => MouseButton.Left,
                2 => MouseButton.Middle,
                3 => MouseButton.Right,
                _ => null, // The wheel.
            };
            // Xlib's protocol sets this bit on events sent by programs: 0x84 without it is 4, a
            // press.
            const int SentByProgram = 0x80;
            if (button is { } known)
                Waiting.Enqueue(new(known, (sent->Type & ~SentByProgram) == ButtonPress, new(sent->X, sent->Y)));
            // Its result tells Xlib whether to queue the event, so it is passed on unchanged.
            return unpack(display, unpacked, sent);
        }

        [DllImport("libGL.so.1")]
        private static extern nint glXGetCurrentDisplay();

        [DllImport("libX11.so.6")]
        private static extern delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> XESetWireToEvent(
            nint display,
            int type,
            delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> unpack
        );
    }
}
