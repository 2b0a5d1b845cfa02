using Engine;
using Korvane;
using Lockstep.Math;

/// <summary>Handles the hits that a character takes. All damage of hits is calculated here.</summary>
public partial class Damage : Component
{
    /// <summary>Every hit leaves its result here.</summary>
    private static readonly DamageResult lastResult = new();

    // Refilled for every hit. They are read before any listener is called, since a listener may cause the next hit.
    private static readonly SkillInitiativeData skillData = new();
    private static readonly SkillDetail skillDetail = new();

    /// <summary>What a hit without an effect of its own does: nothing but damage.</summary>
    private static readonly AttackEffectItem damageOnly = new() { statusEffectProbability = LFloat.zero };

    private LFloat cosBackAttackAngle;
    private LFloat cosParryAngle;

    /// <summary>The template with the visual effects that every hit shows.</summary>
    public SceneObject? damageEffectProvider;
    public string defaultDeadStateName = "Dead";

    /// <summary>Degrees, around the back.</summary>
    public LFloat backAttackAngle = 120;
    public ParryData parry = new();

    [NotData]
    public BaseFX[] damageFXs = [];

    public FightableCharacter? character { get; private set; }

    private FightableCharacter Defender => character!;

    /// <summary>
    /// Applies a hit; false when nothing was hit. A hit that only gives a status effect has no result.
    /// </summary>
    public (bool isHit, DamageResult? result) OnAttacked(AttackInfo attackInfo)
    {
        if (
            character == null
            || character.isDead
            || character.ContainsInvincibleStatus(InvincibleStatusMask.Invincible)
        )
            return (false, null);
        bool hasSkill = TryGetSkillData(attackInfo);
        int effectID = hasSkill ? skillDetail.effectID : attackInfo.effectID;
        var hit = new Hit(
            attackInfo,
            SkillDataManager.GetAttackEffectItem(effectID) ?? damageOnly,
            skillDetail,
            isParried: IsParried(attackInfo.attacker!)
        );
        LFloat efficiency = hasSkill && skillDetail.efficiency != LFloat.zero ? skillDetail.efficiency : LFloat.one;
        if (efficiency < LFloat.zero)
        {
            ApplyStatusEffect(hit.Attacker, hit.Effect);
            if (!hit.IsParried)
                ApplyFlinch(hit);
            return (true, null);
        }

        DamageResult result = ObjectPool<DamageResult>.Claim();
        CalcDamage(attackInfo, efficiency, LFloat.zero, result);
        PlayHitOnData(FindHitOnData(attackInfo, result.status));
        int life = SceneObject.Life;
        LoseHP(hit, result);
        // A listener may have returned the character to its pool.
        if (life == SceneObject.Life)
            SufferConsequences(hit, result);
        lastResult.CopyFrom(result);
        ObjectPool<DamageResult>.Release(result);
        return (true, lastResult);
    }

    /// <summary>Fills the records of the hit; false for an attack that belongs to no skill.</summary>
    public bool TryGetSkillData(AttackInfo attackInfo)
    {
        skillDetail.Reset();
        skillData.Reset();
        FightableCharacter? attacker = attackInfo.attacker;
        bool isKnown =
            attackInfo.skillID > 0
                ? SkillDataManager.GetSkillInitiativeData(attackInfo.skillID, attacker, skillData)
                : SkillDataManager.GetSkillInitiativeData(attackInfo.stateName, attacker, skillData);
        if (!isKnown)
            return false;
        SkillBasicData? basic =
            attackInfo.skillID > 0
                ? SkillDataManager.GetSkillBasicData(attackInfo.skillID)
                : SkillDataManager.GetSkillBasicData(attackInfo.stateName, attacker);
        if (basic != null)
        {
            skillDetail.attackType = basic.attackType;
            skillDetail.attackSkillType = basic.attackSkillType;
        }
        skillDetail.effectID = Cells.GetValueByIndex(skillData.effectIDs, attackInfo.attackIndex, 0);
        skillDetail.efficiency = Cells.GetValueByIndex(skillData.efficiencies, attackInfo.attackIndex, LFloat.zero);
        return true;
    }

    protected override void OnCreated()
    {
        character = GetComponent<FightableCharacter>();
        damageFXs = damageEffectProvider.OrNone()?.GetComponent<HitOnFX>()?.FXs ?? [];
        cosBackAttackAngle = MathHelper.CosDegree(backAttackAngle * LFloat.half);
        cosParryAngle = MathHelper.CosDegree(parry.parryAngle * LFloat.half);
    }

    private bool IsParried(FightableCharacter attacker) =>
        Defender.ContainsInvincibleStatus(InvincibleStatusMask.ShieldParry)
        && attacker.IsInFrontOf(Defender, cosParryAngle);

    /// <summary>Takes the HP for the damage that shields leave, then informs both characters of the hit.</summary>
    private void LoseHP(in Hit hit, DamageResult result)
    {
        int corrected = Defender.CorrectDamage(result.damage, out _);
        if (corrected > 0)
        {
            PlayDamageEffect();
            result.hited = true;
        }
        ChangeStatus status = result.status;
        if (Defender is { curTP: < 1, maxTP: >= 1 })
            status |= ChangeStatus.BreakTP;
        int actual = -Defender.ChangeHPDefensively(
            -corrected,
            hit.Attacker,
            status,
            result.buffName,
            ignoreDeadState: true,
            minHP: 0
        );
        string state = hit.Controller?.GetCurrentCharacterStateName() ?? "";
        hit.Attacker.OnAttacking(Defender, state, hit.SkillType, hit.SkillKind, corrected, actual, status);
        Defender.OnAttacked(hit.Attacker, state, hit.SkillType, hit.SkillKind, corrected, actual, status);
    }

    private void SufferConsequences(in Hit hit, DamageResult result)
    {
        // After the end nobody loses HP any more, and nothing disturbs the winner. The last blow still fells.
        if (RoomStatic.status.isBattleEnded && !Defender.isDead)
            return;
        if (hit.IsParried)
        {
            Defender.OnParried();
            ApplyParryEffect(hit);
        }
        if (Defender.isDead)
        {
            if (!EnterState(hit.Effect, hit.Effect.deadStateName))
                TransiteToDefaultDeadState();
        }
        else
        {
            ApplyStatusEffect(hit.Attacker, hit.Effect);
            if (!hit.IsParried)
                ApplyInjureState(hit);
        }
        if (!hit.IsParried)
            result.hitBlock = !ApplyFlinch(hit);
    }

    /// <summary>
    /// The values of a hit, copied at its start: the next hit may reuse the attack's record before this one is
    /// finished.
    /// </summary>
    private readonly struct Hit(AttackInfo info, AttackEffectItem effect, SkillDetail skill, bool isParried)
    {
        public readonly FightableCharacter Attacker = info.attacker!;
        public readonly CharacterAttackController? Controller = info.controller;
        public readonly AttackEffectItem Effect = effect;
        public readonly bool IsParried = isParried;

        // From the attack's own record.
        public readonly AttackType AttackType = info.attackType;
        public readonly AttackSkillType AttackKind = info.attackSkillType;
        public readonly LVector3 FlinchDirection = info.flinchDirection;
        public readonly LVector3 FlinchCenter = info.flinchCenter;

        // From the skill's data, for the battle events.
        public readonly AttackType SkillType = skill.attackType;
        public readonly AttackSkillType SkillKind = skill.attackSkillType;
    }
}
