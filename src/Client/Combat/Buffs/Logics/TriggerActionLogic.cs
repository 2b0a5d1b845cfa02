using Engine;
using Lockstep.Math;

namespace StatusEffectNameSpace;

/// <summary>
/// Carries out actions when certain events happen to the character, with a probability and a cooldown.
/// </summary>
public partial class TriggerActionLogic : CharacterCooldownLogic
{
    /// <summary>Stops endless chains of effects that trigger each other.</summary>
    private static readonly ChangeChain chain = new("Actions of status effects");

    /// <summary>The cooldown starts only when the logic has acted, not with every try.</summary>
    public bool resetCooldwonOnAction;

    /// <summary>The probability that a try succeeds.</summary>
    public LFloat triggerRatio = LFloat.one;

    /// <summary>The number of actions after which the effect ends; 0 for no limit.</summary>
    public int maxTriggerTimes;
    public bool triggerOnStart;

    /// <summary>The logic tries to act in every step in which no cooldown runs.</summary>
    public bool triggerOnAvailable;

    /// <summary>Acts when the effect ends by itself.</summary>
    public bool triggerOnFinished;

    /// <summary>The ratio is the template's, whatever the table says.</summary>
    public bool ignoreTriggerRatioOfConfig;

    /// <summary>The chain that is announced when the logic first acts; 0 for none.</summary>
    public int assistChainID;

    /// <summary>The conditions for acting, of which one is enough. They decide as well what the logic listens to.</summary>
    public LogicConditionBase[] conditions = [];
    public LogicActionBase[] actions = [];

    private readonly ConditionArgs conditionArgs = new();
    private readonly ActionArgs actionArgs = new();
    private BattleEventFlag listeningBattleEvents;

    /// <summary>The sum of the probabilities of all stacks.</summary>
    private LFloat accumulatedTriggerRatio;
    private bool isCountingDamage;
    private int totalDamage;
    private int totalActualDamage;
    private int triggeredTimes;
    private int triggeredTimesClearOnFinish;
    private bool isActing;

    public override void OnStart()
    {
        base.OnStart();
        if (effectData is { } row)
        {
            if (!ignoreTriggerRatioOfConfig)
                triggerRatio = row.triggerRatio;
            maxTriggerTimes = row.maxTriggerTimes;
        }
        conditions.HandleInit(character!, statusEffect!);
        foreach (LogicActionBase action in actions)
            action.HandleInit(character!, statusEffect!);
        accumulatedTriggerRatio = triggerRatio;
        triggeredTimes = triggeredTimesClearOnFinish = 0;
        totalDamage = totalActualDamage = 0;
        ChangeListeners(isListening: true);
        if (triggerOnStart)
            CheckWithoutEvent();
    }

    public override void OnFinish()
    {
        triggeredTimesClearOnFinish = 0;
        ChangeListeners(isListening: false);
        base.OnFinish();
    }

    public override bool OnUpdate()
    {
        base.OnUpdate();
        conditions.UpdateStatus(character!);
        if (triggerOnAvailable && IsAvailable())
            CheckWithoutEvent();
        return true;
    }

    public override void OnAccumulate(StatusEffect.InnerData other) => accumulatedTriggerRatio += GetShare(other);

    public override void OnAccumulationDecrease(StatusEffect.InnerData other) =>
        accumulatedTriggerRatio -= GetShare(other);

    public void CheckTrigger(ConditionArgs args)
    {
        if (IsAvailable() && EvaluateConditions(args))
            OnTriggered();
    }

    public bool EvaluateConditions(ConditionArgs args) => conditions.AnyHolds(character!, args);

    /// <summary>Tries to act, as an event or a timer asks.</summary>
    public override void OnTriggered()
    {
        if (!resetCooldwonOnAction)
            ResetCooldown();
        if (!SimulationRandom.TestRatio(accumulatedTriggerRatio) || !chain.Begin(character!))
            return;
        try
        {
            if (resetCooldwonOnAction)
                ResetCooldown();
            Act();
        }
        finally
        {
            chain.End();
        }
    }

    public void ExecuteActions(ConditionArgs args)
    {
        // An action may trigger this logic again, which overwrites the arguments. So the target is read first, and a
        // nested call gets a record of its own.
        FightableCharacter? target = args.target;
        ActionArgs facts = isActing ? new() : actionArgs;
        facts.damage = args.damage;
        facts.actualDamage = args.actualDamage;
        (facts.totalDamage, facts.totalActualDamage) = (totalDamage, totalActualDamage);
        totalDamage = totalActualDamage = 0;
        facts.attackerAttack = args.attackerAttack;
        facts.makerAttack = maker.IsAlive() ? maker.attack : 0;
        facts.buffName = args.buffName;
        bool wasActing = isActing;
        isActing = true;
        try
        {
            foreach (LogicActionBase action in actions)
                action.HandleExecute(character!, target, facts);
        }
        finally
        {
            isActing = wasActing;
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        listeningBattleEvents = FindEvents(conditions);
        isCountingDamage = Array.Exists(
            actions,
            static action => action.GetBattleAttrRecordFlag().HasFlag(BattleEventFlag.OnDamaged)
        );
    }

    private static BattleEventFlag FindEvents(LogicConditionBase[] conditions)
    {
        BattleEventFlag events = BattleEventFlag.None;
        foreach (LogicConditionBase condition in conditions)
        {
            if (condition is LogicBattleEventCondition listening)
                events |= listening.eventType;
            events |= FindEvents(condition.subConditions);
        }
        return events;
    }

    private void Act()
    {
        ExecuteActions(conditionArgs);
        ShowTag();
        triggeredTimes++;
        triggeredTimesClearOnFinish++;
        if (maxTriggerTimes > 0 && triggeredTimes >= maxTriggerTimes)
            character!.RemoveStatusEffect(statusEffect!.name);
        // If the effect has just ended, the count is 0 again.
        if (assistChainID > 0 && triggeredTimesClearOnFinish == 1)
            Messenger.Broadcast(MessengerEvents.ON_ASSIST_CHAIN_TRIGGERED, assistChainID);
    }

    private void ShowTag()
    {
        if (
            effectData is { } row
            && StatusEffectDataManager.GetStatusEffectShowData(row.name) is { visOnBuffTag: true } show
        )
            character!.OnBuffTagTriggered(show);
    }

    private LFloat GetShare(StatusEffect.InnerData stack) =>
        stack.effectData is { } row && !ignoreTriggerRatioOfConfig ? row.triggerRatio : triggerRatio;
}
