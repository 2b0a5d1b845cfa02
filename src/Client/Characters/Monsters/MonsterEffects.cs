using Engine;

/// <summary>The effects that a monster always has about it, as long as it lives.</summary>
public sealed class MonsterEffects
{
    /// <summary>Refilled for each effect.</summary>
    private static readonly BaseFX baseFX = new();

    private readonly List<Remembered<SceneObject>> baseFXInstances = [];

    /// <param name="findOwner">Finds the object that an effect follows.</param>
    public void Play(List<BaseFXConfig> configs, Func<BaseFXConfig, SceneObject> findOwner)
    {
        foreach (BaseFXConfig config in configs)
        {
            baseFX.stateFXName = config.fxName;
            baseFX.bindType = config.bindType;
            baseFX.bindBoneName = config.bone;
            FXManager.Instance.Play(baseFX.ExportFXInfo(findOwner(config)), effect => baseFXInstances.Add(effect));
        }
    }

    public void Show(bool shown)
    {
        foreach (Remembered<SceneObject> effect in baseFXInstances)
            effect.OrNone()?.SetActive(shown);
    }

    /// <summary>Forgets the effects without ending them: their owner does that.</summary>
    public void Forget() => baseFXInstances.Clear();
}
