/*
 * Finds a named picture in an atlas and derives border, natural size and texture coordinates from
 * its entry. The search is lazy: a changed atlas, name or state sprite only clears isSought, and
 * the next read of AtlasSprite runs Seek and keeps the result.
 */
namespace Engine;

/// <summary>Shows a picture of an atlas.</summary>
public sealed class Sprite : ImageWidget
{
    private Atlas? atlas;
    private string spriteName = "";
    private AtlasSprite? sprite;
    private bool isSought;

    public Atlas? Atlas
    {
        get => atlas.OrNone();
        set
        {
            if (atlas == value)
                return;
            atlas = value;
            isSought = false;
            NoteLookChange();
        }
    }

    public string SpriteName
    {
        get => spriteName;
        set
        {
            if (spriteName == value)
                return;
            spriteName = value;
            isSought = false;
            NoteChange();
        }
    }

    /// <summary>The sprite that a control shows for its state; empty for the widget's own.</summary>
    internal string StateSprite
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            isSought = false;
            NoteChange();
        }
    } = "";

    /// <summary>The sprite's data in the atlas; null if the atlas has none of that name.</summary>
    public AtlasSprite? AtlasSprite
    {
        get
        {
            // A state sprite wins over the widget's own name until it is set back to empty.
            if (!isSought)
                Seek(StateSprite.Length > 0 ? StateSprite : spriteName);
            return sprite;
        }
    }

    public override Texture? MainTexture => Atlas?.MainTexture;

    /// <summary>
    /// Edges are scaled by the atlas's PixelSize, in the order left, bottom, right, top: an edge of
    /// 10 at a PixelSize of 0.5 gives 5. Without a sprite all four are zero.
    /// </summary>
    public override Vector4 Border =>
        AtlasSprite is { } found
            ? new(
                found.Left * atlas!.PixelSize,
                found.Bottom * atlas.PixelSize,
                found.Right * atlas.PixelSize,
                found.Top * atlas.PixelSize
            )
            : default;

    public override Vector2 NaturalSize =>
        AtlasSprite is { } found ? new Vector2(found.Width, found.Height) * atlas!.PixelSize : Vector2.Zero;

    /// <summary>
    /// Needs an atlas and a found sprite, which is what HasPicture reports.
    /// </summary>
    protected override Rect Uv => atlas!.UvOf(AtlasSprite!);

    protected internal override bool HasPicture => AtlasSprite != null;

    protected internal override Material? DrawMaterial => base.DrawMaterial ?? Atlas?.Material.OrNone();

    private void Seek(string name)
    {
        sprite = Atlas?.Find(name);
        // Set even if nothing was found, so that a missing name is searched and logged once, not
        // at each read.
        isSought = true;
        if (sprite == null && Atlas != null && name.Length > 0)
            Log.Warning($"{SceneObject.Path}: the atlas {Atlas.Name} has no picture \"{name}\"");
    }
}
