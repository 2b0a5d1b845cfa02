namespace Engine;

/// <summary>The light in the shade as it is at one place, for things around it that no <see cref="Lightmap"/> lights.</summary>
[Data]
public sealed class LightProbe
{
    public Vector3 Position { get; set; }

    // From above and from below.
    public Color Sky { get; set; } = Color.White;
    public Color Ground { get; set; } = Color.White;
}
