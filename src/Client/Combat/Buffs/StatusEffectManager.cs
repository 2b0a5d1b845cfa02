using Engine;
using StatusEffectNameSpace;

/// <summary>The status effects of one template. The game reads the list; its methods serve tools.</summary>
public class StatusEffectManager : Component
{
    public StatusEffect[] statusEffects = [];

    public int statusEffectCount => statusEffects.Length;

    public StatusEffect[] GetAllStatusEffects() => statusEffects;

    public StatusEffect GetStatusEffectByIndex(int index) => statusEffects[index];

    /// <summary>The first of that name; null when there is none.</summary>
    public StatusEffect? GetStatusEffectByName(string name) => Array.Find(statusEffects, effect => effect.name == name);

    public void ReplaceAllStatusEffects(StatusEffect[] effects) => statusEffects = effects;
}
