/// <summary>The immunities of a fighting character.</summary>
[Flags]
public enum InvincibleStatusMask
{
    None = 0,
    InjureImmunePhysical = 1,
    StatusEffectImmune = 2,
    ShieldParry = 4,
    Invincible = 8,
    Machine = 16,
    DebuffImmune = 32,
    FloatImmune = 64,
    InjureImmuneSkill = 128,
    InjureImmnueFury = 256,
    ArmorBrokenImmune = 512,
}

/// <summary>Conditions of a fighting character that others ask about.</summary>
[Flags]
public enum CharacterStatusMask
{
    None = 0,
    Confusing = 1,
    Furious = 2,
    HasSplitted = 4,
    IgnoreAttackDetection = 8,
    IgnoreSPConsumption = 16,
}
