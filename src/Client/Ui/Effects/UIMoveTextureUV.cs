using Engine;

/// <summary>Lets a texture drift over its widget.</summary>
public class UIMoveTextureUV : Component
{
    public TextureWidget? moveTex;

    // The present offset, and at first the initial one.
    public float offset_x;
    public float offset_y;

    /// <summary>Textures a second.</summary>
    public float moveX;

    public float moveY;

    protected override void OnStart() => moveTex.OrNone()?.Texture?.Wrap = TextureWrap.Repeat;

    protected override void OnFrame()
    {
        offset_x += moveX * World.Clock.Delta;
        offset_y += moveY * World.Clock.Delta;
        moveTex.OrNone()?.UvRect = new(offset_x, offset_y, 1f, 1f);
    }
}
