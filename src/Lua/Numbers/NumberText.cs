using System.Globalization;

namespace Lua;

/// <summary>Numbers as the text that scripts see, which is C's: 14 digits, "inf", "1e+15".</summary>
internal static partial class NumberText
{
    private const int ScriptDigits = 14;
    private const double FirstWithExponent = 1e14;

    /// <summary>The text that <c>tostring</c> and <c>..</c> make of a number.</summary>
    public static string Format(double value)
    {
        if (Math.Abs(value) < FirstWithExponent && value == Math.Floor(value))
        {
            if (value == 0)
                return double.IsNegative(value) ? "-0" : "0";
            return ((long)value).ToString(CultureInfo.InvariantCulture);
        }
        return General(value, ScriptDigits);
    }

    /// <summary>C's <c>%f</c>.</summary>
    public static string Fixed(double value, int precision) =>
        double.IsFinite(value) ? value.ToString("F" + precision, CultureInfo.InvariantCulture) : NotFinite(value);

    /// <summary>C's <c>%e</c>: at least two digits of exponent.</summary>
    public static string Exponential(double value, int precision)
    {
        if (!double.IsFinite(value))
            return NotFinite(value);
        string text = value.ToString("e" + precision, CultureInfo.InvariantCulture);
        // C# writes three digits of exponent.
        return text[^3] == '0' ? text.Remove(text.Length - 3, 1) : text;
    }

    /// <summary>C's <c>%g</c>; <paramref name="keepZeros"/> is its flag <c>#</c>.</summary>
    public static string General(double value, int precision, bool keepZeros = false)
    {
        if (!double.IsFinite(value))
            return NotFinite(value);
        LuaState.Charge(precision * 2);
        precision = Math.Max(precision, 1);
        Span<char> digits = stackalloc char[precision];
        int exponent = Round(Math.Abs(value), digits);
        if (!keepZeros)
            digits = digits[..Math.Max(1, digits.TrimEnd('0').Length)];

        const int LongestRest = 12;
        var text = new SpanText(stackalloc char[precision + LongestRest]);
        if (double.IsNegative(value))
            text.Append("-");
        if (exponent < -4 || exponent >= precision)
        {
            text.AppendDigits(digits, 1, keepZeros);
            text.Append(exponent < 0 ? "e-" : "e+");
            text.AppendNumber(Math.Abs(exponent), "D2");
        }
        else if (exponent < 0)
        {
            text.Append("0.000".AsSpan(0, 1 - exponent));
            text.Append(digits);
        }
        else
        {
            text.AppendDigits(digits, exponent + 1, keepZeros);
        }
        return text.ToString();
    }

    /// <summary>Gives a number's first digits, correctly rounded, and the decimal exponent of the first one.</summary>
    private static int Round(double value, Span<char> digits)
    {
        // The text is "d.ddddE+xxx".
        const int RestLength = 8;
        Span<char> text = stackalloc char[digits.Length + RestLength];
        string format = digits.Length == ScriptDigits ? "E13" : $"E{digits.Length - 1}";
        value.TryFormat(text, out int length, format, CultureInfo.InvariantCulture);
        int mark = text[..length].LastIndexOf('E');
        digits[0] = text[0];
        if (digits.Length > 1)
            text[2..mark].CopyTo(digits[1..]);
        return int.Parse(text[(mark + 1)..length], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
    }

    /// <summary>Builds a text on the stack, without garbage.</summary>
    private ref struct SpanText(Span<char> buffer)
    {
        private readonly Span<char> buffer = buffer;
        private int length;

        public void Append(ReadOnlySpan<char> part)
        {
            part.CopyTo(buffer[length..]);
            length += part.Length;
        }

        public void AppendNumber(int number, string format)
        {
            number.TryFormat(buffer[length..], out int written, format, CultureInfo.InvariantCulture);
            length += written;
        }

        /// <summary>Appends digits with the point behind the whole ones, filled up with zeros if there are too few.</summary>
        public void AppendDigits(ReadOnlySpan<char> digits, int whole, bool keepPoint)
        {
            Append(digits[..Math.Min(whole, digits.Length)]);
            for (int i = digits.Length; i < whole; i++)
                buffer[length++] = '0';
            if (digits.Length <= whole && !keepPoint)
                return;
            buffer[length++] = '.';
            if (digits.Length > whole)
                Append(digits[whole..]);
        }

        public override readonly string ToString() => buffer[..length].ToString();
    }

    /// <summary>C's conversion to a 64-bit whole number, the same on every processor.</summary>
    public static long ToInt64(double value) =>
        value is >= -9223372036854775808.0 and < 9223372036854775808.0 ? (long)value : long.MinValue;

    private static string NotFinite(double value)
    {
        // C shows the sign of "not a number"; scripts compare texts such as that of 0/0.
        string name = double.IsNaN(value) ? "nan" : "inf";
        return double.IsNegative(value) ? "-" + name : name;
    }
}
