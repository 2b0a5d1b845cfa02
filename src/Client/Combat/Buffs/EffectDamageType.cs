namespace StatusEffectNameSpace;

/// <summary>What kind of HP change an effect brings.</summary>
public enum EffectDamageType
{
    None,
    Heal,
    Burn,
}
