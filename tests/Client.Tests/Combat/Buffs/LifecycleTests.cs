/*
 * Follows effects from their application to their end: how long they last, what a second
 * application does, and what happens when actions or callbacks interfere halfway. Templates are
 * registered by name, Add applies them to a fighter, and Update moves the fight on by steps of
 * 0.05 seconds. Listeners write into Calls, which TakeCalls joins into one string and empties, so
 * the order of events can be compared as text. Tests about pooled monsters use MakeMonsters, where
 * a released monster comes back as the same instance.
 */
using System.Text;
using Engine;
using Lockstep.Math;
using StatusEffectNameSpace;

/// <summary>How effects start, stack and end.</summary>
public class LifecycleTests : BuffTest
{
    /// <summary>
    /// At 0.05 seconds an update, a duration of 0.2 gives 4 updates. A delay of 0.1 takes two
    /// updates and the heal is done in the third, so DurationOrDone ends after 3 with a duration of
    /// 0.2, but after 2 with a duration of 0.1 and a delay of 5. A duration of 0 is refused at
    /// once.
    /// </summary>
    [Theory]
    [InlineData(StatusEffect.Lifecycle.Duration, 0.2f, 0f, 4)]
    [InlineData(StatusEffect.Lifecycle.Once, 0f, 0f, 1)]
    [InlineData(StatusEffect.Lifecycle.AllLogicDone, 0f, 0.1f, 3)]
    [InlineData(StatusEffect.Lifecycle.DurationOrDone, 0.2f, 0.1f, 3)]
    [InlineData(StatusEffect.Lifecycle.DurationOrDone, 0.1f, 5f, 2)]
    [InlineData(StatusEffect.Lifecycle.Duration, 0f, 0f, 0)]
    [InlineData(StatusEffect.Lifecycle.Forever, 0f, 0f, 99)]
    public void An_effect_lasts(StatusEffect.Lifecycle lifecycle, float duration, float delay, int updates)
    {
        var heal = AddEffect<ChangeHPLogic>("Heal");
        (heal.option, heal.delay) = (ChangeHPLogic.Option.ChangeOnce, delay);
        var effect = heal.GetComponent<StatusEffectEx>()!;
        (effect.lifecycle, effect.duration) = (lifecycle, duration);
        FightableCharacter fighter = MakeFighter();

        Assert.Equal(updates > 0, Add(fighter, "Heal"));
        int lasted = 0;
        // The limit of 99 stops the loop for Forever, so that number means the effect was still
        // running.
        for (; lasted < 99 && fighter.ContainsStatusEffect("Heal"); lasted++)
            Update(fighter);
        Assert.Equal(updates, lasted);
    }

    /// <summary>
    /// The remaining time is the sum over both stacks. After 20 updates the first has 4 of its 5
    /// seconds left, and a second joins. With their own times that makes 4 + 5, with the first's 4
    /// + 4, with the last's 5 + 5, and the next update takes 0.05 from each stack: 8.9, 7.9 and
    /// 9.9.
    /// </summary>
    [Theory]
    [InlineData(StatusEffect.AccumulateDurationType.UseSelfDuration, 8.9f, "1 0")]
    [InlineData(StatusEffect.AccumulateDurationType.UseFirstDuration, 7.9f, "1 -")]
    [InlineData(StatusEffect.AccumulateDurationType.UseLastDuration, 9.9f, "1 1")]
    public void Stacks_have_times_that_go_together(
        StatusEffect.AccumulateDurationType type,
        float remaining,
        string stacksLater
    )
    {
        StatusEffectEx effect = AddEffect("Stack", 5f);
        effect.duplicateDealType = StatusEffect.DuplicateDealType.Accumulate;
        effect.accumulateDurationType = type;
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Stack");
        Update(fighter, 20);
        Add(fighter, "Stack");
        StatusEffect stack = fighter.GetStatusEffect("Stack")!;
        // Counts the applications beyond the first, so two stacks read as 1.
        int before = stack.accumulatedTimes;
        Update(fighter);
        Assert.Equal((LFloat)remaining, stack.remainDuration);
        // Now 4.3 seconds have passed since the second application. A stack with 4 seconds is over
        // and one with 5 is not, which leaves one stack, none or both.
        Update(fighter, 85);
        Assert.Equal(stacksLater, $"{before} {(stack.isRunning ? stack.accumulatedTimes : "-")}");
    }

