using Engine;

/// <summary>The effects that a monster always has about it, as long as it lives.</summary>
public sealed class MonsterEffects
{
    /// <summary>Refilled for each effect.</summary>
    private static readonly BaseFX baseFX = new();

    private readonly List<SceneObject> baseFXInstances = [];

    /// <param name="findOwner">Whom or what the effect follows.</param>
    public void Play(List<BaseFXConfig> configs, Func<BaseFXConfig, SceneObject> findOwner)
    {
        foreach (BaseFXConfig config in configs)
        {
            baseFX.stateFXName = config.fxName;
            baseFX.bindType = config.bindType;
            baseFX.bindBoneName = config.bone;
            FXManager.Instance.Play(baseFX.ExportFXInfo(findOwner(config)), baseFXInstances.Add);
        }
    }

    public void Show(bool shown)
    {
        foreach (SceneObject effect in baseFXInstances)
        {
            if (effect.IsAlive())
                effect.SetActive(shown);
        }
    }

    /// <summary>Their owner ends them.</summary>
    public void Forget() => baseFXInstances.Clear();
}
