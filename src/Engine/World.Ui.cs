namespace Engine;

public sealed partial class World
{
    /// <summary>The panels and their input handling.</summary>
    public Ui Ui => field ??= new(this);

    /// <summary>The texture with the bitmaps of all characters in use.</summary>
    public GlyphCache Glyphs => field ??= new();

    public Localization Localization { get; } = new();
}