    /// <summary>
    /// The first application has 4 seconds left when the second arrives. Discard keeps 4,
    /// ResetDuration goes back to 5, and AddDuration makes 4 + 5; one update then takes off 0.05.
    /// Unlike stacks, the result is a single time that runs down once.
    /// </summary>
    [Theory]
    [InlineData(StatusEffect.DuplicateDealType.Discard, 3.95f)]
    [InlineData(StatusEffect.DuplicateDealType.ResetDuration, 4.95f)]
    [InlineData(StatusEffect.DuplicateDealType.AddDuration, 8.95f)]
    public void A_second_application_may_change_the_time(StatusEffect.DuplicateDealType type, float remaining)
    {
        AddEffect("Haste", 5f).duplicateDealType = type;
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Haste");
        Update(fighter, 20);
        // Subscribed after the first application, so a call could come from the second one alone.
        // That one returns true, even for Discard, but isn't announced as a new effect.
        fighter.statusController!.onEffectAdded += (_, _, _) => Calls.Add("added");
        Assert.True(Add(fighter, "Haste"));
        Update(fighter);
        Assert.Equal((LFloat)remaining, fighter.GetStatusEffect("Haste")!.remainDuration);
        Assert.Empty(Calls);
    }

    [Fact]
    public void A_restarted_effect_ends_first_and_is_then_the_last_one()
    {
        foreach (string name in (string[])["A", "B"])
            AddEffect(name).duplicateDealType = StatusEffect.DuplicateDealType.Restart;
        FightableCharacter fighter = MakeFighter();
        StatusController controller = fighter.statusController!;
        controller.onEffectAdded += (effect, _, _) => Calls.Add($"+{effect.name}");
        controller.onEffectRemoved += (effect, isRemote) => Calls.Add($"-{effect.name} {isRemote}");
        Add(fighter, "A");
        Add(fighter, "B");
        Add(fighter, "A");
        // The old A is reported as removed before the new one is added, and B isn't touched. A
        // thereby moves behind B, as the dump shows.
        Assert.Equal("+A, +B, -A False, +A", TakeCalls());
        var dump = new StringBuilder();
        controller.DumpBuffer(dump);
        Assert.Equal("statusController:2 effectName:B effectName:A ", $"{dump}");

        // A remote removal of B takes two requests: after the first B is still there, and after
        // the second a further one finds nothing and returns false. Listeners hear of it once.
        Assert.True(controller.RemoveStatus("B", removeRemotely: true));
        Assert.True(controller.ContainsStatus("B"));
        Assert.True(controller.RemoveStatus("B", removeRemotely: true));
        Assert.False(controller.RemoveStatus("B", removeRemotely: true));
        Assert.Equal("-B True", TakeCalls());
    }

    [Fact]
    public void Effects_with_one_tag_are_one()
    {
        AddEffect("Burn").effectTag = "Fire";
        AddEffect("Blaze").effectTag = "Fire";
        FightableCharacter fighter = MakeFighter();
        // Blaze is accepted but counts as a second application of the running Burn, because the
        // tags match and the names don't matter.
        Assert.True(Add(fighter, "Burn") && Add(fighter, "Blaze"));
        Assert.Equal("Burn", Running(fighter));
    }

    [Fact]
    public void Effects_depend_on_others_and_end_others()
    {
        AddEffect("Oil");
        // One of the listed effects is enough: Coal is never registered, yet Fire starts once Oil
        // is running.
        AddEffect("Fire").dependentStatusEffects = ["Oil", "Coal"];
        // Water lists itself too, but its own start must not end it.
        AddEffect("Water").repulsiveStatusEffects = ["Oil", "Water"];
        FightableCharacter fighter = MakeFighter();
        Assert.False(Add(fighter, "Fire"));
        Assert.True(Add(fighter, "Oil") && Add(fighter, "Fire") && Add(fighter, "Water"));
        // Water ends Oil at once, whereas Fire stays until the next update finds that nothing it
        // depends on is left.
        Assert.Equal("Fire Water", Running(fighter));
        Update(fighter);
        Assert.Equal("Water", Running(fighter));
    }

    [Fact]
    public void What_ends_together_ends_once_whatever_happens_meanwhile()
    {
        foreach (string name in (string[])["A", "B", "C"])
            AddEffect(name).effectType = StatusEffectType.Debuff;
        AddEffect("D");
        FightableCharacter fighter = MakeFighter();
        StatusController controller = fighter.statusController!;
        foreach (string name in (string[])["A", "B", "C", "D"])
            Add(fighter, name);
        // Runs in the middle of the removal of A, B and C. The nested call finds B and C already
        // claimed by the outer one and so ends D alone; then the outer one goes on with B and C.
        // Without that claim they would be reported twice.
        controller.onEffectRemoved += (effect, _) =>
        {
            Calls.Add(effect.name);
            if (effect.name != "A")
                return;
            Calls.Add($"{Add(fighter, "B")}"); // Refused, since B is being removed as well.
            fighter.RemoveAllStatusEffects();
        };
        fighter.RemoveAllDebuffs();
        Assert.Equal("A, False, D, B, C", TakeCalls());
        Assert.Equal("", Running(fighter));
        Assert.True(Add(fighter, "B"));
    }

