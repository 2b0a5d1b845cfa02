/// <summary>The kind of hit or change that an amount of HP, SP or TP comes from.</summary>
public enum HPChangeEffect
{
    None,
    Immune,
    Absorb,
    Crit,
    Parry,
    BreakAttack,
    BackAttack,
    BreakTP,
    HitBlood,
    RecSPOnKill,
    RecHPOnDam,
    RecHPOnBlo,
    RecSPOnDam,
    RecSPOnBlo,
    RecSPCommon,
    RecTPCommon,
    DamSPCommon,
    Restrain,
}
