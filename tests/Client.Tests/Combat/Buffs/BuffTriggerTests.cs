/*
 * Checks effects that wait for something, such as a hit, the clock or their own end, and then act.
 * Most tests build a template with AddTrigger, which joins an event condition and an action, give
 * it to a fighter, and cause the event with Hit or let time pass with Update. One second takes 20
 * updates. Where luck plays a part, SimulationRandom.Draws is checked as well, since a draw too
 * many or too few would shift all later results of the sequence.
 */
using Engine;
using Lockstep;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>Effects that react to events of a fight.</summary>
public class BuffTriggerTests : BuffTest
{
    /// <summary>
    /// A maximum of 0 means that the effect may trigger without end.
    /// </summary>
    private static void SetTimes(TriggerActionLogic trigger, LFloat ratio, int maxTimes) =>
        (trigger.triggerRatio, trigger.maxTriggerTimes) = (ratio, maxTimes);

    /// <summary>
    /// An answer costs the attacker 10 * 0.5 = 5 HP. The second hit draws without luck and isn't
    /// counted, so a maximum of 2 is reached at the third hit, after three draws. Once the effect
    /// has ended, further hits draw nothing.
    /// </summary>
    [Theory]
    [InlineData(0, "1 3")]
    [InlineData(2, "1 3")]
    [InlineData(1, "1")]
    public void Luck_decides_and_the_effect_ends_after_enough(int maxTimes, string hits)
    {
        var thorns = AddTrigger<ChangeAttrAction>(
            "Thorns",
            BattleEventFlag.OnAttacked,
            action =>
            {
                action.actionTarget = LogicActionBase.ActionTarget.Target;
                (action.valueSource, action.value) = (ChangeAttrAction.ValueSource.Damage, -0.5f);
            }
        );
        SetTimes(thorns, 0.65f, maxTimes);
        (FightableCharacter fighter, FightableCharacter attacker) = (MakeFighter(), MakeFighter("Attacker"));
        Add(fighter, "Thorns");
        List<int> answered = [];
        for (int hit = 1; hit <= 5; hit++)
        {
            int before = attacker.curHP;
            Hit(fighter, attacker, damage: 10);
            if (attacker.curHP == before - 5)
                answered.Add(hit);
        }
        Assert.Equal(hits, string.Join(' ', answered));
        Assert.Equal(maxTimes == 0 ? "Thorns" : "", Running(fighter));
        Assert.Equal(
            maxTimes switch
            {
                0 => 5,
                1 => 1,
                _ => 3,
            },
            SimulationRandom.Draws
        );
    }

    /// <summary>
    /// Damage taken during the cooldown is saved up and answered with the next trigger, but is
    /// forgotten when the effect is removed.
    /// </summary>
    [Fact]
    public void Damage_can_be_answered_all_at_once()
    {
        TriggerActionLogic grudge = AddTrigger<ChangeAttrAction>(
            "Grudge",
            BattleEventFlag.OnDamaged,
            action =>
            {
                action.actionTarget = LogicActionBase.ActionTarget.Target;
                (action.valueSource, action.value) = (ChangeAttrAction.ValueSource.ActualDamage, -1);
                action.accumulated = true;
            }
        );
        grudge.logicCooldownTime = 1;
        (FightableCharacter fighter, FightableCharacter attacker) = (MakeFighter(), MakeFighter("Attacker"));
        Add(fighter, "Grudge");
        Hit(fighter, attacker, damage: 1);
        Hit(fighter, attacker, damage: 10);
        Hit(fighter, attacker, damage: 20);
        // The first hit is answered at once with 1. The hits of 10 and 20 fall into the cooldown.
        Assert.Equal(999, attacker.curHP);
        // 21 updates are 1.05 seconds, just more than the cooldown of one second.
        Update(fighter, 21);
        Hit(fighter, attacker, damage: 30);
        // The answer is 10 + 20 + 30 = 60, and 999 - 60 = 939.
        Assert.Equal(939, attacker.curHP);
        fighter.RemoveStatusEffect("Grudge");
        Hit(fighter, attacker, damage: 100);
        Add(fighter, "Grudge");
        Hit(fighter, attacker, damage: 5);
        // Only the last 5 are answered. Neither the 100 taken without the effect nor the cooldown
        // begun by the hit of 30 lives on in the new effect.
        Assert.Equal(934, attacker.curHP);
    }

