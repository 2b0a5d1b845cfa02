using Engine;

/// <summary>Shows a character's picture through a mask, over the widget's own texture.</summary>
public class CharactorImageMask : MaskedTexture
{
    public Texture? charactorMaskTex;
    public Texture? charactorTex;

    /// <summary>How bright the widget's own texture is.</summary>
    public float lum = 0.7f;

    /// <summary>The visible part of the picture: its width, horizontal start, height and vertical start.</summary>
    public Vector4 pos = new(1.1f, 0.05f, 0.95f, -0.06f);

    protected override string ShaderName => "Custom/Kv/CharactorImageMask";

    /// <summary>Null keeps the present texture.</summary>
    public void SetCharactorTex(Texture? texture) => charactorTex = texture ?? charactorTex;

    protected override void Write(Material on)
    {
        on.SetFloat("_Lum", lum);
        on.SetVector("_Pos", pos);
        on.SetTexture("_CharactorMaskTex", charactorMaskTex);
        charactorTex.OrNone()?.Wrap = TextureWrap.Clamp;
        on.SetTexture("_CharactorTex", charactorTex);
    }
}
