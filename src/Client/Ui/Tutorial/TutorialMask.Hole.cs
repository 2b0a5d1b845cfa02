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
    private void UpdateTrigger(Vector3 place, int refWidth, int refHeight)
    {
        trTri.Position = fullScreenClick ? trBlo.Position : place;
        wiTri.SetSize(fullScreenClick ? wiBlo.Width : refWidth, fullScreenClick ? wiBlo.Height : refHeight);

        Rect block = wiBlo.Area;
        Vector2 middle = (Vector2)trBlo.InverseTransformPoint(place) - block.Position;
        if (maskType == MaskType.Circle)
            CutCircle(middle, refWidth, refHeight, block.Size);
        else
            CutPicture(middle, refWidth, refHeight, block.Size);
    }

    private void CutCircle(Vector2 middle, int refWidth, int refHeight, Vector2 block)
    {
        float radius = refWidth > refHeight ? refWidth / block.x : refHeight / block.y;
        matBlo.SetFloat("_IsCircle", 1f);
        matBlo.SetFloat("_left", middle.x / block.x);
        matBlo.SetFloat("_right", middle.y / block.y);
        bool isNew = corner == MAX_CORNER;
        corner -= Speed;
        if (corner > radius)
            matBlo.SetFloat("_XOffset", corner);
        else if (isNew)
            matBlo.SetFloat("_XOffset", radius); // Too wide a widget to draw together around.
    }

    private void CutPicture(Vector2 middle, int refWidth, int refHeight, Vector2 block)
    {
        var picture = wiRef as ImageWidget;
        matBlo.SetFloat("_IsCircle", 0f);
        matBlo.SetFloat("_left", (middle.x - refWidth / 2f) / block.x);
        matBlo.SetFloat("_right", (middle.x + refWidth / 2f) / block.x);
        matBlo.SetFloat("_top", (middle.y - refHeight / 2f) / block.y);
        matBlo.SetFloat("_bottom", (middle.y + refHeight / 2f) / block.y);

        // Without a picture the hole is the rectangle.
        Texture? imageMask = picture is Sprite { AtlasSprite: null } ? null : picture?.MainTexture;
        matBlo.SetFloat("_HaveImageMask", imageMask == null ? 0f : 1f);
        if (imageMask == null)
            return;
        matBlo.SetTexture("_ImageMask", imageMask);
        CutBorders(picture!, refWidth, refHeight);
        CutFromAtlas((picture as Sprite)?.AtlasSprite, imageMask);
    }

    /// <summary>Edges that keep their size fill another share of the hole than of the picture.</summary>
    private void CutBorders(ImageWidget picture, int refWidth, int refHeight)
    {
        bool isWhole = picture.Kind is ImageKind.Simple or ImageKind.Filled;
        matBlo.SetFloat("_IsSimpleOrFilledType", isWhole ? 1f : 0f);
        if (isWhole)
            return;
        (Vector4 border, Vector2 size) = (picture.Border, picture.NaturalSize);
        matBlo.SetVector("_BorderSourceRate", RatesOf(border, size.x, size.y));
        matBlo.SetVector("_BorderTargetRate", RatesOf(border, refWidth, refHeight));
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
    private static Vector4 RatesOf(Vector4 border, float width, float height) =>
        new(border.x / width, border.z / width, border.w / height, border.y / height);
}
