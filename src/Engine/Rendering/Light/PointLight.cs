namespace Engine;

/// <summary>A lamp that shines on what is near, without shadows.</summary>
public sealed class PointLight : Component
{
    public Color Color { get; set; } = new(1f, 0.8f, 0.5f);
    public float Intensity { get; set; } = 2f;
    public float Range { get; set; } = 5f;
}
