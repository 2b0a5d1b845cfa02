/// <summary>
/// Selects which of NewBloom's three MotionBlurArgs a requested blur uses.
/// </summary>
public enum MotionBlurIntensity
{
    Noraml,
    Weak,
    Strong,
}
