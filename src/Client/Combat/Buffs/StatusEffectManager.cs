using Engine;
using StatusEffectNameSpace;

/// <summary>The status effects of one template.</summary>
public class StatusEffectManager : Component
{
    public StatusEffect[] statusEffects = [];

    public int statusEffectCount => statusEffects.Length;

    public StatusEffect[] GetAllStatusEffects() => statusEffects;

    public StatusEffect GetStatusEffectByIndex(int index) => statusEffects[index];

    public StatusEffect? GetStatusEffectByName(string name) => Array.Find(statusEffects, effect => effect.name == name);

    public void ReplaceAllStatusEffects(StatusEffect[] effects) => statusEffects = effects;
}
