/// <summary>Whether an effect is good for whoever has it.</summary>
public enum StatusEffectType
{
    Buff = 1,
    Debuff = 2,
}
