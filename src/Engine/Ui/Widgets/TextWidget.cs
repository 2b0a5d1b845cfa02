namespace Engine;

public enum TextEffect
{
    None,
    Shadow,
    Outline,
}

/// <summary>The base of widgets that show text. The pivot also sets the default alignment.</summary>
public abstract partial class TextWidget : Widget
{
    private readonly StyledText text = new();
    private readonly TextLayout layout = new();
    private Font? font;
    private int fontSize = 20;
    private TextAlignment alignment;
    private Vector2 spacing;
    private bool isTextStale = true;
    private bool isLayoutStale = true;
    private bool isLayingOut;
    private int laidOutWidth = -1;
    private int laidOutHeight = -1;

    /// <summary>Null for the one of all panels.</summary>
    public Font? Font
    {
        get => font;
        set => ChangeText(ref font, value);
    }

    /// <summary>The height of a line in units.</summary>
    public int FontSize
    {
        get => fontSize;
        set => ChangeText(ref fontSize, System.Math.Max(value, 1));
    }

    public TextAlignment Alignment
    {
        get => alignment;
        set => ChangeText(ref alignment, value);
    }

    /// <summary>Additional space between characters (x) and between lines (y).</summary>
    public Vector2 Spacing
    {
        get => spacing;
        set => ChangeText(ref spacing, value);
    }

    /// <summary>The size of the visible text.</summary>
    public Vector2 TextSize
    {
        get
        {
            LayOut();
            return layout.Size;
        }
    }

    public int LineCount
    {
        get
        {
            LayOut();
            return layout.Lines.Length;
        }
    }

    private protected StyledText Letters => text;
    private protected TextLayout Layout => layout;

    private protected Font UsedFont => font.OrNone() ?? World.Ui.DefaultFont;

    /// <summary>The text's upper left corner in the widget's space.</summary>
    private protected Vector2 TextOrigin
    {
        get
        {
            Rect area = Area;
            return new(area.x, area.YMax - (area.height - layout.Size.y) * (1f - PivotOffset.y));
        }
    }

    private protected TextAlignment UsedAlignment =>
        alignment != TextAlignment.Automatic ? alignment
        : PivotOffset.x == 0f ? TextAlignment.Left
        : PivotOffset.x == 1f ? TextAlignment.Right
        : TextAlignment.Center;

    /// <summary>Parses the written text into characters with styles.</summary>
    private protected abstract void Read(StyledText into);

    /// <summary>Breaks the letters into lines; may change the widget's size.</summary>
    private protected abstract void Arrange(TextLayout layout, StyledText text, TextFormat format);

    /// <summary>Marks the text as changed, so that it is parsed again.</summary>
    protected void NoteTextChange()
    {
        isTextStale = true;
        isLayoutStale = true;
        NoteChange();
        if (SizeFollowsText)
            Panel?.NoteAreaChange();
    }

    private protected void ChangeText<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        NoteTextChange();
    }

    protected override void UpdateSize() => LayOut();

    private protected void LayOut()
    {
        bool hasNewSize = KnownSize != (laidOutWidth, laidOutHeight);
        if (isLayingOut || !isLayoutStale && !hasNewSize)
            return;
        isLayingOut = true;
        try
        {
            if (isTextStale)
                Read(text);
            Arrange(layout, text, new(UsedFont, fontSize) { Spacing = spacing, IsBold = isBold });
            glyphs.Clear();
            isTextStale = false;
            isLayoutStale = false;
            (laidOutWidth, laidOutHeight) = KnownSize;
        }
        finally
        {
            isLayingOut = false;
        }
        OnLaidOut();
    }

    private protected virtual void OnLaidOut() { }

    /// <summary>The index in the written text at or nearest to a point; -1 beside the text if precise.</summary>
    public int CharacterAt(Vector3 worldPoint, bool precise = false)
    {
        int index = LetterAt(worldPoint, precise);
        if (index < 0)
            return -1;
        return index < text.Letters.Count ? text.Letters[index].Source : WrittenLength;
    }

    /// <summary>The text of the link at a point in the world; null where there is none.</summary>
    public string? LinkAt(Vector3 worldPoint)
    {
        int index = LetterAt(worldPoint, precise: true);
        int link = index < 0 ? -1 : text.StyleOf(text.Letters[index]).Link;
        return link < 0 ? null : text.Links[link];
    }

    /// <summary>The text of the link that was touched last; null when the touch was beside all links.</summary>
    public string? LinkUnderTouch() =>
        World.Ui.CurrentCamera?.Camera is { } camera
        && TouchArea.MeetPlane(camera.ScreenRay(World.Ui.TouchPosition), Transform) is { } point
            ? LinkAt(Transform.TransformPoint(point))
            : null;

    /// <summary>
    /// A character's upper left corner in the widget's space; after the last visible one, its upper right corner.
    /// </summary>
    /// <param name="written">The character's index in the text as written.</param>
    internal Vector2 PlaceOf(int written)
    {
        LayOut();
        int last = layout.Lines is [.., var line] ? line.End - 1 : -1;
        int letter = 0;
        while (letter <= last && text.Letters[letter].Source < written)
            letter++;
        if (last < 0)
        {
            float side = UsedAlignment switch
            {
                TextAlignment.Center => 0.5f,
                TextAlignment.Right => 1f,
                _ => 0f,
            };
            return TextOrigin + new Vector2(Area.width * side, 0f);
        }
        Rect area = AreaOf(System.Math.Min(letter, last));
        return TextOrigin + new Vector2(letter > last ? area.XMax : area.x, area.YMax);
    }

    /// <summary>The width of a text in a single line.</summary>
    internal float Measure(ReadOnlySpan<char> plain)
    {
        float width = 0f;
        foreach (System.Text.Rune rune in plain.EnumerateRunes())
            width += UsedFont.For(rune.Value).Tables.Width(rune.Value) * fontSize + spacing.x;
        return width;
    }

    private protected abstract int WrittenLength { get; }

    private protected abstract bool SizeFollowsText { get; }

    private int LetterAt(Vector3 worldPoint, bool precise)
    {
        LayOut();
        Vector2 point = (Vector2)Transform.InverseTransformPoint(worldPoint) - TextOrigin;
        int index = layout.LetterAt(point, Area.width, UsedAlignment);
        if (!precise)
            return index;
        return index < text.Letters.Count && AreaOf(index).Contains(point) ? index : -1;
    }

    /// <summary>A character's rectangle, relative to the text's upper left corner.</summary>
    private protected Rect AreaOf(int letter)
    {
        foreach (ref readonly TextLine line in layout.Lines)
        {
            if (letter < line.First || letter >= line.End)
                continue;
            float left = layout.Indent(line, Area.width, UsedAlignment) + layout.Left[letter];
            return new(left, -line.Top - line.Size, layout.Widths[letter], line.Size);
        }
        return default;
    }
}
