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
    private const int FinestShadow = 4096;

    public Vector3 SunDirection { get; set; } = new Vector3(-0.45f, -1f, 0.55f).Normalized;
    public Color SunColor { get; set; } = new(1f, 0.92f, 0.76f);
    public float SunIntensity { get; set; } = 1.1f;

    /// <summary>The light in the shade, from above and from below.</summary>
    public Color AmbientSky { get; set; } = new(0.55f, 0.62f, 0.76f);
    public Color AmbientGround { get; set; } = new(0.5f, 0.45f, 0.42f);

    public Color SkyTop { get; set; } = new(0.22f, 0.5f, 0.88f);
    public Color SkyHorizon { get; set; } = new(0.74f, 0.87f, 0.96f);

    /// <summary>The sky's material; null for a plain gradient of the ambient colours.</summary>
    public Material? Sky { get; set; }

    /// <summary>Only affects perspective cameras: widgets and objects drawn among them get no fog.</summary>
    public bool Fog { get; set; } = true;
    public FogMode FogMode { get; set; } = FogMode.Linear;
    public Color FogColor { get; set; } = new(0.74f, 0.87f, 0.96f);
    public float FogStart { get; set; } = 30f;
    public float FogEnd { get; set; } = 90f;
    public float FogDensity { get; set; } = 0.02f;

    public bool Shadows { get; set; } = true;

    /// <summary>The distance from the camera up to which shadows are drawn.</summary>
    public float ShadowDistance { get; set; } = 50f;

    /// <summary>Texels along a side of the shadow map, up to 4096.</summary>
    public int ShadowResolution
    {
        get;
        set =>
            field = value is > 0 and <= FinestShadow
                ? value
                : throw new ArgumentException($"A shadow map has 1 to {FinestShadow} texels along a side");
    } = 1024;

    /// <summary>How dark shadows are, 0 to 1.</summary>
    public float ShadowStrength { get; set; } = 1f;

    /// <summary>The most <see cref="PointLight"/>s that light a picture.</summary>
    public int MaxLamps { get; set; } = CameraView.MaxLights;

    /// <summary>The strength of the glow around bright objects; 0 for none.</summary>
    public float Bloom { get; set; } = 0.8f;

    /// <summary>The scene's lightmaps, which renderers refer to by <see cref="Renderer.LightmapIndex"/>.</summary>
    [NotData]
    public Lightmap[] Lightmaps { get; set; } = [];

    /// <summary>Local ambient light: the nearest probe replaces the scene's.</summary>
    [NotData]
    public LightProbe[] LightProbes { get; set; } = [];
    public LightmapsMode LightmapsMode { get; set; }
    public ColorSpace BakedColorSpace { get; set; }

    /// <summary>Values that every shader can read.</summary>
    public ShaderValues GlobalValues { get; } = new();

    internal LightProbe? FindProbe(Vector3 place)
    {
        LightProbe? nearest = null;
        float least = float.MaxValue;
        foreach (LightProbe probe in LightProbes)
        {
            float distance = (probe.Position - place).SqrMagnitude;
            if (distance >= least)
                continue;
            (nearest, least) = (probe, distance);
        }
        return nearest;
    }
}
