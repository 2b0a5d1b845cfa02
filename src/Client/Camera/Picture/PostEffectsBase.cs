using Engine;

/// <summary>Base class of post-processing effects.</summary>
public abstract class PostEffectsBase : Component
{
    private readonly HashSet<Shader> refused = [];

    /// <summary>Disables the effect if it isn't supported.</summary>
    public bool CheckResources()
    {
        if (!CheckSupport())
            NotSupported();
        return Enabled;
    }

    /// <summary>Every supported GPU can run image effects. Effects that need more override this.</summary>
    public virtual bool CheckSupport() => true;

    public void NotSupported()
    {
        Log.Warning("This platform does not support image effects or render textures.");
        Enabled = false;
    }

    /// <summary>
    /// The material, or a new one if its shader differs; null, with one warning, if the shader can't be used.
    /// </summary>
    public Material? CheckShaderAndCreateMaterial(Shader? s, Material? m)
    {
        if (!s.IsAlive() || s == Shader.Missing)
            return Refuse(Shader.Missing, "can't find bloomshader for PostEffect");
        if (!s.IsSupported)
            return Refuse(s, "can't run on the end-users graphics card for PostEffect");
        return m.IsAlive() && m.Shader == s ? m : new Material(s);
    }

    protected override void OnStart() => CheckResources();

    private Material? Refuse(Shader shader, string reason)
    {
        if (refused.Add(shader))
            Log.Warning($"[{SceneObject.Name}] {reason}");
        return null;
    }
}
