using System.Globalization;

namespace Engine;

public enum TextAlignment
{
    /// <summary>Follows from the widget's pivot.</summary>
    Automatic,
    Left,
    Center,
    Right,
}

/// <summary>The style of a run of characters; unset values are the widget's own.</summary>
internal record struct LetterStyle()
{
    /// <summary>The colour of the piece; null for the widget's.</summary>
    public Color? Color;

    /// <summary>The size of the letters; 0 for the widget's.</summary>
    public float Size;
    public bool IsBold;
    public bool IsItalic;
    public bool IsUnderlined;
    public bool IsStruck;

    /// <summary>An index into <see cref="StyledText.Links"/>; -1 for none.</summary>
    public int Link = -1;

    /// <summary>The alignment of the line, if this character is its first.</summary>
    public TextAlignment Alignment;
}

/// <summary>A character, or a picture within the text.</summary>
internal struct Letter
{
    public int CodePoint;
    public int Style;

    /// <summary>Its index in the text as written.</summary>
    public int Source;

    /// <summary>An index into <see cref="StyledText.Pictures"/>; -1 for a character.</summary>
    public int Picture;

    public readonly bool IsSpace => Picture < 0 && CodePoint is ' ' or '\t';

    /// <summary>A combining mark: drawn on the previous character and without a width.</summary>
    public readonly bool IsMark => Picture < 0 && FontTables.IsMark(CodePoint);
}

/// <summary>A sprite within the text; without a size it is as high as the font.</summary>
internal readonly record struct TextPicture(string Sprite, Vector2 Size);

/// <summary>A text after parsing: characters with styles. Its owner refills it for each text.</summary>
internal sealed class StyledText
{
    private const int ThaiAa = 0x0E32;
    private const int ThaiAm = 0x0E33;
    private const int ThaiFirstTone = 0x0E48;
    private const int ThaiLastTone = 0x0E4B;
    private const int ThaiRing = 0x0E4D;

    public List<Letter> Letters { get; } = [];
    public List<LetterStyle> Styles { get; } = [];
    public List<string> Links { get; } = [];
    public List<TextPicture> Pictures { get; } = [];

    public void Clear()
    {
        Letters.Clear();
        Styles.Clear();
        Links.Clear();
        Pictures.Clear();
        Styles.Add(new());
    }

    public ref readonly LetterStyle StyleOf(in Letter letter) =>
        ref System.Runtime.InteropServices.CollectionsMarshal.AsSpan(Styles)[letter.Style];

    public void Add(int codePoint, int source)
    {
        if (IsUnseen(codePoint))
            return;
        if (codePoint == ThaiAm)
        {
            // The vowel's ring is written below the tone marks that precede it.
            int ring = Letters.Count;
            while (ring > 0 && Letters[ring - 1].CodePoint is >= ThaiFirstTone and <= ThaiLastTone)
                ring--;
            Letters.Insert(ring, Plain(ThaiRing, ring < Letters.Count ? Letters[ring].Source : source));
            codePoint = ThaiAa;
        }
        Letters.Add(Plain(codePoint, source));
    }

    public void AddPicture(TextPicture picture, int source)
    {
        Letters.Add(
            new()
            {
                CodePoint = 0xFFFC,
                Style = Styles.Count - 1,
                Source = source,
                Picture = Pictures.Count,
            }
        );
        Pictures.Add(picture);
    }

    /// <summary>Invisible characters: joiners, soft hyphens and variation selectors.</summary>
    private static bool IsUnseen(int codePoint) =>
        codePoint is '\r' or >= 0xFE00 and <= 0xFE0F
        || codePoint >= 0xAD && CharUnicodeInfo.GetUnicodeCategory(codePoint) == UnicodeCategory.Format;

    private Letter Plain(int codePoint, int source) =>
        new()
        {
            CodePoint = codePoint,
            Style = Styles.Count - 1,
            Source = source,
            Picture = -1,
        };

    /// <summary>Sets the style of the characters that follow.</summary>
    public void Begin(in LetterStyle style)
    {
        if (style != Styles[^1])
            Styles.Add(style);
    }
}
