using Engine;
using StatusEffectNameSpace;

/// <summary>Opens the effect zone on its object with a choice of its own.</summary>
public class Shrine : Component
{
    /// <summary>Templates of status effects.</summary>
    public SceneObject[] offers = [];

    protected override void OnStart()
    {
        List<SceneObject> effects = [];
        StatusEffects.Instance.InstantiateEffectPrefab(offers, Transform, effects);
        GetComponent<StageRandomEffectObject>()!
            .Init(
                null,
                RandomEventType.Effect,
                effects.ConvertAll(static effect => effect.GetComponent<StatusEffectEx>()!)
            );
    }
}
