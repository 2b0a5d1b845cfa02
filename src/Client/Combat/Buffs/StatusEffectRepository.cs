using Engine;
using StatusEffectNameSpace;

/// <summary>The instances of status effects that one character has.</summary>
public class StatusEffectRepository
{
    private readonly Dictionary<string, StatusEffect> repository = [];
    private readonly List<StatusEffect> effectList = [];

    public void Build(List<SceneObject> providers) { }

    /// <summary>The first effect of a name stays.</summary>
    public void LoadEffects(StatusEffectManager mgr) { }

    public StatusEffect? GetStatusEffect(string name) => repository.GetValueOrDefault(name);

    /// <summary>Some that stages may offer, never the same twice in a row.</summary>
    public List<StatusEffectEx> GetRandomEffects(int needCount) => [];
}