    /// <summary>
    /// Two of the raw values come out one lower than the table says. The simulation has to keep
    /// this exact result, so the test compares raw values and not rounded seconds.
    /// </summary>
    [Theory]
    [InlineData(500, 499)]
    [InlineData(12345, 12344)]
    [InlineData(15000, 15000)]
    public void A_tables_rest_goes_through_a_float(int raw, int rest)
    {
        AddTrigger<AddFXAction>("Trap", BattleEventFlag.OnAttacked);
        FightableCharacter fighter = MakeFighter();
        fighter.AddStatusEffect(new StatusEffectData { name = "Trap", logicCooldownTime = LFloat.FromRaw(raw) }, null);
        var logic = (TriggerActionLogic)fighter.GetStatusEffect("Trap")!.subLogics[0];
        Assert.Equal(rest, logic.logicCooldownTime.RawValue);
        Assert.True(logic.IsAvailable());
        logic.OnTriggered();
        Assert.False(logic.IsAvailable());
        // One update is 0.05 seconds, or 500 raw units, and the division rounds up: 12344 needs
        // (12344 + 499) / 500 = 25 updates.
        Update(fighter, (rest + 499) / 500);
        Assert.True(logic.IsAvailable());
    }

    [Fact]
    public void An_end_by_time_can_set_an_effect_off_and_a_removal_cannot()
    {
        // With no event to wait for, the end of the effect is what sets it off.
        var bomb = AddTrigger<ChangeAttrAction>(
            "Bomb",
            BattleEventFlag.None,
            action => (action.valueType, action.value) = (ChangeAttrAction.ValueType.Value, -100)
        );
        bomb.triggerOnFinished = true;
        var effect = bomb.GetComponent<StatusEffectEx>()!;
        (effect.lifecycle, effect.duration) = (StatusEffect.Lifecycle.Duration, 0.1f);
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Bomb");
        fighter.RemoveStatusEffect("Bomb");
        Assert.Equal(1000, fighter.curHP);
        Add(fighter, "Bomb");
        Update(fighter, 3);
        Assert.Equal(900, fighter.curHP);
    }

    /// <summary>
    /// The first action triggers the same logic for another attacker. The second action must still apply to the first
    /// attacker.
    /// </summary>
    [Fact]
    public void Every_action_knows_its_own_event()
    {
        var thorns = AddTrigger<Provocation>("Thorns", BattleEventFlag.OnAttacked);
        var answer = thorns.SceneObject.AddComponent<ChangeAttrAction>();
        answer.actionTarget = LogicActionBase.ActionTarget.Target;
        (answer.valueSource, answer.value) = (ChangeAttrAction.ValueSource.Damage, -1);
        thorns.actions = [.. thorns.actions, answer];
        FightableCharacter fighter = MakeFighter();
        (FightableCharacter first, FightableCharacter second) = (MakeFighter("First"), MakeFighter("Second"));
        // The blow of 3 from the first attacker starts Provocation, which makes the second one
        // strike for 7. That inner hit is answered completely, 1000 - 7 = 993, before the outer
        // answer takes 3 from the first. If the logic kept its event in a shared field, the outer
        // answer would go to the second attacker.
        Provocation.next = () => Hit(fighter, second, damage: 7);
        Add(fighter, "Thorns");
        Hit(fighter, first, damage: 3);
        Assert.Equal((997, 993), (first.curHP, second.curHP));
    }

    public class Provocation : LogicActionBase
    {
        /// <summary>
        /// Static, so that a test can set it without knowing which instance will run.
        /// </summary>
        public static Action? next;

        public override void Execute(FightableCharacter character, ActionArgs args)
        {
            Action? once = next;
            // Cleared before the call, because the hit inside it triggers this same action again
            // and would otherwise never stop.
            next = null;
            once?.Invoke();
        }
    }

