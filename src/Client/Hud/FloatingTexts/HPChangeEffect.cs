/// <summary>The cause of a change of HP, SP or TP.</summary>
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
