/*
 * Turns a string into the letters, styles, links and pictures of a StyledText in one pass from
 * left to right. At each position Read tries a typed-text marker, then a bracket mark, then a font
 * symbol, and takes a single character if none fits. A mark changes the current style, which is
 * handed to the StyledText before the letters it applies to. Strip runs the same pass without
 * symbols and keeps only the characters.
 */
using System.Text;

namespace Engine;

/// <summary>
/// Reads a label's text: <c>[RRGGBB]</c> or <c>[RRGGBBAA]</c> up to <c>[-]</c> colours, <c>[b] [i] [u] [s]</c> up to
/// <c>[/b]</c> and so on change the letters, <c>[url=TEXT]</c> up to <c>[/url]</c> is a link. Anything else in brackets is
/// plain text, and so is everything in a <see cref="TypedText"/>.
/// </summary>
internal sealed class MarkupReader
{
    /// <summary>
    /// The colour outside each open colour mark, so that [-] can restore it: in
    /// [FF0000]a[00FF00]b[-]c, the c is red again.
    /// </summary>
    private readonly Stack<Color?> colors = new();
    private LetterStyle style;

    /// <summary>The next closing bracket, or the text's end. Found once for all brackets before it.</summary>
    private int close;

    public void Read(string text, Font? font, bool hasMarks, bool hasSymbols, StyledText into)
    {
        into.Clear();
        colors.Clear();
        // The constructor sets Link to -1; default would leave 0, the index of the first link.
        style = new();
        close = -1;
        int at = 0;
        bool isTyped = false;
        while (at < text.Length)
        {
            if (text[at] is TypedText.Begin or TypedText.End)
            {
                isTyped = text[at++] == TypedText.Begin;
            }
            else if (!isTyped && hasMarks && text[at] == '[' && TryReadMark(text, at, into, out int end))
            {
                at = end;
            }
            else if (!isTyped && hasSymbols && font != null && font.TryFindSymbol(text, at, out FontSymbol symbol))
            {
                into.AddPicture(new(symbol.Sprite, default), at);
                at += symbol.Text.Length;
            }
            else
            {
                at = ReadLetter(text, at, into);
            }
        }
    }

    /// <summary>The text without its markup.</summary>
    public static string Strip(string text, bool hasMarks = true)
    {
        var read = new StyledText();
        new MarkupReader().Read(text, null, hasMarks, false, read);
        var plain = new StringBuilder(text.Length);
        foreach (Letter letter in read.Letters)
            plain.Append(new Rune(letter.CodePoint));
        return plain.ToString();
    }

    private static int ReadLetter(string text, int at, StyledText into)
    {
        // Half of a surrogate pair gives the replacement character and a length of 1, so reading
        // still moves on.
        Rune.DecodeFromUtf16(text.AsSpan(at), out Rune rune, out int length);
        if (rune.Value != '\r')
            into.Add(rune.Value, at);
        return at + length;
    }

    private bool TryReadMark(string text, int at, StyledText into, out int end)
    {
        // In "[[b]x" the search at 0 finds 3. "[b" is no mark, so the first bracket becomes a
        // letter, and the one at 1 reuses the 3 to read "b".
        if (close < at)
            close = text.IndexOf(']', at) is >= 0 and var found ? found : text.Length;
        end = close + 1;
        if (close == text.Length)
            return false;
        ReadOnlySpan<char> mark = text.AsSpan(at + 1, close - at - 1);
        if (!TryApply(mark, into))
            return false;
        into.Begin(style);
        return true;
    }

    private bool TryApply(ReadOnlySpan<char> mark, StyledText into)
    {
        switch (mark)
        {
            case "-":
                style.Color = colors.TryPop(out Color? before) ? before : null;
                return true;
            case "b" or "/b":
                // The opening mark has one character, the closing one two. Nothing is counted: a
                // single [/b] ends bold after any number of [b].
                style.IsBold = mark.Length == 1;
                return true;
            case "i" or "/i":
                style.IsItalic = mark.Length == 1;
                return true;
            case "u" or "/u":
                style.IsUnderlined = mark.Length == 1;
                return true;
            case "s" or "/s":
                style.IsStruck = mark.Length == 1;
                return true;
            case "/url":
                style.Link = -1;
                return true;
        }
        if (mark.StartsWith("url="))
        {
            // The count before adding is the new link's index.
            style.Link = into.Links.Count;
            into.Links.Add(mark[4..].ToString());
            return true;
        }
        if (mark.Length is not (6 or 8) || !Color.TryParseHex(mark, out Color color))
            return false;
        colors.Push(style.Color);
        style.Color = color;
        return true;
    }
}
