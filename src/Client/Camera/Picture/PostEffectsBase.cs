using Engine;

/// <summary>Something that changes a camera's finished picture.</summary>
public abstract class PostEffectsBase : Component
{
    public virtual bool CheckResources() => true;

    public bool CheckSupport() => true;

    /// <summary>The material, made anew if it has another shader; null without a shader.</summary>
    public Material? CheckShaderAndCreateMaterial(Shader? s, Material? m) =>
        !s.IsAlive() ? null
        : m.IsAlive() && m.Shader == s ? m
        : new Material(s);
}
