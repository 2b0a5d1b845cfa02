using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What decides where the letters of a text go, besides the text.</summary>
internal record struct TextFormat(Font Font, float Size)
{
    public Font Font = Font;
    public float Size = Size;

    /// <summary>Lines break to fit; infinite for lines that end only where the text says.</summary>
    public float Width = float.PositiveInfinity;
    public int MaxLines = int.MaxValue;

    /// <summary>A line goes on to its very end, even inside a word.</summary>
    public bool CutsWords;

    /// <summary>Extra room between letters and between lines.</summary>
    public Vector2 Spacing;

    public bool IsBold;
}

internal struct TextLine
{
    /// <summary>The letters from the first up to, not including, the end.</summary>
    public int First;
    public int End;

    /// <summary>The width of the line without spaces at its end.</summary>
    public float Width;

    /// <summary>The tallest letter's size.</summary>
    public float Size;

    /// <summary>The upper edge and the line that letters stand on, counted down from the first line's upper edge.</summary>
    public float Top;
    public float BaseLine;
}

/// <summary>
/// Breaks a text into lines and places its letters. A line is as high as its font size; between lines there is a quarter
/// of that. Latin text breaks at spaces, Chinese anywhere but before closing and after opening marks.
/// </summary>
internal sealed class TextLayout
{
    private const float LineGap = 0.25f;

    /// <summary>How much thicker bold letters are, as a part of their size.</summary>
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

    /// <summary>How far each mark moves to where it belongs on its letter; nothing for other letters.</summary>
    public ReadOnlySpan<Vector2> MarkShifts => CollectionsMarshal.AsSpan(markShifts);

    /// <summary>The size of the whole text.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>False when lines were left out.</summary>
    public bool IsComplete { get; private set; }

    /// <summary>True when a single word had to be cut.</summary>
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

    /// <summary>The letter at a point, counted from the first line's upper left corner with y up; the nearest when it lies beside them.</summary>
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

    /// <summary>How far a line stands from the block's left edge.</summary>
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

    /// <summary>A mark goes onto the one before it, or else onto their letter.</summary>
    private Vector2 FindMarkShift(in Letter mark)
    {
        FontTables tables = format.Font.For(mark.CodePoint).Tables;
        for (int i = markShifts.Count - 1; i >= 0; i--)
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

    /// <summary>A picture without a size of its own is as high as the letters beside it.</summary>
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
            // A hair of tolerance: a box made for exactly this text must hold it.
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
