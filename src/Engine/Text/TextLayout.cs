using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The settings of a text's layout.</summary>
internal record struct TextFormat(Font Font, float Size)
{
    public Font Font = Font;
    public float Size = Size;

    /// <summary>The width at which lines are broken; infinity to break only at line feeds.</summary>
    public float Width = float.PositiveInfinity;
    public int MaxLines = int.MaxValue;

    /// <summary>Breaks lines at any character, even within a word.</summary>
    public bool CutsWords;

    /// <summary>Additional space between characters (x) and between lines (y).</summary>
    public Vector2 Spacing;

    public bool IsBold;
}

internal struct TextLine
{
    /// <summary>The index of the line's first character; End is the index after its last one.</summary>
    public int First;
    public int End;

    /// <summary>The width of the line without spaces at its end.</summary>
    public float Width;

    /// <summary>The largest font size in the line.</summary>
    public float Size;

    /// <summary>The line's upper edge and its base line, measured down from the first line's upper edge.</summary>
    public float Top;
    public float BaseLine;
}

/// <summary>
/// Breaks a text into lines and positions its characters. A line is as high as its font size, with a quarter of that
/// between lines. Latin text breaks at spaces; Chinese anywhere except before closing and after opening punctuation.
/// </summary>
internal sealed class TextLayout
{
    private const float LineGap = 0.25f;

    /// <summary>No language puts more combining marks on a letter.</summary>
    private const int MaxMarks = 16;

    /// <summary>How much wider bold strokes are, relative to the font size.</summary>
    public const float BoldWidth = 1f / 24f;

    private const string NeverFirst = "、。，．：；！？）」』】》〉”’…％々ー～·,.:;!?)]}%";
    private const string NeverLast = "（「『【《〈“‘￥([{$";

    private readonly List<float> left = [];
    private readonly List<float> widths = [];
    private readonly List<Vector2> markShifts = [];
    private readonly List<TextLine> lines = [];
    private StyledText text = null!;
    private TextFormat format;

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>The distance of each letter from the start of its line.</summary>
    public ReadOnlySpan<float> Left => CollectionsMarshal.AsSpan(left);

    public ReadOnlySpan<float> Widths => CollectionsMarshal.AsSpan(widths);

    /// <summary>The offset of each combining mark to its position on the letter; zero for other characters.</summary>
    public ReadOnlySpan<Vector2> MarkShifts => CollectionsMarshal.AsSpan(markShifts);

    /// <summary>The size of the whole text.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>False if the line limit cut off the end of the text.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>True if a word was too long for a line and was broken.</summary>
    public bool HasCutWord { get; private set; }

    public void Run(StyledText newText, in TextFormat newFormat)
    {
        text = newText;
        format = newFormat;
        lines.Clear();
        left.Clear();
        widths.Clear();
        markShifts.Clear();
        Size = default;
        IsComplete = true;
        HasCutWord = false;
        MeasureLetters();
        BreakLines();
    }

    /// <summary>The character at or nearest to a point, seen from the text's upper left corner with y up.</summary>
    public int LetterAt(Vector2 point, float blockWidth, TextAlignment alignment)
    {
        if (lines.Count == 0)
            return 0;
        int index = 0;
        while (index < lines.Count - 1 && -point.y >= lines[index + 1].Top)
            index++;
        TextLine line = lines[index];
        float x = point.x - Indent(line, blockWidth, alignment);
        for (int i = line.First; i < line.End; i++)
        {
            if (x < left[i] + widths[i])
                return i;
        }
        return line.End;
    }

    /// <summary>The distance of a line from the block's left edge, by its alignment.</summary>
    public float Indent(in TextLine line, float blockWidth, TextAlignment alignment)
    {
        if (line.First < text.Letters.Count)
        {
            TextAlignment own = text.StyleOf(text.Letters[line.First]).Alignment;
            if (own != TextAlignment.Automatic)
                alignment = own;
        }
        return alignment switch
        {
            TextAlignment.Center => (blockWidth - line.Width) / 2f,
            TextAlignment.Right => blockWidth - line.Width,
            _ => 0f,
        };
    }

    public float SizeOf(in Letter letter)
    {
        float own = text.StyleOf(letter).Size;
        return own > 0f ? own : format.Size;
    }

    private void MeasureLetters()
    {
        foreach (ref readonly Letter letter in CollectionsMarshal.AsSpan(text.Letters))
        {
            left.Add(0f);
            widths.Add(Measure(letter));
            markShifts.Add(letter.IsMark ? FindMarkShift(letter) : default);
        }
    }

