/*
 * Checks the triggers whose Evaluate tells whether a character may go on to another state. Make
 * adds a trigger to a figure, sets it up and only then calls Init, so that Init finds the settings
 * in place; the tests then arrange HP, positions, marks, commands, keys or time and call Evaluate
 * themselves. Several triggers remember something between calls, such as an answer given, a word
 * heard or time gone by. For these the order of Init, Uninit, OnReset and Evaluate is itself what
 * is tested.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>Conditions that lead characters from state to state.</summary>
public class ConditionTests : MindTest
{
    private readonly Monster monster;
    private readonly Player player;

    public ConditionTests()
        : base(
            """ "CooldownBaseState Rest": { "name": "Rest", "animationStates": ["/Move"], "cooldownable": true, "cooldownTime": 1 }, "EventReceivedTrigger": { "eventName": "bell" } """
        )
    {
        monster = Add<Monster>(id: 10);
        player = Add<Player>(Self, x: 2f);
        Begin();
        // Begin has already run a step, which may move the figures. The places are set again
        // afterwards because the distance tests need exactly 2 between the two.
        monster.transform3D.position = LVector3.zero;
        player.transform3D.position = new(2, 0, 0);
    }

    /// <summary>
    /// Each call adds another component, so one figure can carry several triggers of the same type
    /// with different settings.
    /// </summary>
    private T Make<T>(Action<T>? set = null, FightableCharacter? who = null)
        where T : BaseTrigger, new()
    {
        who ??= monster;
        T trigger = who.SceneObject.AddComponent<T>();
        set?.Invoke(trigger);
        trigger.Init(who.fsm!);
        return trigger;
    }

    /// <summary>
    /// Half of 999 is 499.5, which is cut to 499. So 499 counts as equal and not as less, and 500
    /// is already greater.
    /// </summary>
    [Theory]
    [InlineData(CharacterHPTrigger.CompareType.LessThanOrEquals, "499")]
    [InlineData(CharacterHPTrigger.CompareType.LessThan, "")]
    [InlineData(CharacterHPTrigger.CompareType.GreaterThan, "500")]
    [InlineData(CharacterHPTrigger.CompareType.GreaterThanOrEquals, "499 500")]
    [InlineData(CharacterHPTrigger.CompareType.Equals, "499")]
    public void HP_are_compared_to_the_whole_part_of_a_share(CharacterHPTrigger.CompareType type, string holds)
    {
        monster.maxHP = 999;
        var trigger = Make<CharacterHPTrigger>(made => (made.value, made.compareType) = (0.5f, type));
        Assert.Equal(holds, string.Join(' ', new[] { 499, 500 }.Where(Holds)));

        bool Holds(int hp)
        {
            monster.curHP = hp;
            return trigger.Evaluate(monster.fsm!);
        }
    }

    [Fact]
    public void A_single_answer_about_HP_counts_for_a_life()
    {
        monster.curHP = 10;
        var trigger = Make<CharacterHPTrigger>(made => (made.value, made.triggerOnce) = (0.5f, true));
        Assert.Equal((true, false), (trigger.Evaluate(monster.fsm!), trigger.Evaluate(monster.fsm!)));
        // A second Init, as on entering a state again, does not make the trigger ready once more;
        // only OnReset does.
        trigger.Init(monster.fsm!);
        Assert.False(trigger.Evaluate(monster.fsm!));
        trigger.OnReset();
        Assert.True(trigger.Evaluate(monster.fsm!));
    }

    [Theory]
    [InlineData(DistanceToTargetTrigger.CompareMode.Equal, "2")]
    [InlineData(DistanceToTargetTrigger.CompareMode.LessThan, "")]
    [InlineData(DistanceToTargetTrigger.CompareMode.LessThanOrEqual, "2")]
    [InlineData(DistanceToTargetTrigger.CompareMode.GreaterThan, "3 5")]
    [InlineData(DistanceToTargetTrigger.CompareMode.GreaterThanOrEqual, "2 3 5")]
    [InlineData(DistanceToTargetTrigger.CompareMode.BetweenInclusive, "2 3 5")]
    [InlineData(DistanceToTargetTrigger.CompareMode.BetweenExclusive, "3")]
    public void A_distance_has_exact_bounds(DistanceToTargetTrigger.CompareMode mode, string holds)
    {
        // The distance is 2 and the upper bound 5. The upper bound matters only to the two Between
        // modes: GreaterThan still holds at 5, while BetweenExclusive leaves out both ends.
        var trigger = Make<DistanceToTargetTrigger>(made =>
            (made.compareMode, made.distance, made.maxDistance) = (mode, 2, 5)
        );
        Assert.Equal(holds, string.Join(' ', new[] { 2, 3, 5 }.Where(Holds)));

        bool Holds(int distance)
        {
            // The monster stays at zero, so x is the distance. The trigger is not initialised
            // again, which shows that positions are read at each Evaluate.
            player.transform3D.position = new(distance, 0, 0);
            return trigger.Evaluate(monster.fsm!);
        }
    }

    /// <summary>
    /// Players 1, 2 and 3 stand at 2, 4 and 6. Below 5 are players 1 and 2, and Any locks the
    /// farther of them; All fails there because of player 3. Farthest looks at player 3 alone, so
    /// it fails below 3 although player 1 is that near.
    /// </summary>
    [Theory]
    [InlineData(DistanceToTargetTrigger.CheckMode.Closest, 3, "1")]
    [InlineData(DistanceToTargetTrigger.CheckMode.Farthest, 9, "3")]
    [InlineData(DistanceToTargetTrigger.CheckMode.Farthest, 3, "")]
    [InlineData(DistanceToTargetTrigger.CheckMode.Any, 5, "2")]
    [InlineData(DistanceToTargetTrigger.CheckMode.All, 9, "3")]
    [InlineData(DistanceToTargetTrigger.CheckMode.All, 5, "")]
    public void One_of_several_becomes_the_one_to_fight(
        DistanceToTargetTrigger.CheckMode mode,
        int distance,
        string who
    )
    {
        Add<Player>(id: 2, x: 4f);
        Add<Player>(id: 3, x: 6f);
        var trigger = Make<DistanceToTargetTrigger>(made =>
            (made.checkMode, made.compareMode, made.distance) = (
                mode,
                DistanceToTargetTrigger.CompareMode.LessThan,
                distance
            )
        );
        Assert.Equal(who != "", trigger.Evaluate(monster.fsm!));
        // A missing opponent is formatted as an empty string, so the cases with an empty name also
        // check that a failed condition locks nobody.
        Assert.Equal(who, $"{monster.lockedOpponent?.networkID}");
    }

    [Fact]
    public void The_birthplace_has_a_distance_and_the_end_of_a_line_has_none()
    {
        // The birthplace is 3 away and the player 2, both below 4. There is no other monster, no
        // friend and no line to follow, and a missing target must make the condition fail instead
        // of counting as distance 0.
        monster.initialPosition = new(0, 0, 3);
        Assert.False(Near(DistanceToTargetTrigger.TargetType.Monster));
        Assert.True(Near(DistanceToTargetTrigger.TargetType.BornPos));
        Assert.True(Near(DistanceToTargetTrigger.TargetType.RealPlayer));
        Assert.False(Near(DistanceToTargetTrigger.TargetType.Friend));
        Assert.False(Near(DistanceToTargetTrigger.TargetType.MoveLineEndPoint));

        bool Near(DistanceToTargetTrigger.TargetType type) =>
            Make<DistanceToTargetTrigger>(made =>
                    (made.targetType, made.compareMode, made.distance) = (
                        type,
                        DistanceToTargetTrigger.CompareMode.LessThan,
                        4
                    )
                )
                .Evaluate(monster.fsm!);
    }

    [Theory]
    [InlineData(CharacterCommandTrigger.ResetMode.resetOnInit, false)]
    [InlineData(CharacterCommandTrigger.ResetMode.resetOnUninit, true)]
    public void A_word_may_count_that_was_said_before(CharacterCommandTrigger.ResetMode mode, bool counts)
    {
        var trigger = Make<CharacterCommandTrigger>(made => (made.listeningCommand, made.resetMode) = ("come", mode));
        Say("go");
        Assert.False(trigger.Evaluate(monster.fsm!));
        Say("come");
        Assert.True(trigger.Evaluate(monster.fsm!));
        trigger.Uninit(monster.fsm!);
        // This word falls between Uninit and Init. The trigger hears it even so: resetOnInit then
        // wipes it out, while resetOnUninit has done its wiping before and lets it count.
        Say("come");
        trigger.Init(monster.fsm!);
        Assert.Equal(counts, trigger.Evaluate(monster.fsm!));

        void Say(string word) =>
            monster.SendCharacterCommand(new() { command = word, target = CharacterCommand.Target.Superior });
    }

    [Theory]
    [InlineData(AccumulatedTimerTrigger.Mode.TriggerOnce, false)]
    [InlineData(AccumulatedTimerTrigger.Mode.TriggerAlways, true)]
    public void A_timer_goes_on_from_state_to_state(AccumulatedTimerTrigger.Mode mode, bool again)
    {
        int draws = SimulationRandom.Draws;
        var trigger = Make<AccumulatedTimerTrigger>(made => made.triggerMode = mode);
        Step(15);
        trigger.Init(monster.fsm!);
        // Two calls of Init, two draws: the second call draws again although the time gathered so
        // far is kept. The count matters because every draw moves the shared seed and with it all
        // later results.
        Assert.Equal(2, SimulationRandom.Draws - draws);
        // The 15 steps before the second Init and these 6 add up to 21, just over a second. After
        // that TriggerOnce answers a single time, TriggerAlways again and again.
        Step(6);
        Assert.Equal((true, again), (trigger.Evaluate(monster.fsm!), trigger.Evaluate(monster.fsm!)));
        // Despawning clears the time gathered, so the trigger no longer holds after the next Init.
        trigger.OnDespawned(null!);
        trigger.Init(monster.fsm!);
        Assert.False(trigger.Evaluate(monster.fsm!));
    }

    /// <summary>
    /// A probability of 0 fails without touching the random numbers, whereas 1 still costs a draw
    /// although its result is certain. Changing either would shift all draws that follow.
    /// </summary>
    [Theory]
    [InlineData(0f, false, 0)]
    [InlineData(1f, true, 1)]
    public void Only_what_may_happen_draws(float probability, bool holds, int draws)
    {
        int before = SimulationRandom.Draws;
        Assert.Equal(holds, Make<ProbabilityTrigger>(made => made.probability = probability).Evaluate(monster.fsm!));
        Assert.Equal(draws, SimulationRandom.Draws - before);
    }

    /// <summary>
    /// Both ends are open: a time of exactly 0 does not count yet, and 10 no longer does.
    /// </summary>
    [Theory]
    [InlineData(0f, false)]
    [InlineData(0.05f, true)]
    [InlineData(10f, false)]
    public void The_stage_has_a_time(float time, bool holds)
    {
        Room.status.stageTime = time;
        Assert.Equal(holds, Make<StageTimeTrigger>(made => made.maxTimeExclusive = 10).Evaluate(monster.fsm!));
    }

    /// <summary>
    /// Only "b" is set on the monster, so "a" and "b" together satisfy ContainsAny but not
    /// ContainsAll. An empty list holds in both modes, and a list with nothing but a null entry in
    /// neither.
    /// </summary>
    [Theory]
    [InlineData(GlobalMarkTrigger.CheckType.ContainsAny, true, false, true)]
    [InlineData(GlobalMarkTrigger.CheckType.ContainsAll, false, false, true)]
    public void Marks_are_looked_for(GlobalMarkTrigger.CheckType type, bool some, bool unset, bool none)
    {
        monster.AddStateGlobalMark("b", GameplayObject.MarkScope.Character);
        Assert.Equal((some, unset, none), (Holds("a", "b"), Holds([null]), Holds()));

        bool Holds(params string?[] marks) =>
            Make<GlobalMarkTrigger>(made => (made.checkType, made.marks) = (type, marks)).Evaluate(monster.fsm!);
    }

    [Fact]
    public void Events_count_from_the_entry_on()
    {
        // This trigger comes from the JSON and not from Make. It hears the event before the test
        // itself calls Init, and that Init then drops what was heard.
        var trigger = monster.SceneObject.GetComponentInChildren<EventReceivedTrigger>()!;
        Messenger.Broadcast("bell");
        Assert.True(trigger.Evaluate(monster.fsm!));
        trigger.Init(monster.fsm!);
        Assert.False(trigger.Evaluate(monster.fsm!));
    }

    [Fact]
    public void A_state_that_rests_and_followers_are_noticed()
    {
        var rest = (CooldownBaseState)monster.GetStateByName("Rest")!;
        var rested = Make<CooldownFinishedTrigger>(made => made.observingState = rest);
        rest.TriggerCooldown();
        Assert.False(rested.Evaluate(monster.fsm!));
        // The cooldown of 1 s is 20 steps long.
        Step(20);
        Assert.True(rested.Evaluate(monster.fsm!));

        monster.AddSubordinate(Add<Monster>(id: 11));
        var one = Make<PuppetCountTrigger>(made => made.expectedCount = 1);
        Assert.True(one.Evaluate(monster.fsm!));
        monster.AddSubordinate(Add<Monster>(id: 12));
        // Without a mode the count must match exactly, so a second follower makes the condition
        // fail. The new mode below works without another Init.
        Assert.False(one.Evaluate(monster.fsm!));
        one.mode = PuppetCountTrigger.Mode.GreaterThanOrEquals;
        Assert.True(one.Evaluate(monster.fsm!));
    }

    [Fact]
    public void The_attack_key_uses_what_stands_there_as_the_settings_say()
    {
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        // Each entry leads from a type of object to the state in which the player uses it;
        // ChangeToTransitionState below enters the state found this way.
        settings.characterOptions.interactStateInfos =
        [
            new() { objectTypeName = "InteractiveObject", playerStateName = "Rest" },
        ];
        var trigger = Make<PlayerInteractTrigger>(who: player);
        // The key alone is not enough, as nothing stands there to be used. Unlike OnBattleKey,
        // this local press counts without a step of the loop.
        player.InputManager.OnBattleKeyLocal(BattleKeyType.Attack, BattleKeyState.KeyDown);
        Assert.False(trigger.Evaluate(player.fsm!));
        player.RegisterInteractiveObject(new SceneObject("Chest").AddComponent<InteractiveObject>());
        Assert.True(trigger.Evaluate(player.fsm!));
        trigger.ChangeToTransitionState(player.fsm!);
        Assert.Equal("Rest", player.GetCurrentStateName());
    }

    /// <summary>
    /// A keyItemID of 0 means that the box has no lock, so it opens without any item. Box 4 with
    /// item 9 opens only when the inventory holds that item.
    /// </summary>
    [Theory]
    [InlineData(9, true, true)]
    [InlineData(9, false, false)]
    [InlineData(0, false, true)]
    public void A_locked_box_opens_to_who_pressed_with_its_key(int keyItemID, bool hasKey, bool opens)
    {
        Run($"RewardManager.InitTreasureBoxData {{ {{ treasureBoxID = 4, keyItemID = {keyItemID} }} }}");
        LuaFunctionHelper.ContainInventoryItem = item => hasKey && item == 9;
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        settings.characterOptions.interactStateInfos =
        [
            new() { objectTypeName = "TreasureBox", playerStateName = "Rest" },
        ];
        var trigger = Make<PlayerInteractTrigger>(who: player);
        var box = new SceneObject("Chest").AddComponent<TreasureBox>();
        box.treBoxInfo.treasureBoxID = 4;
        player.InputManager.OnBattleKey(BattleKeyType.Attack, BattleKeyState.KeyDown);
        // A press through OnBattleKey has to pass through the loop, so it is given three steps
        // before the key is seen as down.
        Step(3);
        Assert.True(player.InputManager.IsBattleKeyDown(BattleKeyType.Attack));

        player.RegisterInteractiveObject(box);
        Assert.Equal(keyItemID == 0, trigger.Evaluate(player.fsm!)); // An earlier press opens no locked box.
        player.InputManager.OnBattleKey(BattleKeyType.Attack, BattleKeyState.KeyUp);
        Step(3);
        // Now the box is there when the key goes down afresh, which a locked box demands. For an
        // unlocked one a key held since earlier was already enough.
        player.RegisterInteractiveObject(box);
        player.InputManager.OnBattleKey(BattleKeyType.Attack, BattleKeyState.KeyDown);
        Step(3);
        player.RegisterInteractiveObject(box);
        Assert.Equal(opens, trigger.Evaluate(player.fsm!));
        if (opens)
            trigger.ChangeToTransitionState(player.fsm!);
        player.RegisterInteractiveObject(box); // Stands for the next box, while the key is still held.
        // Opening a locked box uses up the press, so a key that is still held does not open the
        // next one. An unlocked box asks for no new press.
        Assert.Equal(keyItemID == 0, trigger.Evaluate(player.fsm!));
        // The hook is static and would answer for later tests too.
        LuaFunctionHelper.ContainInventoryItem = null;
    }
}
