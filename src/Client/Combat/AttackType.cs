public enum AttackType
{
    PhysicalAttack,
    SkillAttack,
    FuryAttack,
}

/// <summary><see cref="AttackType"/> as bits, for sets.</summary>
[Flags]
public enum AttackFlag
{
    PhysicalAttack = 1,
    NormalSkill = 2,
    FurySkill = 4,
}

/// <summary>Converts kinds of attacks, from numbers and to bits.</summary>
public static class AttackTypeConverter
{
    /// <summary>Converts the number of a design table. An unknown one stands for a physical attack.</summary>
    public static AttackType From(int type) => type is 1 or 2 ? (AttackType)type : AttackType.PhysicalAttack;

    public static AttackFlag ToFlag(AttackType type) => (AttackFlag)(1 << (int)type);
}
