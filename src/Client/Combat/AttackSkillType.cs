public enum AttackSkillType
{
    MeleeSkill,
    RangedSkill,
    BuffSkill,
    SkillProjectile,
}

/// <summary><see cref="AttackSkillType"/> as bits, for sets.</summary>
[Flags]
public enum SkillFlag
{
    MeleeSkill = 1,
    RangedSkill = 2,
    BuffSkill = 4,
    SkillProjectile = 8,
}

/// <summary>Converts kinds of skills, from numbers and to bits.</summary>
public static class SkillTypeConverter
{
    /// <summary>Converts the number of a design table, which can't stand for a projectile.</summary>
    public static AttackSkillType From(int type) => type is 1 or 2 ? (AttackSkillType)type : AttackSkillType.MeleeSkill;

    public static SkillFlag ToFlag(AttackSkillType type) => (SkillFlag)(1 << (int)type);
}
