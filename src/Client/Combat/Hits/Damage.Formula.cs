/*
 * Works out the damage of one hit. CalcDamage first has SumEnhancements fill the static sums, then
 * CalcBaseDamage reads them, and last the buffs to show are chosen by the status in the result.
 * All Damage components share these sums, so one calculation must finish before the next begins.
 */
using Lockstep.Math;

// The damage of a hit.
public partial class Damage
{
    /// <summary>
    /// Even a hit that is fully resisted, or weaker than the defence, costs this much before
    /// shields are counted.
    /// </summary>
    private const int MinDamage = 1;

    // Sums, made anew for every hit.
    private static readonly CharacterEnhancement attackerBonuses = new();
    private static readonly CharacterEnhancement defenderBonuses = new();
    private static readonly CharacterEnhancement attackerHitBonuses = new();
    private static readonly CharacterEnhancement defenderHitBonuses = new();

    /// <summary>Calculates the damage of a hit, and finds the buff that is shown with it.</summary>
    /// <param name="damResBonus">A fraction that is resisted in addition.</param>
    public void CalcDamage(AttackInfo attackInfo, LFloat efficiency, LFloat damResBonus, DamageResult result)
    {
        // The record may come from a pool, so values of an earlier hit must go first.
        result.Reset();
        FightableCharacter attacker = attackInfo.attacker!;
        SumEnhancements(
            attackInfo,
            out StatusEffectShowData? attackerBuff,
            out StatusEffectShowData? attackerTag,
            out StatusEffectShowData? defenderBuff
        );
        result.baseDamage = CalcBaseDamage(attacker, efficiency, damResBonus);
        result.damage = result.baseDamage + result.extraDamage;

        // The attacker's buff goes before the defender's, and only one name is kept. The tag below
        // is judged separately.
        if (IsAffectedByBuff(attackerBuff, result))
            result.buffName = attackerBuff!.name;
        else if (IsAffectedByBuff(defenderBuff, result))
            result.buffName = defenderBuff!.name;
        if (IsAffectedByBuff(attackerTag, result) && RoomStatic.IsSelfPlayer(attacker as Player))
            attacker.OnBuffTagTriggered(attackerTag!);
    }

    /// <summary>Whether a buff is shown for this kind of hit.</summary>
    public static bool IsAffectedByBuff(StatusEffectShowData? data, DamageResult result) =>
        (DamageStatus?)data?.damageStatus switch
        {
            DamageStatus.None => true,
            DamageStatus.Crit => (result.status & ChangeStatus.Crit) != 0,
            DamageStatus.Back => (result.status & ChangeStatus.BackAttack) != 0,
            _ => false,
        };

    /// <summary>
    /// Keeps a factor from turning negative: 1 - 0.7 - 0.5 would be -0.2 and becomes 0.
    /// </summary>
    public static LFloat SafeBonus(LFloat bonus) => LMath.Max(LFloat.zero, bonus);

    /// <summary>Sums up the bonuses of both characters for this hit.</summary>
    private void SumEnhancements(
        AttackInfo attackInfo,
        out StatusEffectShowData? attackerBuff,
        out StatusEffectShowData? attackerTag,
        out StatusEffectShowData? defenderBuff
    )
    {
        FightableCharacter attacker = attackInfo.attacker!;
        attacker.CalcBattleEnhancement(
            isAttacking: true,
            attackInfo,
            Defender,
            AttackDetailFlag.None,
            attackerHitBonuses,
            out attackerBuff,
            out attackerTag
        );
        Defender.CalcBattleEnhancement(
            isAttacking: false,
            attackInfo,
            attacker,
            AttackDetailFlag.None,
            defenderHitBonuses,
            out defenderBuff,
            out _
        );
        // Starts from the standing enhancement, which drops the sums of the previous hit. The
        // merges go into these records, so the character's own enhancement isn't the target. Both
        // hit bonuses must have been calculated above.
        attackerBonuses.Reset(attacker.enhancement);
        attackerBonuses.Merge(attackInfo.controller?.GetAttackingEnhancement() ?? CharacterEnhancement.Default);
        attackerBonuses.Merge(attackerHitBonuses);
        defenderBonuses.Reset(Defender.enhancement);
        defenderBonuses.Merge(defenderHitBonuses);
    }

    /// <summary>Attack less defence, times the efficiency of the hit, less what the defender resists.</summary>
    private int CalcBaseDamage(FightableCharacter attacker, LFloat efficiency, LFloat damResBonus)
    {
        // For example, attack 100 with a share of 0.5 and 5 added gives 155. Against a protection
        // of 55 that leaves 100; efficiency 2 makes it 200, and a resistance of 0.25 leaves 150.
        int strength = Strengthen(attacker.attack, attackerBonuses.attackEnh, attackerBonuses.attackValueEnh);
        int protection = Strengthen(Defender.defence, defenderBonuses.defenceEnh, defenderBonuses.defenceValueEnh);
        int rest = strength - protection;
        // An efficiency of zero or less leaves the value unscaled.
        if (efficiency > LFloat.zero)
            rest = (rest * efficiency).ToInt();
        // Both resistances are added, not multiplied: 0.25 and 0.25 let half through.
        LFloat unresisted = SafeBonus(LFloat.one - defenderBonuses.damResistEnh - damResBonus);
        return Math.Max(MinDamage, (rest * unresisted).ToInt());
    }

    /// <summary>
    /// The share is limited before the fixed amount is added, then the whole is. With value 100 and
    /// share -1.5, adding 20 gives 20, and adding -20 gives 0.
    /// </summary>
    private static int Strengthen(int value, LFloat share, LFloat added) =>
        LMath.Max(LFloat.zero, value * SafeBonus(LFloat.one + share) + added).ToInt();
}
