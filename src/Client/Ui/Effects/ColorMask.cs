using Engine;

/// <summary>Covers a texture with a colour that has holes: a circle, a rectangle or the shape of a picture.</summary>
public class ColorMask : MaskedTexture
{
    /// <summary>The centre of the holes, as a share of the texture from the lower left.</summary>
    public float uvPosX = 0.5f;

    public float uvPosY = 0.5f;
    public Color colorMask;

    public bool imageMode;
    public Texture? imageMask;

    public bool circleMode;
    public float radius = 0.5f;

    public bool rectMode;
    public float rectX = 0.5f;
    public float rectY = 0.5f;

    protected override string ShaderName => "Custom/Kv/ColorMask";

    protected override void Write(Material on)
    {
        on.SetFloat("_UVPosX", uvPosX);
        on.SetFloat("_UVPosY", uvPosY);
        on.SetColor("_MaskColor", colorMask);
        on.SetFloat("_ImageMode", imageMode && imageMask.IsAlive() ? 1f : 0f);
        on.SetTexture("_ImageMask", imageMask);
        on.SetFloat("_CircleMode", circleMode ? 1f : 0f);
        on.SetFloat("_Radius", radius);
        on.SetFloat("_RectMode", rectMode ? 1f : 0f);
        on.SetFloat("_RectX", rectX);
        on.SetFloat("_RectY", rectY);
    }
}
