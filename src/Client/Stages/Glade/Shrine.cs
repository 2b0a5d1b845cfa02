using Engine;
using StatusEffectNameSpace;

/// <summary>Opens the effect zone on its object with some of its gifts, which chance chooses.</summary>
public class Shrine : Component
{
    private const int Offered = 3;

    /// <summary>Templates of status effects.</summary>
    public SceneObject[] gifts = [];

    protected override void OnStart()
    {
        List<SceneObject> left = [.. gifts];
        while (left.Count > Offered)
            left.RemoveAt(PictureChance.Range(0, left.Count));
        List<SceneObject> effects = [];
        StatusEffects.Instance.InstantiateEffectPrefab([.. left], Transform, effects);
        GetComponent<StageRandomEffectObject>()!
            .Init(
                null,
                RandomEventType.Effect,
                effects.ConvertAll(static effect => effect.GetComponent<StatusEffectEx>()!)
            );
    }
}
