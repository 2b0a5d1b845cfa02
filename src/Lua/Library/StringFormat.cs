/*
 * Builds the result of string.format in one pass over the template: plain text is copied, '%%'
 * becomes a percent sign, and for each other item ReadOptions parses the flags, width and
 * precision before FormatOne turns the next argument into text. Numbers are written without their
 * sign, then Assemble adds sign or prefix, zeros and spaces; only a plain %d takes a shortcut. %c
 * and %s go straight to Pad, %q to Quote. Work is charged to the script's state on the way, and a
 * malformed item raises a LuaException.
 */
using System.Globalization;
using System.Text;

namespace Lua;

/// <summary>The script function <c>string.format</c>, which writes numbers as C's <c>printf</c> does.</summary>
internal static class StringFormat
{
    private const string AllFlags = "-+ #0";

    /// <summary>What stands between the percent sign and the letter; -1 for no precision.</summary>
    private readonly record struct Options(string Flags, int Width, int Precision)
    {
        public bool Has(char flag) => Flags.Contains(flag);
    }

    /// <summary>
    /// Compared by value in FormatSigned. '%.d' does not equal it, since a point without digits
    /// means precision 0, not -1.
    /// </summary>
    private static readonly Options Plain = new("", 0, -1);

    public static int Format(LuaCall call)
    {
        string template = call.String(0).Bytes;
        const int StepsPerItem = 30;
        var result = new TextBuilder(call.State, template.Length + 16);
        int argument = 0;
        for (int i = 0; i < template.Length; i++)
        {
            if (template[i] != '%')
            {
                int next = template.IndexOf('%', i);
                int end = next < 0 ? template.Length : next;
                result.Append(template, i, end - i);
                // The loop's own i++ then lands on the percent sign, or on the end of the
                // template.
                i = end - 1;
                continue;
            }
            if (i + 1 < template.Length && template[i + 1] == '%')
            {
                result.Append('%');
                i++;
                continue;
            }
            // Argument 0 is the template, so the index goes up first and the first item takes
            // argument 1.
            if (++argument >= call.Count)
                throw call.ArgumentError(argument, "no value");
            i++;
            var options = ReadOptions(template, ref i);
            // If the template ends before the letter, '\0' leads to the default case of FormatOne,
            // which reports an invalid option.
            char letter = i < template.Length ? template[i] : '\0';
            call.State.Spend(StepsPerItem);
            result.Append(FormatOne(call, argument, letter, options));
        }
        return call.Return(result.Finish());
    }

    /// <summary>
    /// Expects the position just after the percent sign and leaves it on the letter, or at the
    /// template's length if nothing follows.
    /// </summary>
    private static Options ReadOptions(string template, ref int at)
    {
        int start = at;
        while (at < template.Length && AllFlags.Contains(template[at]))
            at++;
        // This counts characters, not different flags: '--' passes, a run of six does not.
        if (at - start > AllFlags.Length)
            throw new LuaException("invalid format (repeated flags)");
        string flags = template[start..at];
        int width = ReadTwoDigits(template, ref at);
        int precision = -1;
        if (at < template.Length && template[at] == '.')
        {
            at++;
            precision = ReadTwoDigits(template, ref at);
        }
        // ReadTwoDigits stops after two digits, so a third is still here: '%123d' reads 12 and
        // fails at the 3. Width and precision therefore stay below 100.
        if (at < template.Length && char.IsAsciiDigit(template[at]))
            throw new LuaException("invalid format (width or precision too long)");
        return new Options(flags, width, precision);
    }

    /// <summary>
    /// Gives 0 and does not move if there is no digit, which makes the width optional.
    /// </summary>
    private static int ReadTwoDigits(string template, ref int at)
    {
        int value = 0;
        for (int i = 0; i < 2 && at < template.Length && char.IsAsciiDigit(template[at]); i++)
            value = value * 10 + (template[at++] - '0');
        return value;
    }

    private static string FormatOne(LuaCall call, int argument, char letter, Options options)
    {
        switch (letter)
        {
            case 'c':
                return Pad(((char)(byte)call.Integer(argument)).ToString(), options);
            case 's':
                string text = call.String(argument).Bytes;
                // Precision cuts the string and width only pads it: '%.3s' makes 'hel' of 'hello'.
                return Pad(
                    options.Precision >= 0 && options.Precision < text.Length ? text[..options.Precision] : text,
                    options
                );
            // Flags, width and precision have no effect here.
            case 'q':
                string quoted = call.String(argument).Bytes;
                call.State.Spend(quoted.Length);
                return Quote(quoted);
            case 'd' or 'i':
                return FormatSigned(NumberText.ToInt64(call.Number(argument)), options);
            case 'u' or 'o' or 'x' or 'X':
                return FormatUnsigned(ToUnsigned(call.Number(argument)), letter, options);
            case 'e' or 'E' or 'f' or 'g' or 'G':
                return FormatFloat(call, call.Number(argument), letter, options);
            default:
                throw new LuaException($"invalid option '%{(letter == '\0' ? "" : letter)}' to 'format'");
        }
    }

