/*
 * Provides 32-bit operations as a loadable module, which Load registers in the state and returns.
 * Each argument goes through Bits, which reduces a script's floating-point number to a signed int;
 * the operations then work on ints, so results of 2^31 and up appear negative.
 */
using System.Buffers.Binary;
using System.Globalization;
using System.Numerics;

namespace Lua;

/// <summary>The module <c>bit</c>: operations on 32 bits, with signed results.</summary>
internal static class BitLibrary
{
    public static int Load(LuaCall call) =>
        call.Return(
            call.State.AddLibrary(
                "bit",
                ("tobit", c => c.Return(Bits(c, 0))),
                ("bnot", c => c.Return(~Bits(c, 0))),
                ("band", c => Combine(c, (a, b) => a & b)),
                ("bor", c => Combine(c, (a, b) => a | b)),
                ("bxor", c => Combine(c, (a, b) => a ^ b)),
                ("lshift", c => c.Return(Bits(c, 0) << Bits(c, 1))),
                ("rshift", c => c.Return(Bits(c, 0) >>> Bits(c, 1))),
                ("arshift", c => c.Return(Bits(c, 0) >> Bits(c, 1))),
                ("rol", c => c.Return((int)BitOperations.RotateLeft((uint)Bits(c, 0), Bits(c, 1)))),
                ("ror", c => c.Return((int)BitOperations.RotateRight((uint)Bits(c, 0), Bits(c, 1)))),
                ("bswap", c => c.Return(BinaryPrimitives.ReverseEndianness(Bits(c, 0)))),
                ("tohex", ToHexadecimal)
            )
        );

    /// <summary>The low 32 bits of a number, rounded to the nearest whole one.</summary>
    private static int Bits(LuaCall call, int index)
    {
        // Adding this constant moves the whole part into the lowest bits of the double, rounding
        // halves to even, and the cast keeps 32 of them. So 4294967295 becomes -1 and 2.5 becomes
        // 2. It holds for magnitudes up to about 2^51.
        const double PutsWholePartLowest = 6755399441055744; // 2^52 + 2^51
        return (int)BitConverter.DoubleToInt64Bits(call.Number(index) + PutsWholePartLowest);
    }

    private static int Combine(LuaCall call, Func<int, int, int> operation)
    {
        // A single argument is returned as its 32-bit form.
        int result = Bits(call, 0);
        for (int i = 1; i < call.Count; i++)
            result = operation(result, Bits(call, i));
        return call.Return(result);
    }

    private static int ToHexadecimal(LuaCall call)
    {
        const int AllDigits = 8;
        int value = Bits(call, 0);
        int digits = call.IsAbsentOrNil(1) ? AllDigits : Bits(call, 1);
        string text = value.ToString(digits < 0 ? "X8" : "x8", CultureInfo.InvariantCulture);
        // A negative count selects capital letters, and its magnitude is how many trailing digits
        // remain: 255 with 4 gives 00ff, with -2 FF. The long avoids an overflow when negating the
        // smallest int.
        return call.Return(text[^(int)Math.Min(AllDigits, Math.Abs((long)digits))..]);
    }
}
