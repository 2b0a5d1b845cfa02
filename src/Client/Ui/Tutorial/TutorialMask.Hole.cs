using Engine;

// The hole in the darkness. Its places are shares of the block, from the lower left.
public partial class TutorialMask
{
    private const float MAX_CORNER = 0.2f;

    /// <summary>How much the circle loses a frame.</summary>
    private const float Speed = 0.01f;

    private Material matBlo = null!;
    private float corner;

    private void BeginHole()
    {
        corner = MAX_CORNER;
        if (wiRef is Sprite { AtlasSprite: null } sprite)
            Log.Error(
                sprite.Atlas == null
                    ? "Mask Atals not be found，please check if it exists"
                    : "Mask sprite not be found，please check if it exists"
            );
    }

    /// <summary>Cuts the hole, and puts the place to touch over it.</summary>
    /// <param name="hole">In the block's units.</param>
    /// <param name="own">Its size in the widget's.</param>
    private void UpdateTrigger(Rect hole, Vector2 own)
    {
        Rect block = wiBlo.Area;
        Rect touched = fullScreenClick ? block : hole;
        trTri.Position = trBlo.TransformPoint(touched.Center);
        wiTri.SetSize(Mathf.RoundToInt(touched.width), Mathf.RoundToInt(touched.height));

        Vector2 low = (hole.Position - block.Position) / block.Size;
        Vector2 size = hole.Size / block.Size;
        if (maskType == MaskType.Circle)
            CutCircle(low + size / 2f, hole.width > hole.height ? size.x : size.y);
        else
            CutPicture(low, low + size, own);
    }

    private void CutCircle(Vector2 middle, float radius)
    {
        matBlo.SetFloat("_IsCircle", 1f);
        matBlo.SetFloat("_left", middle.x);
        matBlo.SetFloat("_right", middle.y);
        bool isNew = corner == MAX_CORNER;
        corner -= Speed;
        if (corner > radius)
            matBlo.SetFloat("_XOffset", corner);
        else if (isNew)
            matBlo.SetFloat("_XOffset", radius); // Too wide a widget to draw together around.
    }

    private void CutPicture(Vector2 low, Vector2 high, Vector2 own)
    {
        var picture = wiRef as ImageWidget;
        matBlo.SetFloat("_IsCircle", 0f);
        matBlo.SetFloat("_left", low.x);
        matBlo.SetFloat("_right", high.x);
        matBlo.SetFloat("_top", low.y);
        matBlo.SetFloat("_bottom", high.y);

        // Without a picture the hole is the rectangle.
        Texture? imageMask = picture is Sprite { AtlasSprite: null } ? null : picture?.MainTexture;
        matBlo.SetFloat("_HaveImageMask", imageMask == null ? 0f : 1f);
        if (imageMask == null)
            return;
        matBlo.SetTexture("_ImageMask", imageMask);
        CutBorders(picture!, own);
        CutFromAtlas((picture as Sprite)?.AtlasSprite, imageMask);
    }

    /// <summary>Edges that keep their size fill another share of the hole than of the picture.</summary>
    private void CutBorders(ImageWidget picture, Vector2 own)
    {
        bool isWhole = picture.Kind is ImageKind.Simple or ImageKind.Filled;
        matBlo.SetFloat("_IsSimpleOrFilledType", isWhole ? 1f : 0f);
        if (isWhole)
            return;
        matBlo.SetVector("_BorderSourceRate", RatesOf(picture.Border, picture.NaturalSize));
        matBlo.SetVector("_BorderTargetRate", RatesOf(picture.Border, own));
    }

    private void CutFromAtlas(AtlasSprite? sprite, Texture atlas)
    {
        matBlo.SetFloat("_IsSprite", sprite == null ? 0f : 1f);
        if (sprite == null)
            return;
        matBlo.SetFloat("_WidthRate", (float)sprite.Width / atlas.Width);
        matBlo.SetFloat("_HeightRate", (float)sprite.Height / atlas.Height);
        matBlo.SetFloat("_XOffset", (float)sprite.X / atlas.Width);
        matBlo.SetFloat("_YOffset", 1f - (float)(sprite.Y + sprite.Height) / atlas.Height);
    }

    /// <param name="border">Left, bottom, right, top.</param>
    /// <returns>Left, right, top, bottom.</returns>
    private static Vector4 RatesOf(Vector4 border, Vector2 size) =>
        new(border.x / size.x, border.z / size.x, border.w / size.y, border.y / size.y);
}