    /// <summary>Converts like C on x86-64, whatever the processor; 0 if the number is too large.</summary>
    private static ulong ToUnsigned(double value) =>
        value switch
        {
            < 9223372036854775808.0 => (ulong)NumberText.ToInt64(value),
            < 18446744073709551616.0 => (ulong)value,
            _ => double.IsNaN(value) ? 1UL << 63 : 0,
        };

    private static string FormatSigned(long value, Options options)
    {
        if (options == Plain)
            return value.ToString(CultureInfo.InvariantCulture);
        // Trimming the text also works for the lowest long, whose absolute value does not fit in a
        // long.
        string digits = value.ToString(CultureInfo.InvariantCulture).TrimStart('-');
        // A given precision turns zero filling off, as in C: '%05.3d' writes 7 as two spaces and
        // 007.
        return Assemble(SignOf(value < 0, options), WithPrecision(digits, options), options, options.Precision < 0);
    }

    private static string FormatUnsigned(ulong value, char letter, Options options)
    {
        string digits = letter switch
        {
            'o' => Convert.ToString((long)value, 8),
            'x' => value.ToString("x", CultureInfo.InvariantCulture),
            'X' => value.ToString("X", CultureInfo.InvariantCulture),
            _ => value.ToString(CultureInfo.InvariantCulture),
        };
        digits = WithPrecision(digits, options);
        string prefix = "";
        // In octal, '#' only ensures a leading zero, so digits that precision has already filled
        // stay as they are. In hexadecimal it adds 0x or 0X, but not to zero.
        if (options.Has('#') && letter == 'o' && !digits.StartsWith('0'))
            digits = "0" + digits;
        else if (options.Has('#') && letter is 'x' or 'X' && value != 0)
            prefix = "0" + letter;
        return Assemble(prefix, digits, options, options.Precision < 0);
    }

    /// <summary>
    /// Precision is the least number of digits: 3 makes 007 of 7. Zero with precision 0 has no
    /// digits at all, and -1 changes nothing.
    /// </summary>
    private static string WithPrecision(string digits, Options options) =>
        options.Precision == 0 && digits == "0" ? "" : digits.PadLeft(Math.Max(0, options.Precision), '0');

    private static string FormatFloat(LuaCall call, double value, char letter, Options options)
    {
        int precision = options.Precision < 0 ? 6 : options.Precision;
        double size = Math.Abs(value);
        string digits = letter switch
        {
            'f' => NumberText.Fixed(size, precision),
            'e' or 'E' => NumberText.Exponential(size, precision),
            _ => NumberText.General(size, precision, options.Has('#')),
        };
        // The charge grows with the square of the length: the 8 characters of 1.500000 cost 64 /
        // 16 = 4.
        call.State.Spend(digits.Length * digits.Length / 16);
        // '#' keeps the point that precision 0 would drop: 3 becomes '3.' with %f and '3.e+00'
        // with %e. For %g, General gets the flag instead.
        if (options.Has('#') && precision == 0 && letter is 'f' or 'e' or 'E' && double.IsFinite(value))
            digits = digits.Insert(letter == 'f' ? digits.Length : 1, ".");
        if (char.IsAsciiLetterUpper(letter))
            digits = digits.ToUpperInvariant();
        // IsNegative also sees the sign of -0.0, which a comparison with 0 would miss. Infinity
        // and NaN are filled with spaces, never zeros.
        return Assemble(SignOf(double.IsNegative(value), options), digits, options, double.IsFinite(value));
    }

    private static string SignOf(bool isNegative, Options options) =>
        isNegative ? "-"
        : options.Has('+') ? "+"
        : options.Has(' ') ? " "
        : "";

    /// <summary>
    /// Zeros go between prefix and digits: '%05d' of -42 pads '42' to four places and gives -0042.
    /// The flag '-' overrides '0'. Math.Max is needed because PadLeft throws on a negative width,
    /// as with width 0 and a minus sign.
    /// </summary>
    private static string Assemble(string prefix, string digits, Options options, bool mayFillWithZeros)
    {
        if (mayFillWithZeros && options.Has('0') && !options.Has('-'))
            digits = digits.PadLeft(Math.Max(0, options.Width - prefix.Length), '0');
        return Pad(prefix + digits, options);
    }

    private static string Pad(string text, Options options) =>
        options.Has('-') ? text.PadRight(options.Width) : text.PadLeft(options.Width);

    /// <summary>Writes a string so that a script can read it back.</summary>
    private static string Quote(string text)
    {
        var quoted = new StringBuilder("\"");
        foreach (char c in text)
        {
            switch (c)
            {
                // A line break stays a real one after the backslash, which Lua reads back as a
                // line break.
                case '"' or '\\' or '\n':
                    quoted.Append('\\').Append(c);
                    break;
                case '\r':
                    quoted.Append("\\r");
                    break;
                case '\0':
                    // All three digits are written, so that a digit that follows in the text is
                    // not read as part of the escape.
                    quoted.Append("\\000");
                    break;
                default:
                    quoted.Append(c);
                    break;
            }
        }
        return quoted.Append('"').ToString();
    }
}
