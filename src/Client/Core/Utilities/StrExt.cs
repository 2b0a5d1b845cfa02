using System.Globalization;
using System.Text;

/// <summary>
/// Formats short texts for the screens of other rooms, allocating only the result. A placeholder is the number of an
/// argument and an optional form: "{0:000}" pads with zeros, "{0:X4}" writes hexadecimal, "{0:.00}" gives a fraction
/// two decimals (five without a form). Main thread only.
/// </summary>
public static class StrExt
{
    private const int LongestNumber = 64;
    private const string Fraction = "0.0000000000";

    private static readonly StringBuilder text = new(50);

    public static string Format<A>(string format, A arg1) => Format<A, string?>(format, arg1, null);

    public static string Format<A, B>(string format, A arg1, B arg2) => Format<A, B, string?>(format, arg1, arg2, null);

    public static string Format<A, B, C>(string format, A arg1, B arg2, C arg3) =>
        Format<A, B, C, string?>(format, arg1, arg2, arg3, null);

    public static string Format<A, B, C, D>(string format, A arg1, B arg2, C arg3, D arg4)
    {
        text.Clear();
        ReadOnlySpan<char> rest = format;
        while (rest.IndexOf('{') is >= 0 and var start && rest[start..].IndexOf('}') is > 1 and var length)
        {
            text.Append(rest[..start]);
            ReadOnlySpan<char> form = rest.Slice(start + 2, length - 2).TrimStart(':');
            switch (rest[start + 1])
            {
                case '0':
                    Append(arg1, form);
                    break;
                case '1':
                    Append(arg2, form);
                    break;
                case '2':
                    Append(arg3, form);
                    break;
                case '3':
                    Append(arg4, form);
                    break;
            }
            rest = rest[(start + length + 1)..];
        }
        return text.Append(rest).ToString();
    }

    private static void Append<T>(T value, ReadOnlySpan<char> form)
    {
        if (value is float or double && (form.IsEmpty || form[0] == '.'))
            form = Fraction.AsSpan(0, form.IsEmpty ? 7 : Math.Min(form.Length + 1, Fraction.Length));
        // Cast like this in each call, a value type isn't boxed.
        Span<char> number = stackalloc char[LongestNumber];
        if (
            value is ISpanFormattable
            && ((ISpanFormattable)value).TryFormat(number, out int length, form, CultureInfo.InvariantCulture)
        )
            text.Append(number[..length]);
        else
            text.Append(value?.ToString());
    }
}
