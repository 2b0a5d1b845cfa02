/*
 * Decides whether an event and its arguments suit the configured filters. Evaluate first reduces
 * the event to the flags listened to, then SuitsHit, SuitsStates and SuitsBuff each check the
 * fields that this kind of event sets. All of them have to agree, while within one field a single
 * match is enough. A filter that doesn't belong to the event is skipped and can't make the
 * condition fail.
 */
namespace StatusEffectNameSpace;

/// <summary>Holds for certain battle events. Fields that are left empty aren't checked.</summary>
public class LogicBattleEventCondition : LogicConditionBase
{
    /// <summary>The events that the logic listens to. Without any the condition always holds.</summary>
    public BattleEventFlag eventType;

    // Of several flags, one that matches is enough.
    public ChangeStatus changeStatus;
    public AttackFlag attackType;
    public SkillFlag attackSkillType;
    public StateFlag stateType;

    public string[] selfStates = [];
    public string[] selfPrevStates = [];
    public string[] selfStatesExcepton = [];
    public string[] selfPrevStatesException = [];
    public string[] opponentStates = [];
    public BuffFlag buffType;
    public string[] buffNames = [];
    public PuppetCheckCondition puppetCondition = new();
    public bool onlyCheckHPIncreased;

    public override bool canInvertResult => false;
    public override bool allowSpecifyCheckTarget => false;

    public override bool Evaluate(FightableCharacter character, ConditionArgs args)
    {
        if (eventType == 0)
            return true;
        // Listening to OnAttacking and OnDamaged (16 + 64 = 80), an OnDamaged event leaves 64.
        // ConditionArgs.INVALID has no event, so it leaves 0 and the condition fails.
        BattleEventFlag current = eventType & args.eventType;
        // The HP rule concerns only OnHPChanged: a change of 0 or less fails there, while other
        // events pass without a look at hpChange.
        return current != 0
            && (!onlyCheckHPIncreased || (current & BattleEventFlag.OnHPChanged) == 0 || args.hpChange >= 1)
            && SuitsHit(current, args)
            && SuitsStates(current, args)
            && SuitsBuff(current, args)
            && ((current & Flags.PuppetType) == 0 || RoomStatic.CheckPuppets(puppetCondition, character));
    }

    private bool SuitsHit(BattleEventFlag current, ConditionArgs args)
    {
        if ((current & Flags.ChangeStatus) != 0 && changeStatus != 0 && (changeStatus & args.changeStatus) == 0)
            return false;
        // For hits both the attack type and the skill type must suit, each passing if left at 0.
        return (current & Flags.AttackType) == 0
            || (attackType == 0 || (attackType & args.attackType) != 0)
                && (attackSkillType == 0 || (attackSkillType & args.attackSkillType) != 0);
    }

    private bool SuitsStates(BattleEventFlag current, ConditionArgs args)
    {
        if ((current & Flags.StateType) != 0 && stateType != 0 && (stateType & args.stateType) == 0)
            return false;
        if ((current & Flags.SelfStates) != 0 && !IsEmptyOrHas(selfStates, args.selfState))
            return false;
        // Previous states and exceptions count only for a new state, not for hits. An exception
        // rejects the event even if the state is also in the list of wanted ones.
        if (
            (current & Flags.SelfStatesEx) != 0
            && (
                !IsEmptyOrHas(selfPrevStates, args.selfPrevState)
                || selfStatesExcepton.Contains(args.selfState)
                || selfPrevStatesException.Contains(args.selfPrevState)
            )
        )
            return false;
        return (current & Flags.OpponentStates) == 0 || IsEmptyOrHas(opponentStates, args.opponentState);
    }

    private bool SuitsBuff(BattleEventFlag current, ConditionArgs args) =>
        (current & Flags.BuffType) == 0
        || (buffType == 0 || (buffType & args.buffType) != 0) && IsEmptyOrHas(buffNames, args.buffName);

    /// <summary>
    /// Names must match exactly, including case.
    /// </summary>
    private static bool IsEmptyOrHas(string[] names, string name) => names.Length == 0 || names.Contains(name);
}
