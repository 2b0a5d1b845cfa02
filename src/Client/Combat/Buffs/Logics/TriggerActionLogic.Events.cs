/*
 * Turns the character's events into checks of the logic's conditions. Each handler calls Begin,
 * which resets the one conditionArgs record and notes the event, then fills in what the event
 * knows and ends in CheckTrigger, which may run the actions. The record has to be filled in place,
 * because Act reads the field and not the argument that CheckTrigger got. OnStart attaches the
 * handlers through ChangeListeners and OnFinish detaches them. Beside this, CountDamage sums up
 * blows for actions that ask for totals.
 */
namespace StatusEffectNameSpace;

// The events that the logic can listen to, and their values for conditions and actions.
public partial class TriggerActionLogic
{
    /// <summary>
    /// One common bit is enough. The mask joins the event types of all conditions, nested ones
    /// included, so the conditions still have to tell the events apart.
    /// </summary>
    public bool IsListening(BattleEventFlag flag) => (listeningBattleEvents & flag) != 0;

    public void OnHPChanged(ChangeStatus status, int change)
    {
        // The change is set after Begin, whose reset comes first, and before Check, which already
        // evaluates the conditions.
        Begin(BattleEventFlag.OnHPChanged).hpChange = change;
        Check(status);
    }

    public void OnSPChanged(ChangeStatus status)
    {
        Begin(BattleEventFlag.OnSPChanged);
        Check(status);
    }

    public void OnTPChanged(ChangeStatus status)
    {
        Begin(BattleEventFlag.OnTPChanged);
        Check(status);
    }

    public void OnFuryChanged(ChangeStatus status)
    {
        Begin(BattleEventFlag.OnFuryChanged);
        Check(status);
    }

    public void OnAttacking(FightContext context) => Check(BattleEventFlag.OnAttacking, context);

    public void OnAttacked(FightContext context) => Check(BattleEventFlag.OnAttacked, context);

    public void OnDamaged(FightContext context) => Check(BattleEventFlag.OnDamaged, context);

    public void OnParried(FightContext context) => Check(BattleEventFlag.OnParried, context);

    public void OnAssistAttacking(FightContext context) => Check(BattleEventFlag.OnAssistAttacking, context);

    /// <summary>
    /// Carries the facts of the blow as well as the buff, so conditions and actions can use both.
    /// </summary>
    public void OnAttackingBuff(FightContext context, string buffName, StatusEffectType type)
    {
        Begin(BattleEventFlag.OnAttackingBuff);
        Take(context);
        Check(buffName, type);
    }

    public void OnBuffAdded(FightableCharacter? buffMaker, string buffName, StatusEffectType type)
    {
        // Here the target is the one who applied the buff, and may be null. In OnAddingBuff it is
        // the one who receives it.
        Begin(BattleEventFlag.OnBuffAdded).target = buffMaker;
        Check(buffName, type);
    }

    /// <param name="target">The character that gets the buff.</param>
    public void OnAddingBuff(FightableCharacter target, string buffName, StatusEffectType type)
    {
        Begin(BattleEventFlag.OnAddingBuff).target = target;
        Check(buffName, type);
    }

    public void OnNewState(string stateName, WeaponType weaponType, StateFlag stateType, string prevStateName)
    {
        ConditionArgs args = Begin(BattleEventFlag.OnNewState);
        args.weaponType = WeaponTypeConverter.ToFlag(weaponType);
        args.selfState = stateName;
        args.selfPrevState = prevStateName;
        args.stateType = stateType;
        // The local is the shared record itself, so the actions see these values too.
        CheckTrigger(args);
    }

    public void OnPuppetGenerated() => CheckTrigger(Begin(BattleEventFlag.OnPuppetGanerated));

    public void OnEnterGrass() => CheckTrigger(Begin(BattleEventFlag.OnEnterGrass));

    public void OnExitGrass() => CheckTrigger(Begin(BattleEventFlag.OnExitGrass));

