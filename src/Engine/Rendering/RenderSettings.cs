namespace Engine;

public enum FogMode
{
    Linear,
    Exponential,
    ExponentialSquared,
}

/// <summary>The scene's light and air.</summary>
public sealed class RenderSettings
{
    public Vector3 SunDirection { get; set; } = new Vector3(-0.4f, -1f, 0.5f).Normalized;
    public Color SunColor { get; set; } = new(1.15f, 1.05f, 0.9f);
    public Color AmbientSky { get; set; } = new(0.45f, 0.52f, 0.66f);
    public Color AmbientGround { get; set; } = new(0.3f, 0.27f, 0.25f);
    public Color SkyTop { get; set; } = new(0.28f, 0.52f, 0.86f);
    public Color SkyHorizon { get; set; } = new(0.78f, 0.88f, 0.95f);

    public bool Fog { get; set; } = true;
    public FogMode FogMode { get; set; } = FogMode.Linear;
    public Color FogColor { get; set; } = new(0.78f, 0.88f, 0.95f);
    public float FogStart { get; set; } = 30f;
    public float FogEnd { get; set; } = 90f;
    public float FogDensity { get; set; } = 0.02f;

    public bool Shadows { get; set; } = true;

    /// <summary>0 switches the glow around bright things off.</summary>
    public float Bloom { get; set; } = 0.8f;

    /// <summary>Values that every shader can read.</summary>
    public Dictionary<string, object> GlobalValues { get; } = [];
}
