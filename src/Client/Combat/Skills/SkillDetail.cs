using Lockstep.Math;

/// <summary>The values of one hit of a skill. Refilled for every hit.</summary>
public class SkillDetail
{
    public AttackType attackType;
    public AttackSkillType attackSkillType;
    public int tpDamage;
    public int buffDamage;
    public LFloat efficiency;

    /// <summary>See <see cref="SkillDataManager.GetAttackEffectItem"/>; the projectile has its own.</summary>
    public int effectID;
    public int projectileBuffDamage;
    public int projectileTPDamage;
    public float projectileEfficiency;
    public int projectileEffectID;
    public float critRatio;
    public int spRecOnTarDead;
    public float hitBlood;
    public float hitBloodHPRatio;
    public int furyIncreasement;
    public int hitsIncreasement;
    public readonly AttackBoxBuffInfo attackBoxBuffInfo = new();
    public readonly List<StatusEffectBonusEffect> buffAgainstBonusEffects = [];

    /// <summary>Clears everything but the target of the attack box's buff.</summary>
    public void Reset()
    {
        attackType = default;
        attackSkillType = default;
        tpDamage = buffDamage = 0;
        efficiency = LFloat.zero;
        effectID = 0;
        projectileBuffDamage = projectileTPDamage = projectileEffectID = 0;
        projectileEfficiency = critRatio = 0f;
        spRecOnTarDead = 0;
        hitBlood = hitBloodHPRatio = 0f;
        furyIncreasement = hitsIncreasement = 0;
        attackBoxBuffInfo.effectName = "";
        buffAgainstBonusEffects.Clear();
    }
}
