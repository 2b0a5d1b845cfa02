namespace StatusEffectNameSpace;

/// <summary>Strengthens certain hits only: those that the character deals, or those that it takes.</summary>
public class BattleEnhancementLogic : ConditionalEnhancementLogic
{
    public enum TriggerType
    {
        OnAttacking,
        OnDefending,
    }

    public TriggerType triggerType;

    // 0 stands for any.
    public AttackFlag attackType;
    public SkillFlag attackSkillType;

    /// <summary>The details that a hit must have.</summary>
    public AttackDetailFlag attackDetailType;

    /// <summary>The chain that is announced when the logic first strengthens a hit; 0 for none.</summary>
    public int assistChainID;

    private readonly ConditionArgs conditionArgs = new();
    private bool assistChainTriggered;

    public override void OnStart()
    {
        base.OnStart();
        character!.RegisterBattleEnhancement(statusEffect!.name, this);
    }

    public override void OnFinish()
    {
        assistChainTriggered = false;
        character!.UnregisterBattleEnhancement(statusEffect!.name);
    }

    /// <summary>Whether a hit is one of those that the logic makes stronger.</summary>
    /// <param name="isAttacking">The character deals it.</param>
    /// <param name="ignoreAttackDetailType">Details that it needn't have.</param>
    public bool EvaluateConditions(
        bool isAttacking,
        FightableCharacter other,
        AttackType attackType,
        AttackSkillType attackSkillType,
        AttackDetailFlag attackDetailType,
        AttackDetailFlag ignoreAttackDetailType
    )
    {
        if (
            !CheckTriggerType(isAttacking, attackType)
            || !CheckAttackType(attackType)
            || !CheckAttackSkillType(attackSkillType)
            || !CheckAttackDetailType(AttackDetailFlag.BackAttack, attackDetailType, ignoreAttackDetailType)
            || !CheckAttackDetailType(AttackDetailFlag.FloatAttack, attackDetailType, ignoreAttackDetailType)
            || !CheckAttackDetailType(AttackDetailFlag.CritAttack, attackDetailType, ignoreAttackDetailType)
        )
            return false;
        conditionArgs.target = other;
        return conditions.AnyHolds(character!, conditionArgs);
    }

    /// <param name="attackType">Without effect.</param>
    public bool CheckTriggerType(bool isAttacking, AttackType attackType) =>
        triggerType == (isAttacking ? TriggerType.OnAttacking : TriggerType.OnDefending);

    public bool CheckAttackType(AttackType type) =>
        attackType == 0 || (attackType & AttackTypeConverter.ToFlag(type)) != 0;

    public bool CheckAttackSkillType(AttackSkillType type) =>
        attackSkillType == 0 || (attackSkillType & SkillTypeConverter.ToFlag(type)) != 0;

    public bool CheckAttackDetailType(AttackDetailFlag flag, AttackDetailFlag check, AttackDetailFlag ignore) =>
        (attackDetailType & flag) == 0 || ((check | ignore) & flag) != 0;

    /// <summary>The bonus for a hit, summed over all stacks of the effect.</summary>
    public CharacterEnhancement GetFinalEnhancement() => accumulatedEnhancement;

    public void SetIgnoreConditionResetOnEvaluating(bool ignore) =>
        Array.ForEach(conditions, condition => condition.ignoreResetOnEvaluating = ignore);

    /// <summary>Announces the chain, once while the effect runs.</summary>
    public void OnAssistChainTriggered()
    {
        if (assistChainID < 1 || assistChainTriggered)
            return;
        assistChainTriggered = true;
        Messenger.Broadcast(MessengerEvents.ON_ASSIST_CHAIN_TRIGGERED, assistChainID);
    }
}
