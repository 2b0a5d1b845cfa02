using System.Net;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>
/// Marks text that a person has typed, such as a name. Labels, rich texts and texts with values show it letter by letter,
/// even if it looks like a key, like markup or like a symbol.
/// </summary>
public static partial class TypedText
{
    internal const char Begin = '\u0002';
    internal const char End = '\u0003';

    public static string Of(string typed) => $"{Begin}{typed.Replace($"{Begin}", "").Replace($"{End}", "")}{End}";

    /// <summary>Replaces the marked parts of an HTML text by HTML that shows them letter by letter.</summary>
    internal static string EncodeIn(string html) =>
        Marked().Replace(html, static typed => WebUtility.HtmlEncode(typed.Groups[1].Value));

    [GeneratedRegex("\u0002([^\u0002\u0003]*)\u0003")]
    private static partial Regex Marked();
}
