/// <summary>Whether an effect helps or harms the character that has it.</summary>
public enum StatusEffectType
{
    Buff = 1,
    Debuff = 2,
}
