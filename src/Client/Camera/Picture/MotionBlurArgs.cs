using Engine;

/// <summary>How the picture blurs outwards from a point.</summary>
[Data]
public class MotionBlurArgs
{
    /// <summary>How far, as a share of the way from the point.</summary>
    public float power = 0.1f;

    /// <summary>How soon it begins: 1 reaches its full strength one height of the picture away from the point.</summary>
    public float range = 1.5f;

    /// <summary>How much brighter the blurred parts are.</summary>
    public float lum = 0.01f;

    /// <summary>Seconds.</summary>
    public float time = 0.7f;
}
