using Engine;

/// <summary>Helpers for drawing a sprite with a shader of its own.</summary>
internal static class SpriteMaterials
{
    /// <summary>The sprite on the component's object; null if there is nothing to draw, which is logged.</summary>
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

    /// <summary>Sets a material's parameters for the sprite's place in its atlas, from the lower left.</summary>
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
