using Engine;
using KvPackSystem;

// Effects in panels.
public static partial class UILuaHelper
{
    public static void PlayUIFX(string fxName, EngineObject? pos) => PlayUIFX(fxName, 1, pos, follow: false, null);

    /// <param name="cb">Gets the effect when it has started.</param>
    public static void PlayUIFX(string fxName, int depth, EngineObject? pos, bool follow, Action<SceneObject?>? cb) =>
        UIUtils.PlayUIFX(fxName, depth, pos.Whole(), follow, cb);

    public static void StopUIFX(EngineObject? instance) => UIUtils.StopUIFX(instance.Whole());

    /// <summary>Creates an effect that the script owns.</summary>
    /// <param name="callback">Gets null if there is no such effect.</param>
    public static void LoadFX(string fxName, Action<SceneObject?>? callback) =>
        ResourceManager.Instance.LoadEffect(fxName, template => callback?.Invoke(template.OrNone()?.Copy()));

    /// <summary>The longest duration among an effect's particles, without those directly below its object.</summary>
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
