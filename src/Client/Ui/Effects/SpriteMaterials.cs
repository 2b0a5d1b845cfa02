using Engine;

/// <summary>What those need who draw a sprite with a shader of their own.</summary>
internal static class SpriteMaterials
{
    /// <summary>The sprite beside a component; the log says what is wrong where there is nothing to draw.</summary>
    public static Sprite? FindSprite(Component owner)
    {
        Widget? widget = owner.GetComponent<Widget>();
        var sprite = widget as Sprite;
        string? fault =
            widget == null ? " have no UIWidget"
            : sprite == null ? " have no sprite"
            : sprite.Atlas == null ? " have no atlas"
            : sprite.AtlasSprite == null ? " have no atlasSprite"
            : sprite.MainTexture is not { Width: > 0, Height: > 0 } ? "'s Atlas have no mainTexture"
            : null;
        if (fault == null)
            return sprite;
        Log.Warning($"[{UIUtils.GetFullPath(owner.SceneObject)}]{fault}");
        return null;
    }

    /// <summary>Tells a material the sprite's place in its atlas, in shares of the texture from the lower left.</summary>
    public static void TellPlace(Material material, Sprite sprite)
    {
        AtlasSprite place = sprite.AtlasSprite!;
        Texture atlas = sprite.MainTexture!;
        material.SetFloat("_WidthRate", (float)place.Width / atlas.Width);
        material.SetFloat("_HeightRate", (float)place.Height / atlas.Height);
        material.SetFloat("_XOffset", (float)place.X / atlas.Width);
        material.SetFloat("_YOffset", (float)(atlas.Height - place.Y - place.Height) / atlas.Height);
    }
}
