namespace Engine;

/// <summary>The ambient light at one place, for objects there that have no <see cref="Lightmap"/>.</summary>
[Data]
public sealed class LightProbe
{
    public Vector3 Position { get; set; }

    // From above and from below.
    public Color Sky { get; set; } = Color.White;
    public Color Ground { get; set; } = Color.White;
}