    /// <summary>
    /// One shared flag is enough when several events are wanted. An excluded state of the fighter,
    /// here Run, rejects even an event that suits.
    /// </summary>
    [Theory]
    [InlineData(BattleEventFlag.None, BattleEventFlag.None, "", true)]
    [InlineData(BattleEventFlag.OnAttacked, BattleEventFlag.OnDamaged, "", false)]
    [InlineData(BattleEventFlag.OnAttacked | BattleEventFlag.OnDamaged, BattleEventFlag.OnDamaged, "", true)]
    [InlineData(BattleEventFlag.OnNewState, BattleEventFlag.OnNewState, "Run", false)]
    [InlineData(BattleEventFlag.OnNewState, BattleEventFlag.OnNewState, "Idle", true)]
    public void An_event_has_to_suit(BattleEventFlag wanted, BattleEventFlag happened, string state, bool holds)
    {
        FightableCharacter fighter = MakeFighter();
        var condition = fighter.SceneObject.AddComponent<LogicBattleEventCondition>();
        condition.eventType = wanted;
        condition.selfStatesExcepton = ["Run"];
        condition.invertResult = true; // Has no effect on this kind of condition.
        Assert.Equal(holds, condition.HandleEvaluate(fighter, new() { eventType = happened, selfState = state }));
    }

    [Fact]
    public void Conditions_look_at_values_and_at_other_effects()
    {
        AddEffect("Ice").effectType = StatusEffectType.Debuff;
        AddEffect("Haste");
        FightableCharacter fighter = MakeFighter(maxHP: 100);
        var owns = fighter.SceneObject.AddComponent<LogicBuffCondition>();
        bool Holds(LogicConditionBase condition) => condition.HandleEvaluate(fighter, ConditionArgs.INVALID);

        // The fighter has no effect yet, so the plain condition fails and its inverse holds.
        owns.invertResult = true;
        Assert.True(Holds(owns));
        // A missing target makes the condition fail before the result is inverted; otherwise the
        // inversion would turn it into a success.
        owns.checkTarget = LogicConditionBase.CheckTarget.Target;
        Assert.False(Holds(owns)); // There is no target.
        (owns.checkTarget, owns.invertResult) = (LogicConditionBase.CheckTarget.Self, false);

        Add(fighter, "Ice");
        Assert.True(Holds(owns));
        owns.specifiedBuffs = ["Ice", "Haste"];
        owns.checkType = LogicBuffCondition.CheckType.OwnsAllSpecifiedBuffs;
        Assert.False(Holds(owns));
        Add(fighter, "Haste");
        Assert.True(Holds(owns));
        // Both buffs were added just once, which doesn't count as having accumulated.
        owns.buffAccumulatedTimes = 1;
        Assert.False(Holds(owns));

        var noPoints = new ValueCondition { valueType = ValueCondition.ValueType.SP };
        Assert.False(noPoints.Check(fighter)); // Without a maximum there is no ratio to compare.
    }

    /// <summary>
    /// Only names that the fighter really has are candidates. D is never owned, so "D" removes
    /// nothing and "A D" leaves just A, which needs no draw. "A B" leaves a real choice and costs
    /// one.
    /// </summary>
    [Theory]
    [InlineData("D", 0, 3)]
    [InlineData("A D", 0, 2)]
    [InlineData("A B", 1, 2)]
    public void One_of_several_buffs_is_drawn_where_there_is_a_choice(string names, int draws, int left)
    {
        string[] all = ["A", "B", "C"];
        Array.ForEach(all, name => AddEffect(name));
        FightableCharacter fighter = MakeFighter();
        Array.ForEach(all, name => Add(fighter, name));
        var removal = fighter.SceneObject.AddComponent<RemoveBuffAction>();
        (removal.mode, removal.buffNames) = (RemoveBuffAction.Mode.RemoveOneOfSpecifiedBuffs, names.Split(' '));
        removal.HandleExecute(fighter, null, new());
        Assert.Equal((draws, left), (SimulationRandom.Draws, fighter.statusController!.GetAllStatuses().Count));
    }

