using Engine;

/// <summary>Something that changes a camera's finished picture.</summary>
public abstract class PostEffectsBase : Component
{
    private readonly HashSet<Shader> refused = [];

    /// <summary>Switches itself off where it can't work.</summary>
    public bool CheckResources()
    {
        if (!CheckSupport())
            NotSupported();
        return Enabled;
    }

    /// <summary>Every GPU that can show the game can draw over pictures; an effect that needs more asks for it here.</summary>
    public virtual bool CheckSupport() => true;

    public void NotSupported()
    {
        Log.Warning("This platform does not support image effects or render textures.");
        Enabled = false;
    }

    /// <summary>The material, made anew if it has another shader; null, said once, if the shader is missing or doesn't run.</summary>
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
