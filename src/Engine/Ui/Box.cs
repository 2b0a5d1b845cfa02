namespace Engine;

/// <summary>A plain rectangle of one colour, drawn together with text.</summary>
public sealed class Box : Widget
{
    protected internal override bool HasPicture => true;

    public override Texture? MainTexture => DrawMaterial != null ? World.Glyphs.Texture : null;

    protected override void Fill(QuadBuffer quads)
    {
        Color color = FinalColor;
        quads.AddLetter(Area, new(World.Glyphs.White, Vector2.Zero), color, color);
    }
}
