namespace Engine;

/// <summary>A rectangle of one colour. It shares a draw call with text.</summary>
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