    /// <summary>The offset of a combining mark from the mark before it, or else from their letter.</summary>
    private Vector2 FindMarkShift(in Letter mark)
    {
        FontTables tables = format.Font.For(mark.CodePoint).Tables;
        for (int i = markShifts.Count - 1; i >= System.Math.Max(markShifts.Count - MaxMarks, 0); i--)
        {
            Letter carrier = text.Letters[i];
            if (carrier.Picture < 0 && tables.TryPlaceMark(mark.CodePoint, carrier.CodePoint, out Vector2 place))
                return markShifts[i] + place * SizeOf(mark) - new Vector2(widths[i], 0f);
            if (!carrier.IsMark)
                break;
        }
        return default;
    }

    private float Measure(in Letter letter)
    {
        float size = SizeOf(letter);
        if (letter.Picture >= 0)
            return PictureSize(letter).x + format.Spacing.x;
        if (letter.CodePoint == '\n' || letter.IsMark)
            return 0f;
        if (letter.CodePoint == '\t')
            return size * 2f;
        float width = format.Font.For(letter.CodePoint).Tables.Width(letter.CodePoint) * size + format.Spacing.x;
        return format.IsBold || text.StyleOf(letter).IsBold ? width + size * BoldWidth / 2f : width;
    }

    /// <summary>The size of a picture in the text; by default as high as the font.</summary>
    public Vector2 PictureSize(in Letter letter)
    {
        TextPicture picture = text.Pictures[letter.Picture];
        if (picture.Size.x > 0f)
            return picture.Size;
        float height = SizeOf(letter);
        AtlasSprite? sprite = format.Font.SymbolAtlas?.Find(picture.Sprite);
        return sprite == null ? new(height, height) : new(height * sprite.Width / sprite.Height, height);
    }

    private void BreakLines()
    {
        ReadOnlySpan<Letter> letters = CollectionsMarshal.AsSpan(text.Letters);
        int first = 0;
        int lastBreak = 0;
        float x = 0f;
        for (int i = 0; i < letters.Length; i++)
        {
            if (letters[i].CodePoint == '\n')
            {
                if (!TryEndLine(first, i))
                    return;
                first = lastBreak = i + 1;
                x = 0f;
                continue;
            }
            // The tolerance covers rounding errors: a widget sized for exactly this text must not break it.
            if (x + widths[i] - format.Spacing.x > format.Width + 0.01f && i > first && !letters[i].IsSpace)
            {
                HasCutWord |= lastBreak <= first;
                int cut = lastBreak > first && !format.CutsWords ? lastBreak : i;
                if (!TryEndLine(first, cut))
                    return;
                first = lastBreak = cut;
                x = 0f;
                for (int moved = cut; moved < i; moved++)
                {
                    left[moved] = x;
                    x += widths[moved];
                }
            }
            left[i] = x;
            x += widths[i];
            if (i + 1 < letters.Length && CanBreakBetween(letters[i], letters[i + 1]))
                lastBreak = i + 1;
        }
        TryEndLine(first, letters.Length);
    }

    private bool TryEndLine(int first, int end)
    {
        if (lines.Count == format.MaxLines)
        {
            IsComplete = false;
            return false;
        }
        float size = end > first ? 0f : format.Size;
        for (int i = first; i < end; i++)
        {
            Letter letter = text.Letters[i];
            size = MathF.Max(size, letter.Picture < 0 ? SizeOf(letter) : PictureSize(letter).y);
        }
        int last = end - 1;
        while (last >= first && text.Letters[last].IsSpace)
            last--;
        float width = last < first ? 0f : left[last] + widths[last] - format.Spacing.x;

        float top = lines.Count == 0 ? 0f : Size.y + size * LineGap + format.Spacing.y;
        FontTables tables = format.Font.Tables;
        lines.Add(
            new()
            {
                First = first,
                End = end,
                Width = width,
                Size = size,
                Top = top,
                BaseLine = top + size * tables.Ascent / (tables.Ascent + tables.Descent),
            }
        );
        Size = new(MathF.Max(Size.x, width), top + size);
        return true;
    }

    private static bool CanBreakBetween(in Letter before, in Letter after)
    {
        if (after.IsSpace)
            return false;
        if (before.IsSpace || StartsThaiSyllable(after))
            return true;
        if (before.CodePoint == '-' && before.Picture < 0)
            return char.IsLetter((char)after.CodePoint);
        return (IsWide(before) || IsWide(after)) && !Contains(NeverFirst, after) && !Contains(NeverLast, before);
    }

    /// <summary>Thai has no spaces between words, but some vowels can only begin a syllable.</summary>
    private static bool StartsThaiSyllable(in Letter letter) => letter.CodePoint is >= 0x0E40 and <= 0x0E44;

    private static bool Contains(string marks, in Letter letter) =>
        letter.Picture < 0 && letter.CodePoint <= char.MaxValue && marks.Contains((char)letter.CodePoint);

    private static bool IsWide(in Letter letter) =>
        letter.Picture >= 0
        || letter.CodePoint
            is >= 0x2E80
                and <= 0xD7FF
                or >= 0xF900
                and <= 0xFAFF
                or >= 0xFF00
                and <= 0xFFEF
                or >= 0x20000;
}
