/*
 * Groups battle events into masks, one for each kind of argument in ConditionArgs.
 * LogicBattleEventCondition tests the current event against a mask before it compares the matching
 * field, so a field is ignored for events outside its mask. An event added to a mask therefore
 * makes existing conditions check that field for it too.
 */
namespace StatusEffectNameSpace;

/// <summary>For each kind of argument, the events that set it.</summary>
public static class Flags
{
    public const BattleEventFlag AttackType =
        BattleEventFlag.OnAttacking
        | BattleEventFlag.OnAssistAttacking
        | BattleEventFlag.OnAttacked
        | BattleEventFlag.OnDamaged
        | BattleEventFlag.OnParried
        | BattleEventFlag.OnAttackingBuff;

    public const BattleEventFlag ChangeStatus =
        AttackType
        | BattleEventFlag.OnHPChanged
        | BattleEventFlag.OnSPChanged
        | BattleEventFlag.OnTPChanged
        | BattleEventFlag.OnFuryChanged;

    /// <summary>
    /// Differs from AttackType in two events: OnNewState is in, OnAssistAttacking is not.
    /// </summary>
    public const BattleEventFlag WeaponType =
        BattleEventFlag.OnAttacking
        | BattleEventFlag.OnAttacked
        | BattleEventFlag.OnDamaged
        | BattleEventFlag.OnParried
        | BattleEventFlag.OnNewState
        | BattleEventFlag.OnAttackingBuff;

    public const BattleEventFlag StateType = BattleEventFlag.OnNewState;
    public const BattleEventFlag SelfStates = AttackType | StateType;
    public const BattleEventFlag OpponentStates = AttackType;
    public const BattleEventFlag SelfStatesEx = BattleEventFlag.OnNewState;

    public const BattleEventFlag BuffType =
        BattleEventFlag.OnBuffAdded | BattleEventFlag.OnAttackingBuff | BattleEventFlag.OnAddingBuff;

    public const BattleEventFlag PuppetType = BattleEventFlag.OnPuppetGanerated;

    /// <summary>
    /// Without arguments the result is None, and repeated flags change nothing.
    /// </summary>
    public static BattleEventFlag MakeFlag(params BattleEventFlag[] flags) =>
        flags.Aggregate(BattleEventFlag.None, static (all, flag) => all | flag);
}
