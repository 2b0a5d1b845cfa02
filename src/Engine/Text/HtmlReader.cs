/*
 * Turns marked-up text into the letters, style runs, pictures and links of a StyledText. Read cuts
 * the string into stretches of text and tags and hands them on in order with their position. An
 * opening tag saves the current style on a stack and alters it, and the matching closing tag
 * restores it. The helpers share the current style, the stack and the target through fields, so an
 * instance can do only one Read at a time, but can be used again since Read resets them.
 */
using System.Globalization;
using System.Net;

namespace Engine;

/// <summary>
/// Reads a subset of HTML: <c>b strong i em u s strike del br p div center span font a img</c> with the attributes
/// <c>align size color href src width height</c>. Other tags are ignored, but their text is kept. A
/// <see cref="TypedText"/> has no tags.
/// </summary>
internal sealed class HtmlReader
{
    /// <summary>
    /// As in HTML, "green" is the half-bright shade and "lime" the full one, so Color.Green stands
    /// under "lime".
    /// </summary>
    private static readonly Dictionary<string, Color> NamedColors = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Color.White,
        ["black"] = Color.Black,
        ["gray"] = Color.Gray,
        ["grey"] = Color.Gray,
        ["red"] = Color.Red,
        ["green"] = new(0f, 0.5f, 0f),
        ["lime"] = Color.Green,
        ["blue"] = Color.Blue,
        ["yellow"] = new(1f, 1f, 0f),
        ["orange"] = new(1f, 0.647f, 0f),
        ["purple"] = new(0.5f, 0f, 0.5f),
        ["cyan"] = new(0f, 1f, 1f),
        ["magenta"] = new(1f, 0f, 1f),
        ["silver"] = new(0.75f, 0.75f, 0.75f),
        ["gold"] = new(1f, 0.843f, 0f),
    };

    /// <summary>
    /// Each entry holds the style from before its tag, which is the one to return to when the tag
    /// closes.
    /// </summary>
    private readonly Stack<(string Tag, LetterStyle Style)> open = new();

    /// <summary>How many of <see cref="open"/> have a name.</summary>
    private readonly Dictionary<string, int> openByName = [];
    private LetterStyle style;
    private StyledText text = null!;

    public static bool TryParseColor(string value, out Color color) =>
        NamedColors.TryGetValue(value, out color) || Color.TryParseHex(value, out color);

    public void Read(string html, StyledText into)
    {
        text = into;
        text.Clear();
        open.Clear();
        openByName.Clear();
        style = new();
        // From here on positions count in the encoded string, and so do the sources given to the
        // letters.
        html = TypedText.EncodeIn(html);
        int at = 0;
        while (at < html.Length)
        {
            int tag = html.IndexOf('<', at);
            int end = tag < 0 ? -1 : html.IndexOf('>', tag);
            // A "<" without a later ">" is no tag: the rest of the string, as in "a < b", is read
            // as text.
            if (end < 0)
                tag = html.Length;
            ReadText(html.AsSpan(at, tag - at), at);
            if (end < 0)
                return;
            ReadTag(html.AsSpan(tag + 1, end - tag - 1), tag);
            at = end + 1;
        }
    }

    /// <summary>Adds text. As in HTML, line breaks and repeated spaces count as one space.</summary>
    private void ReadText(ReadOnlySpan<char> written, int source)
    {
        if (written.IsEmpty)
            return;
        // Decoding can change the length, so all letters of a stretch share the position where it
        // starts.
        string plain = written.Contains('&') ? WebUtility.HtmlDecode(written.ToString()) : written.ToString();
        foreach (System.Text.Rune rune in plain.EnumerateRunes())
        {
            bool isSpace = rune.Value is ' ' or '\n' or '\r' or '\t';
            // A no-break space is added without the check below, so several in a row survive. The
            // check looks at the last letter added, even one from before a tag: "a <b> b" gets one
            // space, and a space at the start or after a line break is dropped.
            if (!isSpace)
                text.Add(rune.Value == 0xA0 ? ' ' : rune.Value, source);
            else if (text.Letters.Count > 0 && text.Letters[^1] is { IsSpace: false, CodePoint: not '\n' })
                text.Add(' ', source);
        }
    }

    private void ReadTag(ReadOnlySpan<char> tag, int source)
    {
        bool closes = tag.StartsWith("/");
        // Trimming slashes at both ends makes "/b" into "b" and "br/" into "br".
        string content = tag.Trim("/ ").ToString();
        int space = content.IndexOf(' ');
        string name = (space < 0 ? content : content[..space]).ToLowerInvariant();
        if (closes)
        {
            Close(name, source);
            return;
        }
        if (name == "br")
        {
            text.Add('\n', source);
            return;
        }
        if (name == "img")
        {
            text.AddPicture(
                new(Attribute(content, "src"), new(Number(content, "width"), Number(content, "height"))),
                source
            );
            return;
        }
        // The line must end before the new style begins. Unknown names are pushed too, so that
        // their closing tags match.
        if (IsBlock(name))
            EndLine(source);
        open.Push((name, style));
        openByName[name] = openByName.GetValueOrDefault(name) + 1;
        Apply(name, content);
        text.Begin(style);
    }

    private void Apply(string name, string content)
    {
        switch (name)
        {
            case "b" or "strong":
                style.IsBold = true;
                break;
            case "i" or "em":
                style.IsItalic = true;
                break;
            case "u":
                style.IsUnderlined = true;
                break;
            case "s" or "strike" or "del":
                style.IsStruck = true;
                break;
            case "center":
                style.Alignment = TextAlignment.Center;
                break;
            case "a":
                // The count before the addition is the index of the new link.
                style.Link = text.Links.Count;
                text.Links.Add(Attribute(content, "href"));
                break;
        }
        // Attributes work on any tag that reaches this point, and come after the switch so that
        // align overrides the default of center.
        if (TryParseColor(Attribute(content, "color"), out Color color))
            style.Color = color;
        if (Number(content, "size") is > 0f and var size)
            style.Size = size;
        if (Enum.TryParse(Attribute(content, "align"), ignoreCase: true, out TextAlignment alignment))
            style.Alignment = alignment;
    }

    /// <summary>Closes a tag and the ones still open inside it. Ignores a tag that wasn't opened.</summary>
    private void Close(string name, int source)
    {
        // Without this check a stray closing tag would empty the whole stack. In
        // "<b><i>x</b></i>", "</b>" closes both tags and "</i>" is then ignored.
        if (openByName.GetValueOrDefault(name) == 0)
            return;
        while (open.TryPop(out (string Tag, LetterStyle Style) tag))
        {
            openByName[tag.Tag]--;
            style = tag.Style;
            if (tag.Tag == name)
                break;
        }
        if (IsBlock(name))
            EndLine(source);
        text.Begin(style);
    }

    private void EndLine(int source)
    {
        // Adds no break at the start or after another, so "</p><p>" gives one break, whereas each
        // br adds its own.
        if (text.Letters.Count > 0 && text.Letters[^1].CodePoint != '\n')
            text.Add('\n', source);
    }

    private static bool IsBlock(string name) => name is "p" or "div" or "center";

    /// <summary>
    /// Gives 0 for a missing or unreadable number, such as "12px"; Apply then keeps the current
    /// size.
    /// </summary>
    private static float Number(string content, string attribute) =>
        float.TryParse(
            Attribute(content, attribute),
            NumberStyles.Float,
            CultureInfo.InvariantCulture,
            out float number
        )
            ? System.Math.Clamp(number, 0f, 1000f)
            : 0f;

    private static string Attribute(string content, string name)
    {
        // The leading space keeps "size" from matching the end of a longer name. In font
        // color="red" the match is at 4, so the value starts at 4 + 5 + 2 = 11, the quote.
        int at = content.IndexOf(" " + name + "=", StringComparison.OrdinalIgnoreCase);
        if (at < 0)
            return "";
        ReadOnlySpan<char> value = content.AsSpan(at + name.Length + 2).TrimStart();
        char quote = value.IsEmpty ? ' ' : value[0];
        if (quote is not ('"' or '\''))
        {
            int space = value.IndexOf(' ');
            return WebUtility.HtmlDecode((space < 0 ? value : value[..space]).ToString());
        }
        value = value[1..];
        // A value whose closing quote is missing runs to the end of the tag.
        int end = value.IndexOf(quote);
        return WebUtility.HtmlDecode((end < 0 ? value : value[..end]).ToString());
    }
}
