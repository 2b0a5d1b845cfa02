using Engine;
using KvPackSystem;

// Effects among widgets.
public static partial class UILuaHelper
{
    public static void PlayUIFX(string fxName, EngineObject? pos) => PlayUIFX(fxName, 1, pos, follow: false, null);

    /// <param name="cb">Gets the effect once it plays.</param>
    public static void PlayUIFX(string fxName, int depth, EngineObject? pos, bool follow, Action<SceneObject?>? cb) =>
        UIUtils.PlayUIFX(fxName, depth, pos.Whole(), follow, cb);

    public static void StopUIFX(EngineObject? instance) => UIUtils.StopUIFX(instance.Whole());

    /// <summary>Makes an effect that belongs to the script.</summary>
    /// <param name="callback">Gets nothing where there is no such effect.</param>
    public static void LoadFX(string fxName, Action<SceneObject?>? callback) =>
        ResourceManager.Instance.LoadEffect(fxName, template => callback?.Invoke(template.OrNone()?.Copy()));

    /// <summary>How long the particles of an effect live at most. Those directly below its object don't count.</summary>
    public static float GetParticleLifeTime(EngineObject? root)
    {
        if (root.Whole() is not { } effect)
            return 0f;
        return effect
            .GetComponentsInChildren<ParticleSystem>()
            .Where(system => system.Transform.Parent != effect.Transform)
            .Select(static system => system.GetDuration())
            .DefaultIfEmpty()
            .Max();
    }
}
