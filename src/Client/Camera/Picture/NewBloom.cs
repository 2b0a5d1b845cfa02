using Engine;

/// <summary>Lets what is bright shine beyond its edges.</summary>
public class NewBloom : PostEffectsBase
{
    /// <summary>Blurs the picture outwards from a point of the world.</summary>
    public void StartMotionBlur(Vector3 worldPosition, MotionBlurIntensity intensity) { }
}
