namespace Engine;

/// <summary>A picture inside an atlas, in pixels from the texture's upper left corner.</summary>
[Data]
public sealed class AtlasSprite
{
    public string Name = "";
    public int X;
    public int Y;
    public int Width;
    public int Height;

    // The borders that aren't stretched when the sprite is sliced, in pixels.
    public int Left;
    public int Right;
    public int Top;
    public int Bottom;
}

/// <summary>Many sprites on one texture, so that widgets share draw calls. Its template names it.</summary>
public sealed class Atlas : Component
{
    private Dictionary<string, AtlasSprite>? byName;
    private Material? usual;

    public string Name => SceneObject.Name;

    public Texture? Texture { get; set; }

    public AtlasSprite[] Sprites
    {
        get;
        set
        {
            field = value;
            byName = null;
        }
    } = [];

    /// <summary>Units per pixel at a sprite's natural size.</summary>
    public float PixelSize { get; set; } = 1f;

    /// <summary>Another atlas to use in place of this one.</summary>
    public Atlas? Replacement { get; set; }

    /// <summary>A special material for the sprites, for example grey; null for the default one.</summary>
    public Material? Material { get; set; }

    /// <summary>The material that the atlas's sprites are drawn with.</summary>
    public Material SpriteMaterial =>
        Final.Material.OrNone() ?? (usual ??= new(World.Ui.WidgetShader, Name) { MainTexture = MainTexture });

    public Texture? MainTexture => Final.Texture.OrNone() ?? Final.Material.OrNone()?.MainTexture;

    /// <summary>The atlas at the end of the chain of replacements.</summary>
    private Atlas Final
    {
        get
        {
            Atlas atlas = this;
            for (int steps = 0; atlas.Replacement.IsAlive() && steps < 8; steps++)
                atlas = atlas.Replacement;
            return atlas;
        }
    }

    public AtlasSprite? Find(string name)
    {
        Atlas atlas = Final;
        atlas.byName ??= atlas.Sprites.DistinctBy(sprite => sprite.Name).ToDictionary(sprite => sprite.Name);
        return atlas.byName.GetValueOrDefault(name);
    }

    /// <summary>A sprite's part of the texture, 0 to 1 from the lower left.</summary>
    internal Rect UvOf(AtlasSprite sprite)
    {
        if (MainTexture is not { Width: > 0, Height: > 0 } texture)
            return default;
        float width = texture.Width;
        float height = texture.Height;
        return new(
            sprite.X / width,
            1f - (sprite.Y + sprite.Height) / height,
            sprite.Width / width,
            sprite.Height / height
        );
    }
}
