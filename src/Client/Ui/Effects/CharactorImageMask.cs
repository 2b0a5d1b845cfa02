using Engine;

/// <summary>Shows a character's picture through a mask.</summary>
public class CharactorImageMask : Component
{
    public void SetCharactorTex(Texture? texture) { }
}
