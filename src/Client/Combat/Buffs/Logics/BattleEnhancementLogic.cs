using Engine;

namespace StatusEffectNameSpace;

/// <summary>Strengthens certain hits only: those that the character deals, or those that it takes.</summary>
public class BattleEnhancementLogic : CharacterBaseLogic
{
    public enum TriggerType
    {
        OnAttacking,
        OnDefending,
    }

    public TriggerType triggerType;

    // Nothing stands for any.
    public AttackFlag attackType;
    public SkillFlag attackSkillType;

    /// <summary>All that the hit must have.</summary>
    public AttackDetailFlag attackDetailType;

    /// <summary>Announced when the logic first counts; 0 for none.</summary>
    public int assistChainID;

    /// <summary>One that holds is enough.</summary>
    public LogicConditionBase[] conditions = [];
    public CharacterEnhancement enhancement = new();

    /// <summary>Of all stacks together.</summary>
    public CharacterEnhancement accumulatedEnhancement { get; } = new();

    public override void OnStart() { }

    public override void OnFinish() { }

    public override bool OnUpdate() => true;

    public bool EvaluateConditions(
        bool isAttacking,
        FightableCharacter other,
        AttackType attackType,
        AttackSkillType attackSkillType,
        AttackDetailFlag attackDetailType,
        AttackDetailFlag ignoreAttackDetailType
    ) => false;

    /// <summary>Announces the chain, once while the effect runs.</summary>
    public void OnAssistChainTriggered() { }

    public CharacterEnhancement GetFinalEnhancement() => accumulatedEnhancement;
}
