namespace StatusEffectNameSpace;

/// <summary><see cref="StatusEffectType"/> as bits, for sets.</summary>
[Flags]
public enum BuffFlag
{
    Buff = 1,
    Debuff = 2,
}