    [Fact]
    public void Effects_that_set_each_other_off_end_with_one_error()
    {
        // Echo is set off by an added effect and adds Echo, so each round would cause the next
        // one.
        AddTrigger<AddBuffAction>(
            "Echo",
            BattleEventFlag.OnBuffAdded,
            action => (action.loadDataFromConfig, action.buffNames) = (false, ["Echo"])
        );
        FightableCharacter fighter = MakeFighter();
        Add(fighter, "Echo");
        Assert.Equal(
            "Actions of status effects lead to each other without end on character [Fighter]",
            Assert.Single(Logged).Text
        );
    }

    [Fact]
    public void A_picture_that_fails_on_one_client_changes_nothing_in_the_fight()
    {
        var heal = AddEffect<ChangeHPLogic>("Heal");
        heal.value = 0.1f;
        // Gives the effect two pictures, one for its state and one for the trigger, and loading
        // either of them will throw.
        heal.triggerFX.stateFXName = heal.GetComponent<StatusEffectEx>()!.statusFX.stateFXName = "Spark";
        FightableCharacter fighter = MakeFighter();
        fighter.curHP = 500;
        FXManager.Instance.LoadEffect = (_, _) => throw new InvalidOperationException();
        Assert.True(Add(fighter, "Heal"));
        Update(fighter);
        // The heal adds 100, so the share of 0.1 isn't taken from the current 500, which would
        // give 550. Both failures are logged and neither stops the heal.
        Assert.Equal(("Heal", 600, 2), (Running(fighter), fighter.curHP, Logged.Count));
        Logged.Clear();
    }

    [Fact]
    public void A_logic_that_fails_leaves_nothing_behind()
    {
        StatusEffectEx effect = AddEffect("Curse");
        // The failing logic goes in first, so the status after it is set and cleared only if the
        // errors don't break off the start and the finish.
        AddLogic<FailingLogic>(effect);
        AddLogic<CharacterStatusLogic>(effect).statusMask = CharacterStatusMask.Confusing;
        FightableCharacter fighter = MakeFighter();
        for (int i = 0; i < 2; i++)
        {
            Assert.True(Add(fighter, "Curse"));
            Assert.True(fighter.ContainsStatus(CharacterStatusMask.Confusing));
            fighter.RemoveAllStatusEffects();
            Assert.False(fighter.ContainsStatus(CharacterStatusMask.Confusing));
        }
        Assert.Equal(4, Logged.Count);
        Logged.Clear();
    }

    /// <summary>
    /// Throws at the start and at the end, so two rounds of adding and removing log four errors.
    /// </summary>
    public class FailingLogic : BaseSubLogic
    {
        public override void OnStart() => throw new InvalidOperationException();

        public override void OnFinish() => throw new InvalidOperationException();

        public override bool OnUpdate() => true;
    }

    /// <summary>
    /// Returns a function that spawns monsters from a single pool; the pool itself is handed out
    /// for tests that despawn by hand.
    /// </summary>
    private Func<FightableCharacter> MakeMonsters(out SpawnPool pool)
    {
        // The local variable is needed because a lambda can't capture an out parameter.
        SpawnPool monsters = pool = new SceneObject("MonsterPool").AddComponent<SpawnPool>();
        SceneObject template = AddTemplate(
            "Monster",
            """{ "components": { "StatusController": {}, "FightableCharacter": {} } }"""
        );
        return () => monsters.Spawn(template, default, Quaternion.Identity)!.GetComponent<FightableCharacter>()!;
    }

    [Fact]
    public void Nothing_befalls_a_character_that_an_effect_has_sent_home()
    {
        AddTrigger<SendHome>("Exile", BattleEventFlag.None).triggerOnAvailable = true;
        AddEffect<ChangeHPLogic>("Burn").value = -0.1f;
        FightableCharacter monster = MakeMonsters(out _)();
        Add(monster, "Exile");
        // Burn would take some of the 100 HP, but Exile was added before it and has the monster
        // released.
        Add(monster, "Burn");
        Update(monster);
        Assert.True(monster.SceneObject.IsResting);
        Assert.Equal(100, monster.curHP);
    }