    /// <summary>
    /// The new Burn is level 1 by itself, level 2 if it follows the Torch that adds it, and level 3
    /// if it follows Oil, which the first Burn row names as the buff to ask.
    /// </summary>
    [Theory]
    [InlineData(AddBuffAction.BuffLevelFrom.useNewBuffLevel, 1)]
    [InlineData(AddBuffAction.BuffLevelFrom.useSelfLevelAsNewBuffLevel, 2)]
    [InlineData(AddBuffAction.BuffLevelFrom.useSpecifiedBuffLevel, 3)]
    public void A_buff_gets_its_level_from_somewhere(AddBuffAction.BuffLevelFrom from, int level)
    {
        // Ratios and times are raw numbers in these rows, with 10000 for 1, so the Torch triggers
        // at each hit.
        LoadRows(
            """
            { name = 'Burn', level = 1, specifiedLevelBuff = 'Oil' }, { name = 'Burn', level = 2 }, { name = 'Burn', level = 3 },
            { name = 'Oil', level = 3 }, { name = 'Torch', level = 2, triggerRatio = 10000 }
            """
        );
        AddEffect("Burn");
        AddEffect("Oil");
        AddTrigger<AddBuffAction>(
            "Torch",
            BattleEventFlag.OnAttacked,
            action => (action.newBuffLevelFrom, action.buffNames) = (from, ["Burn"])
        );
        FightableCharacter fighter = MakeFighter();
        fighter.AddBuff("Oil", 3, BuffType.None, null, null, loosely: false);
        fighter.AddBuff("Torch", 2, BuffType.None, null, null, loosely: false);
        // The fighter hits itself, which is enough to raise the event that Torch waits for.
        Hit(fighter, fighter);
        Assert.Equal(level, fighter.GetStatusEffect("Burn")!.effectData!.level);
        Assert.Empty(Logged);
    }

    [Fact]
    public void A_missing_level_of_a_buff_is_reported_once()
    {
        LoadRows("{ name = 'Oil', level = 1 }");
        FightableCharacter fighter = MakeFighter();
        // The refusal is repeated each time, but the message must appear only in the first round,
        // or a buff that is tried often would flood the log.
        for (int i = 0; i < 3; i++)
            Assert.False(fighter.AddBuff("Oil", 2, BuffType.None, null, null, loosely: false));
        Assert.Equal("Cannot find status config: Oil - 2 in StatusEffectData", Assert.Single(Logged).Text);
    }

    /// <summary>
    /// The number called interval limits how often the buff comes, not how far apart: 3 gives three
    /// gifts, and 0 gives one. The distance is the time of one second, or 20 updates. With contains
    /// set, the clock waits until the last gift has run out: 20 + 10 + 20 = 50.
    /// </summary>
    [Theory]
    [InlineData(0, false, "20")]
    [InlineData(3, false, "20 40 60")]
    [InlineData(2, true, "20 50")]
    public void A_buff_comes_by_the_clock(int times, bool waits, string updates)
    {
        LoadRows("{ name = 'Gift', level = 1, time = 5000 }");
        AddEffect("Gift", 0.5f);
        var timer = AddEffect<BuffTimerLogic>("Timer");
        (timer.time, timer.effectName, timer.interval, timer.contains) = (1, "Gift", times, waits);
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Timer");
        List<int> came = [];
        int now = 0;
        // Subscribed after the Timer was added, so that the Timer itself isn't noted. The handler
        // reads the variable of the loop below and thus gets the number of the running update.
        fighter.statusController!.onEffectAdded += (_, _, _) => came.Add(now);
        for (now = 1; now <= 100; now++)
            Update(fighter);
        Assert.Equal(updates, string.Join(' ', came));
    }

    /// <summary>
    /// A ratio of 0 skips the draw, while a ratio of 1 still makes one. RandomEffect needs a second
    /// draw to choose between Ice and Burn.
    /// </summary>
    [Theory]
    [InlineData(0f, AttackAddOnEffects.Option.AllEffects, 0, 0)]
    [InlineData(1f, AttackAddOnEffects.Option.AllEffects, 2, 1)]
    [InlineData(1f, AttackAddOnEffects.Option.RandomEffect, 1, 2)]
    public void Hits_can_bring_effects(float ratio, AttackAddOnEffects.Option option, int added, int draws)
    {
        AddEffect("Ice");
        AddEffect("Burn");
        var blade = AddEffect<AttackAddOnEffects>("Blade");
        (blade.triggerRatio, blade.option, blade.addOnEffects) = (ratio, option, ["Ice", "Burn"]);
        (FightableCharacter fighter, FightableCharacter target) = (MakeFighter(), MakeFighter("Target"));
        Add(fighter, "Blade");
        Hit(target, fighter);
        Assert.Equal((added, draws), (target.statusController!.GetAllStatuses().Count, SimulationRandom.Draws));
    }
}
