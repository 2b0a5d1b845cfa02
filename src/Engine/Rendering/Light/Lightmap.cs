namespace Engine;

public enum LightmapsMode
{
    NonDirectional,
    Directional,
}

public enum ColorSpace
{
    /// <summary>Values are sRGB colours.</summary>
    Gamma,

    /// <summary>Values are linear light.</summary>
    Linear,
}

/// <summary>Precalculated light on a surface: white shows the surface in its own colour.</summary>
/// <param name="Color">The light at each place.</param>
/// <param name="Directional">The main direction of the light, each axis mapped from -1..1 to 0..1.</param>
public sealed record Lightmap(Texture? Color, Texture? Directional = null);
