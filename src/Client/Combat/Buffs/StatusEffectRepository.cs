using Engine;
using StatusEffectNameSpace;

/// <summary>The instances of status effects that one character has.</summary>
public class StatusEffectRepository
{
    private readonly Dictionary<string, StatusEffect> repository = [];
    private readonly List<StatusEffect> effectList = [];

    public void Build(List<SceneObject> providers)
    {
        repository.Clear();
        foreach (SceneObject provider in providers)
        {
            if (provider.OrNone()?.GetComponent<StatusEffectManager>() is { } manager)
                LoadEffects(manager);
        }
    }

    /// <summary>The first effect of a name stays.</summary>
    public void LoadEffects(StatusEffectManager mgr)
    {
        foreach (StatusEffect effect in mgr.statusEffects)
        {
            if (!repository.TryAdd(effect.name, effect))
                Log.Warning($"Duplicated status effect: {effect.name} in {mgr.SceneObject.Name}");
            if (!effectList.Contains(effect))
                effectList.Add(effect);
        }
    }

    public StatusEffect? GetStatusEffect(string name) => repository.GetValueOrDefault(name);

    /// <summary>
    /// Random effects that a stage may offer, never the same twice in a row. If only one exists, or none, there are no
    /// more.
    /// </summary>
    public List<StatusEffectEx> GetRandomEffects(int needCount)
    {
        List<StatusEffectEx> picked = [];
        int offered = effectList.Count(static effect => effect is StatusEffectEx { isStageRandomEffect: true });
        int count = offered > 1 ? Math.Max(1, needCount) : offered;
        int lastIndex = -1;
        while (picked.Count < count)
        {
            int index = SimulationRandom.Range(0, effectList.Count);
            if (index == lastIndex || effectList[index] is not StatusEffectEx { isStageRandomEffect: true } effect)
                continue;
            picked.Add(effect);
            lastIndex = index;
        }
        return picked;
    }
}
