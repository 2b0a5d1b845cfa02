using Engine;

/// <summary>Darkens the picture for a while.</summary>
public class CameraShade : Component
{
    public float targetValue = 1f;
    public float fadeInTime = 0.1f;
    public float fadeOutTime = 0.1f;

    public void Begin(float duration) { }

    public void End() { }
}
