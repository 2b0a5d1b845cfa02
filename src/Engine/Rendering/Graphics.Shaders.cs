namespace Engine;

public sealed partial class Graphics
{
    private Material? flatShadow;

    /// <summary>The material for flat shadows: draws a figure again, projected onto the ground.</summary>
    internal Material FlatShadow => flatShadow ??= new(FindShader("PlanarShadow"), "Flat shadow");

    internal void ForgetAssets() => plainSky = flatShadow = null;

    /// <summary>Whether the shader exists. Logs nothing when it is missing.</summary>
    public bool HasShader(string name) => world.Assets.Has<Shader>(name);

    /// <summary>The shader of that name; null if it is missing, which isn't logged.</summary>
    public Shader? FindOptionalShader(string name) => HasShader(name) ? FindShader(name) : null;

    /// <summary>The shader of that name; a missing one is logged once and shows in bright pink.</summary>
    public Shader FindShader(string name) => world.Assets.Find<Shader>(name) ?? Shader.Missing;
}
