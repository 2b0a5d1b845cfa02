namespace Engine;

public sealed partial class World
{
    /// <summary>Panels, and what touches them.</summary>
    public Ui Ui => field ??= new(this);

    /// <summary>Pictures of letters.</summary>
    public GlyphCache Glyphs => field ??= new();

    public Localization Localization { get; } = new();
}
