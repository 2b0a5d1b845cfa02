using Engine;

/// <summary>Lets a texture drift over its widget.</summary>
public class UIMoveTextureUV : Component
{
    private Vector2 offset;

    public TextureWidget? moveTex;

    /// <summary>Textures a second.</summary>
    public float moveX;

    public float moveY;

    protected override void OnFrame()
    {
        offset += new Vector2(moveX, moveY) * World.Clock.Delta;
        moveTex.OrNone()?.UvRect = new(offset.x, offset.y, 1f, 1f);
    }
}
