using Engine;

/// <summary>Blurs a texture.</summary>
public class TextureBlur : MaskedTexture
{
    /// <summary>How far it is blurred, as a share of the texture.</summary>
    public float offset;

    public float alpha = 1f;
    public float colorIntensity = 1f;

    protected override string ShaderName => "Custom/Kv/TextureBlur";

    protected override void Write(Material on)
    {
        on.SetFloat("_Offset", offset);
        on.SetFloat("_Alpha", alpha);
        on.SetFloat("_ColorIntensity", colorIntensity);
    }
}
