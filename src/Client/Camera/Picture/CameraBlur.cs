/// <summary>Blurs the whole picture.</summary>
public class CameraBlur : PostEffectsBase
{
    /// <summary>How much more each round blurs.</summary>
    public float blurPower = 1f;
    public int downSample = 4;
    public int iterations = 2;
}
