using System.Text;
using Engine;
using StatusEffectNameSpace;

/// <summary>The status effects that run on one character.</summary>
public class StatusController : Component
{
    public delegate void EffectAdded(StatusEffect effect, SceneObject? maker, string? triggerBuffName);

    public delegate void EffectRemoved(StatusEffect effect, bool removeRemotely);

    public EffectAdded? onEffectAdded;
    public EffectRemoved? onEffectRemoved;

    private readonly List<StatusEffect> statusEffects = [];

    public Character? owner { get; private set; }

    public void Setup(Character character) => owner = character;

    /// <summary>Starts an effect, or lets the running one with the same tag take it in; false when it is refused.</summary>
    public bool AddStatus(StatusEffect? effect, SceneObject? maker, string? triggerBuffName) => false;

    /// <summary>The effects' part of a simulated step.</summary>
    public void OnFixedUpdate() { }

    /// <summary>False when no effect of that name runs.</summary>
    /// <param name="removeRemotely">The first request only marks the effect, the second one ends it.</param>
    public bool RemoveStatus(string statusEffectName, bool removeRemotely) => false;

    public void RemoveAllStatuses() => RemoveAllStatuses(static _ => true);

    public void RemoveAllStatuses(Predicate<StatusEffect> predicate) { }

    public void RemoveAllDebuffs() => RemoveAllStatuses(static effect => effect.effectType == StatusEffectType.Debuff);

    public StatusEffect? GetStatusEffect(string name) => statusEffects.Find(effect => effect.name == name);

    public List<StatusEffect> GetStatusEffects(Predicate<StatusEffect> predicate) => statusEffects.FindAll(predicate);

    public bool ContainsStatus(string name) => GetStatusEffect(name) != null;

    /// <summary>The effect runs, and one of its logics is ready.</summary>
    public bool IsStatusAvailable(string name) => GetStatusEffect(name)?.IsAnyLogicAvailable() == true;

    public bool IsBlocked() => statusEffects.Exists(static effect => effect.blockStatus != BlockStatus.None);

    public bool IsPositionBlocked() => statusEffects.Exists(static effect => effect.IsPositionBlocked());

    /// <summary>In the order in which they started.</summary>
    public List<StatusEffect> GetAllStatuses() => statusEffects;

    public bool ContainsDebuff() => statusEffects.Exists(static effect => effect.effectType == StatusEffectType.Debuff);

    /// <summary>Adds what clients compare to find where they parted.</summary>
    public void DumpBuffer(StringBuilder sb)
    {
        sb.Append($"statusController:{statusEffects.Count} ");
        foreach (StatusEffect effect in statusEffects)
            sb.Append($"effectName:{effect.name} ");
    }
}
