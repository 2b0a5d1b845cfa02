namespace Engine;

public enum TextOverflow
{
    /// <summary>The font size is reduced until the text fits.</summary>
    ShrinkContent,

    /// <summary>Leaves out what doesn't fit.</summary>
    ClampContent,

    /// <summary>The widget becomes as large as its text.</summary>
    ResizeFreely,

    /// <summary>The widget keeps its width and becomes as high as its text.</summary>
    ResizeHeight,
}

/// <summary>Shows a text, with the markup that <see cref="MarkupReader"/> describes.</summary>
public sealed class Label : TextWidget
{
    private const int SmallestSize = 6;

    private static readonly MarkupReader Reader = new();

    private string written = "";
    private string key = "";
    private object[] values = [];
    private bool hasMarks = true;
    private bool hasSymbols = true;
    private TextOverflow overflow;
    private int maxLines;

    public string Text
    {
        get => written;
        set
        {
            key = "";
            ChangeText(ref written, value ?? "");
        }
    }

    /// <summary>The localisation key of the text. If it isn't a known key, it is shown as it is.</summary>
    public string Key
    {
        get => key;
        set => Show(value ?? "");
    }

    public bool HasMarks
    {
        get => hasMarks;
        set => ChangeText(ref hasMarks, value);
    }

    /// <summary>Replaces the font's symbols, such as ":coin:", by sprites.</summary>
    public bool HasSymbols
    {
        get => hasSymbols;
        set => ChangeText(ref hasSymbols, value);
    }

    public TextOverflow Overflow
    {
        get => overflow;
        set => ChangeText(ref overflow, value);
    }

    /// <summary>The maximum number of lines; 0 for no limit. With 1 the text isn't wrapped.</summary>
    public int MaxLines
    {
        get => maxLines;
        set => ChangeText(ref maxLines, System.Math.Max(value, 0));
    }

    /// <summary>Shows the text of a key with values in it, see <see cref="Localization.Get(string, object[])"/>.</summary>
    public void Show(string key, params object[] values)
    {
        if (key.Length == 0 && this.key.Length == 0)
            return; // Copying sets the text first and then the empty key, which must not clear the text.
        (this.key, this.values) = (key, values);
        ChangeText(ref written, World.Localization.Get(key, values));
    }

    /// <summary>The text without its marks.</summary>
    public string PlainText => MarkupReader.Strip(written, hasMarks);

    /// <summary>A text without the marks that a label reads.</summary>
    public static string Strip(string text) => MarkupReader.Strip(text);

    protected internal override bool HasPicture => written.Length > 0;

    private protected override int WrittenLength => written.Length;

    private protected override bool SizeFollowsText =>
        overflow is TextOverflow.ResizeFreely or TextOverflow.ResizeHeight;

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        World.Localization.Changed += Translate;
        Translate();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        World.Localization.Changed -= Translate;
    }

    private protected override void Read(StyledText into) => Reader.Read(written, UsedFont, hasMarks, hasSymbols, into);

    private protected override void Arrange(TextLayout layout, StyledText text, TextFormat format)
    {
        (int width, int height) = KnownSize;
        format.MaxLines = maxLines == 0 ? int.MaxValue : maxLines;
        format.CutsWords = maxLines == 1;
        bool breaks = maxLines != 1 && overflow != TextOverflow.ResizeFreely;
        format.Width = breaks || overflow == TextOverflow.ClampContent ? width : float.PositiveInfinity;
        layout.Run(text, format);
        switch (overflow)
        {
            case TextOverflow.ShrinkContent when !Fits(layout, width, height):
                Shrink(layout, text, format, width, height);
                break;
            case TextOverflow.ClampContent when layout.Size.y > height:
                format.MaxLines = System.Math.Max(CountLinesWithin(layout, height), 1);
                layout.Run(text, format);
                break;
            case TextOverflow.ResizeFreely:
                AdoptSize((int)MathF.Ceiling(layout.Size.x), (int)MathF.Ceiling(layout.Size.y));
                break;
            case TextOverflow.ResizeHeight:
                AdoptSize(width, (int)MathF.Ceiling(layout.Size.y));
                break;
        }
    }

    /// <summary>Finds the largest size that fits, by halves.</summary>
    private static void Shrink(TextLayout layout, StyledText text, TextFormat format, int width, int height)
    {
        int low = SmallestSize;
        int high = System.Math.Max((int)format.Size - 1, low);
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            layout.Run(text, format with { Size = middle });
            if (Fits(layout, width, height))
                low = middle;
            else
                high = middle - 1;
        }
        layout.Run(text, format with { Size = low });
    }

    private static bool Fits(TextLayout layout, int width, int height) =>
        layout.IsComplete && !layout.HasCutWord && layout.Size.x <= width + 0.5f && layout.Size.y <= height + 0.5f;

    private static int CountLinesWithin(TextLayout layout, int height)
    {
        int count = 0;
        foreach (ref readonly TextLine line in layout.Lines)
            count += line.Top + line.Size <= height + 0.5f ? 1 : 0;
        return count;
    }

    private void Translate() => Show(key, values);
}