    /// <summary>
    /// Adds or removes the listeners. Which events they are was decided on creation, so that each one that was added is
    /// removed.
    /// </summary>
    private void ChangeListeners(bool isListening)
    {
        FightableCharacter from = character!;
        if (isCountingDamage) // First, so that a blow that triggers the logic is counted.
            Switch(ref from.onAttacked, CountDamage);
        Change(BattleEventFlag.OnHPChanged, ref from.onHPChanged, OnHPChanged);
        Change(BattleEventFlag.OnSPChanged, ref from.onSPChanged, OnSPChanged);
        Change(BattleEventFlag.OnTPChanged, ref from.onTPChanged, OnTPChanged);
        Change(BattleEventFlag.OnFuryChanged, ref from.onFuryChanged, OnFuryChanged);
        Change(BattleEventFlag.OnAttacking, ref from.onAttacking, OnAttacking);
        Change(BattleEventFlag.OnAttacked, ref from.onAttacked, OnAttacked);
        Change(BattleEventFlag.OnDamaged, ref from.onDamaged, OnDamaged);
        Change(BattleEventFlag.OnParried, ref from.onParried, OnParried);
        Change(BattleEventFlag.OnBuffAdded, ref from.onBuffAdded, OnBuffAdded);
        Change(BattleEventFlag.OnNewState, ref from.onNewState, OnNewState);
        Change(BattleEventFlag.OnAttackingBuff, ref from.onAttackingBuff, OnAttackingBuff);
        Change(BattleEventFlag.OnAddingBuff, ref from.onBuffAdding, OnAddingBuff);
        Change(BattleEventFlag.OnPuppetGanerated, ref from.onReceivePuppetGenerated, OnPuppetGenerated);
        Change(BattleEventFlag.OnAssistAttacking, ref from.onAssistAttacking, OnAssistAttacking);
        Change(BattleEventFlag.OnEnterGrass, ref from.onEnterGrass, OnEnterGrass);
        Change(BattleEventFlag.OnExitGrass, ref from.onExitGrass, OnExitGrass);
        // The effect calls this only when it ended by itself, and before its logics finish, so the
        // other listeners are still attached. The check remains subject to cooldown, conditions
        // and probability.
        if (triggerOnFinished)
            Switch(ref statusEffect!.onPreFinished, CheckWithoutEvent);

        // Touches a listener only if a condition asks for its event, so other events cost this
        // logic nothing.
        void Change<T>(BattleEventFlag flag, ref T? listeners, T handler)
            where T : Delegate
        {
            if (IsListening(flag))
                Switch(ref listeners, handler);
        }

        // Delegates are immutable, so the combined or reduced one must be written back through the
        // reference. Removal compares target and method, which is why a newly made delegate of the
        // same handler is found. When the last handler goes, the field becomes null.
        void Switch<T>(ref T? listeners, T handler)
            where T : Delegate =>
            listeners = (T?)(isListening ? Delegate.Combine(listeners, handler) : Delegate.Remove(listeners, handler));
    }

    /// <summary>
    /// The sums grow until ExecuteActions hands them over and sets them to 0. If blows of 30 and 50
    /// trigger nothing and one of 20 does, the actions get a total of 100.
    /// </summary>
    private void CountDamage(FightContext context)
    {
        totalDamage += context.damage;
        totalActualDamage += context.actualDamage;
    }

    /// <summary>
    /// Serves the start, the end and the check in each step, where no event supplies values. The
    /// actions then have only what the reset left in the record.
    /// </summary>
    private void CheckWithoutEvent() => CheckTrigger(Begin(BattleEventFlag.None));

    /// <summary>
    /// Has to be the first call of every handler, or values of the previous event would stay in the
    /// record.
    /// </summary>
    private ConditionArgs Begin(BattleEventFlag eventType)
    {
        conditionArgs.Reset();
        conditionArgs.eventType = eventType;
        return conditionArgs;
    }

    private void Check(ChangeStatus status)
    {
        conditionArgs.changeStatus = status;
        CheckTrigger(conditionArgs);
    }

    private void Check(BattleEventFlag eventType, FightContext context)
    {
        Begin(eventType);
        Take(context);
        CheckTrigger(conditionArgs);
    }

    /// <summary>
    /// Expects that Begin has run, since it only adds the buff to the record.
    /// </summary>
    private void Check(string buffName, StatusEffectType type)
    {
        conditionArgs.buffName = buffName;
        // Any type other than these two becomes 0, which has no flag set.
        conditionArgs.buffType = type switch
        {
            StatusEffectType.Buff => BuffFlag.Buff,
            StatusEffectType.Debuff => BuffFlag.Debuff,
            _ => 0,
        };
        CheckTrigger(conditionArgs);
    }

    /// <summary>
    /// Copies the blow into the record without checking it. It must follow Begin, whose reset would
    /// otherwise discard the copy.
    /// </summary>
    private void Take(FightContext context)
    {
        conditionArgs.target = context.character;
        conditionArgs.changeStatus = context.changeStatus;
        conditionArgs.weaponType = WeaponTypeConverter.ToFlag(context.weaponType);
        conditionArgs.attackType = AttackTypeConverter.ToFlag(context.attackType);
        conditionArgs.attackSkillType = SkillTypeConverter.ToFlag(context.attackSkillType);
        conditionArgs.selfState = context.selfState;
        conditionArgs.opponentState = context.opponentState;
        conditionArgs.damage = context.damage;
        conditionArgs.actualDamage = context.actualDamage;
        conditionArgs.attackerAttack = context.attackerAttack;
    }
}
