namespace Engine;

/// <summary>Shows a texture of its own, such as a portrait or a camera's picture.</summary>
public sealed class TextureWidget : ImageWidget
{
    private Texture? texture;

    [Data]
    private Shader? shader;
    private Rect uvRect = new(0f, 0f, 1f, 1f);
    private Vector4 edges;

    public Texture? Texture
    {
        get => texture;
        set
        {
            if (texture == value)
                return;
            texture = value;
            NoteLookChange();
        }
    }

    /// <summary>The shader for the picture; null for the default one.</summary>
    [NotData]
    public Shader? Shader
    {
        get => Material.OrNone()?.Shader ?? shader.OrNone() ?? DrawCall?.Material.Shader ?? World.Ui.WidgetShader;
        set
        {
            shader = value;
            NoteLookChange();
        }
    }

    /// <summary>The visible part in texture coordinates; a size above 1 can repeat the texture.</summary>
    public Rect UvRect
    {
        get => uvRect;
        set => Change(ref uvRect, value);
    }

    /// <summary>The edges that keep their size when sliced, in pixels: left, bottom, right, top.</summary>
    public Vector4 Edges
    {
        get => edges;
        set => Change(ref edges, value);
    }

    public override Texture? MainTexture => texture.OrNone() ?? Material.OrNone()?.MainTexture;
    public override Vector4 Border => edges;
    public override Vector2 NaturalSize => MainTexture is { } shown ? new(shown.Width, shown.Height) : Vector2.Zero;

    // Kept positive and small: negative coordinates mark glyphs, and large ones lose precision when a texture scrolls
    // for long.
    protected override Rect Uv =>
        uvRect with
        {
            x = uvRect.x - MathF.Floor(MathF.Min(uvRect.x, uvRect.XMax)),
            y = uvRect.y - MathF.Floor(MathF.Min(uvRect.y, uvRect.YMax)),
        };

    protected internal override bool HasPicture => MainTexture != null || Material.IsAlive();
    protected internal override Shader? DrawShader => Material.IsAlive() ? null : shader;
}
