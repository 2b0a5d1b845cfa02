/*
 * Puts its own window procedure in front of the window library's to report each mouse button,
 * wheel and keyboard message to the listener as it arrives. TryListen installs Hear and keeps the
 * former procedure, to which Hear passes every message on. Mouse input is reported before the
 * library handles it, keyboard input after.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Desktop;

internal static unsafe partial class InputEvents
{
    /// <summary>Receives the window's messages before the window library does.</summary>
    private static class Windows
    {
        private const int WindowProcedure = -4;
        private const int FirstOfKeyboard = 0x100;
        private const int LastOfKeyboard = 0x109;
        private const int KeyDown = 0x100;
        private const int KeyDownWithAlt = 0x104;
        private const int Wheel = 0x20A;
        private const int SidewaysWheel = 0x20E;
        private const float UnitsPerNotch = 120f;

        /// <summary>
        /// The window library's own procedure, as returned when it was replaced.
        /// </summary>
        private static nint library;

        public static bool TryListen()
        {
            delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint> hear = &Hear;
            library = SetWindowLongPtrW((nint)Raylib.GetWindowHandle(), WindowProcedure, (nint)hear);
            // Windows returns 0 on failure, and then Hear is not installed.
            return library != 0;
        }

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
        private static nint Hear(nint window, uint message, nint keys, nint place)
        {
            (MouseButton Button, bool IsDown)? change = message switch
            {
                0x201 => (MouseButton.Left, true),
                0x202 => (MouseButton.Left, false),
                0x204 => (MouseButton.Right, true),
                0x205 => (MouseButton.Right, false),
                0x207 => (MouseButton.Middle, true),
                0x208 => (MouseButton.Middle, false),
                _ => null,
            };
            // The low 16 bits hold x, the next 16 y, both signed, as a dragged mouse can leave the
            // window: 0x0064FFF6 gives x -10 and y 100.
            if (change is { } known)
                listener.OnButton(known.Button, known.IsDown, new((short)place, (short)(place >> 16)));
            if (message is Wheel or SidewaysWheel)
            {
                // The turn is the signed high word: -240 makes -2 notches, and finely stepped
                // wheels yield fractions.
                float notches = (short)(keys >> 16) / UnitsPerNotch;
                // Windows counts a turn to the right as positive. The sign is switched so that
                // left is positive, as in the X11 class.
                listener.OnWheel(message == Wheel ? new(0f, notches) : new(-notches, 0f));
            }
            // The library must get every message, also those reported above, and its answer is
            // what Windows receives.
            nint answer = CallWindowProcW(library, window, message, keys, place);
            if (message is >= FirstOfKeyboard and <= LastOfKeyboard)
            {
                // Windows names a key by its letter, and by its place where that writes no Latin one.
                bool isLetter = message is KeyDown or KeyDownWithAlt && keys is >= 'A' and <= 'Z';
                // Key releases, characters and keys other than A to Z are reported too, with null.
                listener.OnKeyboard(isLetter ? (char)keys : null);
            }
            return answer;
        }

        [DllImport("user32")]
        private static extern nint SetWindowLongPtrW(nint window, int index, nint value);

        [DllImport("user32")]
        private static extern nint CallWindowProcW(nint procedure, nint window, uint message, nint keys, nint place);
    }
}