    /// <summary>
    /// Puts the character back to rest in its pool while one of its effects is still acting.
    /// </summary>
    public class SendHome : LogicActionBase
    {
        public override void Execute(FightableCharacter character, ActionArgs args) => character.Release();
    }

    [Theory]
    [InlineData("acts as often as it may")]
    [InlineData("goes home")]
    [InlineData("is removed with all others")]
    public void An_effect_whose_start_brings_its_end_never_runs(string end)
    {
        // With one trigger allowed, firing at the start already uses the effect up. In the other
        // two cases the action itself ends it, by releasing the monster or by removing its
        // effects.
        TriggerActionLogic trigger = end switch
        {
            "goes home" => AddTrigger<SendHome>("Flash", BattleEventFlag.None),
            "is removed with all others" => AddTrigger<RemoveAll>("Flash", BattleEventFlag.None),
            _ => AddTrigger<AddFXAction>("Flash", BattleEventFlag.None),
        };
        trigger.triggerOnStart = true;
        trigger.maxTriggerTimes = 1;
        // Comes after the trigger, so a start that carried on past the end would leave Confusing
        // behind.
        AddLogic<CharacterStatusLogic>(trigger.GetComponent<StatusEffectEx>()!).statusMask =
            CharacterStatusMask.Confusing;
        Func<FightableCharacter> Spawn = MakeMonsters(out _);
        FightableCharacter monster = Spawn();
        StatusController controller = monster.statusController!;
        controller.onEffectAdded += (effect, _, _) => Calls.Add($"+{effect.name}");
        controller.onEffectRemoved += (effect, _) => Calls.Add($"-{effect.name}");
        for (int i = 0; i < 2; i++)
        {
            // Add returns false and no addition is announced, but the removal is, exactly once.
            Assert.False(Add(monster, "Flash"));
            Assert.Equal("-Flash", TakeCalls());
            Assert.Equal(end == "goes home", monster.SceneObject.IsResting);
            Assert.Equal("", Running(monster));
            Assert.False(monster.ContainsStatus(CharacterStatusMask.Confusing));
            // Takes the same monster out again for the second round. The listeners are still
            // subscribed after its rest, as that round expects the same call.
            if (monster.SceneObject.IsResting)
                Assert.Same(monster, Spawn());
        }
    }

    public class RemoveAll : LogicActionBase
    {
        public override void Execute(FightableCharacter character, ActionArgs args) =>
            character.RemoveAllStatusEffects();
    }

    [Fact]
    public void A_new_life_knows_nothing_of_the_last_one()
    {
        var heal = AddEffect<ChangeHPLogic>("Heal", 1f);
        heal.value = 0.5f;
        AddEffect<AlterAttributeLogic>("Fury").targetAttrItems = [new() { coefficient = 0.1f, maxLimit = 9 }];
        Func<FightableCharacter> Spawn = MakeMonsters(out SpawnPool pool);
        FightableCharacter monster = Spawn();
        // The data replaces the template's duration of 1 and value of 0.5 for this application.
        monster.AddStatusEffect(
            new StatusEffectData
            {
                name = "Heal",
                time = 9,
                changeHP = 0.1f,
            },
            null
        );
        StatusEffect effect = monster.GetStatusEffect("Heal")!;
        var logic = (ChangeHPLogic)effect.subLogics[0];
        Assert.Equal((9, 0.1f), (effect.duration, logic.value));
        Rage();
        pool.Despawn(monster.SceneObject);
        Assert.Same(monster, Spawn());
        // Effect and logic are the objects fetched before the despawn, so this shows that their
        // template values were restored in place.
        Assert.Equal(("", 1, 0.5f), (Running(monster), effect.duration, logic.value));
        Rage();

        // Fury must reach its limit of 9 in either life: neither the old gain nor a used-up limit
        // may carry over.
        void Rage()
        {
            Add(monster, "Fury");
            Update(monster);
            Assert.Equal(9, monster.enhancement.attackValueEnh);
        }
    }

    /// <summary>
    /// Division and remainder go from left to right and keep fractions: 7 / 2 is 3.5, and 3.5 % 3
    /// is 0.5. Taking the remainder first would give 3.5.
    /// </summary>
    [Theory]
    [InlineData("2 * (3 + 4) - 1", 13)]
    [InlineData("7 / 2 % 3", 0.5)]
    public void Sums_have_values(string sum, double value) => Assert.Equal(value, StatusEffect.Evaluate(sum));
}
