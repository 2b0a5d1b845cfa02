/*
 * Turns text into doubles, either by the number syntax of scripts or as whole numbers of a given
 * base. TryParse first attempts short plain decimals, which need one division and are not charged;
 * only then does it take off a sign and choose between decimal, hexadecimal and the names of
 * infinity and NaN. TryParseWhole is a separate path that works on integers and converts to a
 * double at the end. Both report malformed text by returning false, and the value counts only
 * after true.
 */
using System.Globalization;

namespace Lua;

internal static partial class NumberText
{
    /// <summary>
    /// Whole numbers of fifteen digits stay below 2^53, so a double holds them exactly.
    /// </summary>
    private const int DigitsAlwaysExact = 15;
    private const string Blanks = " \t\n\r\v\f";

    /// <summary>
    /// Indexed by the count of digits behind the point. A double holds each of these powers
    /// exactly, so dividing by one rounds only once and gives the nearest double.
    /// </summary>
    private static readonly double[] PowersOfTen =
    [
        1e0,
        1e1,
        1e2,
        1e3,
        1e4,
        1e5,
        1e6,
        1e7,
        1e8,
        1e9,
        1e10,
        1e11,
        1e12,
        1e13,
        1e14,
        1e15,
    ];

    /// <summary>Reads a number as C does: decimal, hexadecimal, "inf" or "nan", with blanks around it.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out double value)
    {
        text = text.Trim(Blanks);
        if (TryParsePlainDecimal(text, out value))
            return true;
        LuaState.Charge(text.Length);
        bool negative = text.StartsWith("-");
        if (negative || text.StartsWith("+"))
            text = text[1..];
        if (!TryParseUnsigned(text, out value))
            return false;
        // Negating last lets "-0" become negative zero, which Format writes as "-0". A second
        // sign, as in "--1", has already failed above.
        if (negative)
            value = -value;
        return true;
    }

    /// <summary>Digits with at most one point, few enough for a single exact division: nearly every number.</summary>
    private static bool TryParsePlainDecimal(ReadOnlySpan<char> text, out double value)
    {
        value = 0;
        if (text.Length is 0 or > DigitsAlwaysExact)
            return false;
        long digits = 0;
        int point = -1;
        for (int i = 0; i < text.Length; i++)
        {
            // A character below '0' gives a negative difference, which the cast to uint makes
            // huge, so one comparison checks both ends of the range.
            int digit = text[i] - '0';
            if ((uint)digit < 10)
                digits = digits * 10 + digit;
            else if (text[i] == '.' && point < 0 && text.Length > 1)
                point = i;
            else
                return false;
        }
        // "12.5" gives digits 125 and point 2, so the divisor is PowersOfTen[4 - 1 - 2], which is
        // 10.
        value = point < 0 ? digits : digits / PowersOfTen[text.Length - 1 - point];
        return true;
    }

    private static bool TryParseUnsigned(ReadOnlySpan<char> text, out double value)
    {
        value = 0;
        if (text.Length == 0)
            return false;
        if (text.Length > 2 && text[0] == '0' && (text[1] | 0x20) == 'x')
            return TryParseHexadecimal(text[2..], out value);
        // Only a digit or point may lead here, which keeps out signs and the names that
        // double.TryParse accepts by itself.
        if (char.IsAsciiDigit(text[0]) || text[0] == '.')
        {
            const NumberStyles Decimal = NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent;
            return double.TryParse(text, Decimal, CultureInfo.InvariantCulture, out value);
        }
        if (
            text.Equals("inf", StringComparison.OrdinalIgnoreCase)
            || text.Equals("infinity", StringComparison.OrdinalIgnoreCase)
        )
            value = double.PositiveInfinity;
        else if (text.Equals("nan", StringComparison.OrdinalIgnoreCase))
            value = BitConverter.UInt64BitsToDouble(0x7FF8_0000_0000_0000); // C#'s own constant has its sign set
        else
            return false;
        return true;
    }

    /// <summary>Hexadecimal digits with an optional point and an optional binary exponent: "1.8p4" is 24.</summary>
    private static bool TryParseHexadecimal(ReadOnlySpan<char> text, out double value)
    {
        value = 0;
        int exponent = 0;
        int mark = text.IndexOfAny('p', 'P');
        if (mark >= 0)
        {
            // The exponent is written in decimal. An empty one, as in "0x1p", or one that doesn't
            // fit an int makes the whole text malformed.
            if (
                !int.TryParse(
                    text[(mark + 1)..],
                    NumberStyles.AllowLeadingSign,
                    CultureInfo.InvariantCulture,
                    out exponent
                )
            )
                return false;
            text = text[..mark];
        }
        bool pointSeen = false;
        int digits = 0;
        foreach (char c in text)
        {
            if (c == '.' && !pointSeen)
            {
                pointSeen = true;
                continue;
            }
            if (!char.IsAsciiHexDigit(c))
                return false;
            // Digits are gathered as if there were no point, and each one behind it takes 4 off
            // the exponent: "1.8p4" gathers 24 with exponent 4 - 4 = 0.
            value = value * 16 + Convert.ToInt32(c.ToString(), 16);
            digits++;
            if (pointSeen)
                exponent -= 4;
        }
        value = Math.ScaleB(value, exponent);
        // Rejects texts without a digit, such as "0x." and "0xp1".
        return digits > 0;
    }

    /// <summary>Reads a whole number of any base up to 36 as C does: a negative one wraps around at 64 bits.</summary>
    public static bool TryParseWhole(ReadOnlySpan<char> text, int radix, out double value)
    {
        value = 0;
        LuaState.Charge(text.Length);
        text = text.Trim(Blanks);
        bool negative = text.StartsWith("-");
        if (negative || text.StartsWith("+"))
            text = text[1..];
        if (radix == 16 && text.StartsWith("0x", StringComparison.OrdinalIgnoreCase))
            text = text[2..];
        if (text.Length == 0)
            return false;
        UInt128 whole = 0;
        foreach (char c in text)
        {
            // Letters of either case count from 10 to 35. Other characters get the radix itself,
            // so the next test rejects them.
            int digit =
                char.IsAsciiDigit(c) ? c - '0'
                : char.IsAsciiLetter(c) ? (c | 0x20) - 'a' + 10
                : radix;
            if (digit >= radix)
                return false;
            // Stops at the largest ulong instead of wrapping. The product needs more than 64 bits
            // before it is cut down, hence UInt128.
            whole = UInt128.Min(whole * (uint)radix + (uint)digit, ulong.MaxValue);
        }
        ulong bits = (ulong)whole;
        // "-1" becomes 2^64 - 1, which rounds to 2^64 as a double.
        value = negative ? unchecked(0 - bits) : bits;
        return true;
    }
}
