using Engine;
using StatusEffectNameSpace;

/// <summary>The status effects of one template.</summary>
public class StatusEffectManager : Component
{
    public StatusEffect[] statusEffects = [];
}
