namespace Engine;

public enum LightmapsMode
{
    NonDirectional,
    Directional,
}

public enum ColorSpace
{
    /// <summary>Numbers are colours as the screen shows them.</summary>
    Gamma,

    /// <summary>Numbers are amounts of light.</summary>
    Linear,
}

/// <summary>Light that was painted beforehand: white shows a surface in its own colour.</summary>
/// <param name="Color">The light at each place.</param>
/// <param name="Directional">From where most of it comes, each axis from 0 to 1 instead of -1 to 1.</param>
public sealed record Lightmap(Texture? Color, Texture? Directional = null);
