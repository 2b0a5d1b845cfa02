using Engine;

/// <summary>The hole in a lesson's dark mask, cut by a shader. Positions are shares, from the lower left.</summary>
internal sealed class MaskHole(Material material)
{
    private const float FirstRadius = 0.2f;

    /// <summary>How much the circle's radius shrinks per frame.</summary>
    private const float Speed = 0.01f;

    private float radius;

    /// <summary>Starts a new hole. Logs a warning if the widget's picture can't be used for it.</summary>
    public void Begin(Widget widget)
    {
        radius = FirstRadius;
        if (widget is Sprite { Atlas: null })
            Log.Warning("Mask Atals not be found，please check if it exists");
        else if (widget is Sprite { AtlasSprite: null })
            Log.Warning("Mask sprite not be found，please check if it exists");
    }

    /// <summary>Shrinks a circle around a widget, by one step per call.</summary>
    /// <param name="last">The final radius.</param>
    public void CutCircle(Vector2 middle, float last)
    {
        material.SetFloat("_IsCircle", 1f);
        material.SetFloat("_left", middle.x);
        material.SetFloat("_right", middle.y);
        bool isNew = radius == FirstRadius;
        radius -= Speed;
        if (radius > last)
            material.SetFloat("_XOffset", radius);
        else if (isNew)
            material.SetFloat("_XOffset", last); // The widget is too large to start with a larger circle.
    }

    /// <summary>Cuts a hole in the shape of the widget's picture; a rectangle if it has none.</summary>
    /// <param name="size">The size of the hole, in the widget's units.</param>
    public void CutPicture(Rect hole, Widget widget, Vector2 size)
    {
        material.SetFloat("_IsCircle", 0f);
        material.SetFloat("_left", hole.XMin);
        material.SetFloat("_right", hole.XMax);
        material.SetFloat("_top", hole.YMin);
        material.SetFloat("_bottom", hole.YMax);

        var picture = widget as ImageWidget;
        Texture? texture = picture is Sprite { AtlasSprite: null } ? null : picture?.MainTexture;
        material.SetFloat("_HaveImageMask", texture == null ? 0f : 1f);
        if (texture == null)
            return;
        material.SetTexture("_ImageMask", texture);
        TellBorders(picture!, size);
        material.SetFloat("_IsSprite", picture is Sprite ? 1f : 0f);
        if (picture is Sprite sprite)
            SpriteMaterials.TellPlace(material, sprite);
    }

    /// <summary>Borders of a sliced picture keep their size, and so take another share of the hole.</summary>
    private void TellBorders(ImageWidget picture, Vector2 size)
    {
        bool isWhole = picture.Kind is ImageKind.Simple or ImageKind.Filled;
        material.SetFloat("_IsSimpleOrFilledType", isWhole ? 1f : 0f);
        if (isWhole)
            return;
        material.SetVector("_BorderSourceRate", RatesOf(picture.Border, picture.NaturalSize));
        material.SetVector("_BorderTargetRate", RatesOf(picture.Border, size));
    }

    /// <param name="border">Left, bottom, right, top.</param>
    /// <returns>Left, right, top, bottom.</returns>
    private static Vector4 RatesOf(Vector4 border, Vector2 size) =>
        new(border.x / size.x, border.z / size.x, border.w / size.y, border.y / size.y);
}
