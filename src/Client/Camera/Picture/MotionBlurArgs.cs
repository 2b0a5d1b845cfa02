using Engine;

/// <summary>How the picture blurs outwards from a point.</summary>
[Data]
public class MotionBlurArgs
{
    /// <summary>The length of the blur, as a share of the distance from the point.</summary>
    public float power = 0.1f;

    /// <summary>
    /// How fast the blur grows: at 1 it reaches its full strength one picture height away from the point.
    /// </summary>
    public float range = 1.5f;

    /// <summary>How much brighter the blurred areas are.</summary>
    public float lum = 0.01f;

    /// <summary>Seconds.</summary>
    public float time = 0.7f;
}
