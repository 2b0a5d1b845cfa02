namespace Engine;

/// <summary>A short text, such as ":coin:", that labels replace by a sprite of the font's atlas.</summary>
public record struct FontSymbol(string Text, string Sprite)
{
    public string Text = Text;
    public string Sprite = Sprite;
}

/// <summary>A TrueType font for labels, with a fallback font and sprites for symbols.</summary>
public sealed class Font : DataAsset
{
    private FontTables? tables;

    public FontFile? File
    {
        get;
        set
        {
            field = value;
            tables = null;
        }
    }

    public FontTables Tables => tables ??= ReadTables();

    /// <summary>The font to use for characters that this one lacks.</summary>
    public Font? Fallback { get; set; }

    public Atlas? SymbolAtlas { get; set; }
    public FontSymbol[] Symbols { get; set; } = [];

    /// <summary>The font that draws a letter: this one, or the first fallback that has it.</summary>
    public Font For(int codePoint)
    {
        for (Font? font = this; font != null; font = font.Fallback)
        {
            if (font.Tables.Has(codePoint))
                return font;
        }
        return this;
    }

    private FontTables ReadTables()
    {
        if (File == null)
            return FontTables.Empty;
        try
        {
            return new(File.Bytes);
        }
        catch (InvalidDataException exception)
        {
            Log.Error($"The font {File} can't be used: {exception.Message}");
            return FontTables.Empty;
        }
    }

    /// <summary>Finds the symbol that begins at an index of a text.</summary>
    internal bool TryFindSymbol(string text, int at, out FontSymbol symbol)
    {
        foreach (FontSymbol candidate in Symbols)
        {
            if (
                candidate.Text.Length > 0
                && string.CompareOrdinal(text, at, candidate.Text, 0, candidate.Text.Length) == 0
            )
            {
                symbol = candidate;
                return true;
            }
        }
        symbol = default;
        return false;
    }
}
