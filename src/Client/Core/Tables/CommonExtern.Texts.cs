using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text;

public static partial class CommonExtern
{
    public static bool IsNotEmpty([NotNullWhen(true)] string? text) => !string.IsNullOrEmpty(text);

    public static bool IsNumeric(object? value) => UtilEx.IsNumberic(value);

    public static string GetSubString(byte[] bytes, int start, int length, Encoding encoding) =>
        encoding.GetString(bytes, start, length);

    public static string FirstCharToUpper(string text) => char.ToUpperInvariant(text[0]) + text[1..];

    /// <summary>For the dumps that clients compare.</summary>
    public static void sbLog(StringBuilder builder, string format, object? argument) =>
        builder.AppendFormat(CultureInfo.InvariantCulture, format, argument);
}
