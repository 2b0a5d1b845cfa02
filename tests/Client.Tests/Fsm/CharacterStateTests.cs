/*
 * Tests what CharacterBaseState does to its character while it runs: status windows, resilience,
 * dialogues, commands, speed, colliders, curve movement, cooldowns, global actions and marks. Most
 * tests build a fighter whose Idle state carries the settings in question, read a value at the
 * entry and after each tick with Follow, and then change to Run to see what the exit undoes.
 * Dialogues, commands and recorded calls end up in the shared list Calls. The pool test runs one
 * template through three lives to show that nothing is carried over.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

public class CharacterStateTests : FsmTest
{
    public CharacterStateTests()
    {
        World.Assets.Add("clip", new AnimationClip("clip", 2f) { FrameRate = 20f }); // A frame is a tick.
        AddTemplate("Aura", "{}");
        AddTemplate("Body", """{ "components": { "CapsuleCollider": {} } }""");
        // The listener is registered with a static messenger and would outlive the test, so
        // Dispose takes it off again.
        Messenger.AddListener<OpenDialogueEventArgs>(MessengerEvents.ON_OPEN_DIALOGUE3D, Hear);
    }

    public override void Dispose()
    {
        Messenger.RemoveListener<OpenDialogueEventArgs>(MessengerEvents.ON_OPEN_DIALOGUE3D, Hear);
        base.Dispose();
    }

    private static void Hear(OpenDialogueEventArgs dialogue) => Calls.Add(dialogue.text);

    /// <summary>
    /// Builds a figure whose Idle holds the settings under test and whose Run does nothing but
    /// record its calls. The trigger of Run holds at every evaluation and leads back to Idle, so a
    /// tick in Run returns there as soon as Idle is available. Text for components must end with a
    /// comma, because FigureText puts the next component right behind it; text for the state goes
    /// last in its object and needs none. The type may be a subclass that overrides what a test
    /// wants to watch.
    /// </summary>
    private FightableCharacter MakeFighter(string state, string components = "", string type = "FightableCharacter") =>
        MakeFigure(
                $$"""
                "CharacterBaseState Idle": { "name": "Idle", "animationStates": ["/Animations"], {{state}} },
                "NotedState Run": { "name": "Run", "triggers": [".:back"] },
                "Switch back": { "title": "back", "transitionState": ".:Idle", "holds": true }
                """,
                components: $$"""
                "ClipPlayer": { "states": [{ "name": "Stand", "clip": "clip" }] },
                "{{type}}": { "resilience": 10, "globalInvicibleStatus": "Machine" },
                "KvCharacterMoveAgent": {}, {{components}}
                """,
                children: """
                { "name": "Animations", "components": { "AIAnimationState": { "name": "Stand", "length": 2 } } }
                """
            )
            .GetComponent<FightableCharacter>()!;

    /// <summary>What a value was at the entry and after each tick.</summary>
    private string Follow<T>(FightableCharacter fighter, int ticks, Func<T> read)
    {
        // Enters Idle without a tick, so the first value belongs to frame 0 and the value at index
        // n to frame n; the result has one value more than there are ticks.
        fighter.fsm!.ChangeInitState();
        var values = new List<T> { read() };
        for (int i = 0; i < ticks; i++)
        {
            Tick(fighter.fsm);
            values.Add(read());
        }
        return string.Join(' ', values);
    }

    [Theory]
    [InlineData(0, 3, "8 8 8 16 16 16", "Machine")]
    [InlineData(2, 4, "16 16 8 8 16 16", "Machine")]
    [InlineData(2, 2, "16 16 8 8 8 8", "Machine")] // An empty window lasts until the state ends.
    public void Invincibility_has_a_window(int start, int end, string masks, string after)
    {
        FightableCharacter fighter = MakeFighter(
            $$""" "overrideInvincibleStatus": true, "invincibleStatus": "Invincible", "invincibleFrameInfo": [{{start}}, {{end}}] """
        );
        // The start frame is inside the window and the end frame outside: with [2, 4] the status
        // is Invincible (8) at frames 2 and 3, and the figure's own Machine (16) before and after.
        Assert.Equal(masks, Follow(fighter, 5, () => (int)fighter.invincibleStatusMask));
        // Leaving the state closes a window that is still open, as in the case [2, 2].
        fighter.fsm!.ChangeActiveStateByName("Run", null);
        Assert.Equal(after, $"{fighter.invincibleStatusMask}");
    }

    [Fact]
    public void The_first_of_two_windows_that_ends_closes_both()
    {
        FightableCharacter fighter = MakeFighter(""" "ignoreAttackDetectionInfos": [[1, 3], [2, 5]] """);
        const CharacterStatusMask ignored = CharacterStatusMask.IgnoreAttackDetection;
        // The windows overlap at frame 2. At frame 3 the first one ends and clears the status,
        // although the second would run on to frame 5.
        Assert.Equal("0 1 1 0 0", Follow(fighter, 4, () => fighter.ContainsStatus(ignored) ? 1 : 0));
    }

    [Theory]
    [InlineData(3, "10 10 20 20 10 10")]
    [InlineData(9, "10 10 20 20 20 20")] // The state ends before.
    public void Resilience_changes_between_two_frames(int end, string values)
    {
        FightableCharacter fighter = MakeFighter(
            $$""" "changeResilienceStateData": { "enabled": true, "startFrame": 2, "endFrame": {{end}}, "changeFactor": 2 } """,
            type: nameof(Resilient)
        );
        // Unlike the invincibility window, this one includes its end frame: from 2 to 3 the value
        // is 10 * 2 = 20 at both frames, and 10 again at frame 4.
        Assert.Equal(values, Follow(fighter, 5, () => fighter.resilience));
        // With the end at frame 9 the value is still 20 here, so the exit must restore it. The
        // count of 1 shows that the change is started once and that the way back doesn't go
        // through the same method.
        fighter.fsm!.ChangeActiveStateByName("Run", null);
        Assert.Equal(
            (10f, 10f, 1),
            (fighter.resilience, fighter.maxResilience, Calls.Count(static call => call == "change"))
        );
    }

    /// <summary>
    /// Records each start of a resilience change and leaves the work to the base class, so that the
    /// test can count the starts.
    /// </summary>
    public class Resilient : FightableCharacter
    {
        public override void StratChangeResilienceState(float factor)
        {
            Calls.Add("change");
            base.StratChangeResilienceState(factor);
        }
    }

    [Fact]
    public void Commands_and_dialogues_come_once_at_their_frame()
    {
        FightableCharacter fighter = MakeFighter(
            """
            "dialogue3D": { "dialogueID": "hello", "delayFrame": 1 },
            "characterCommands": [null, { "delayFrame": 3, "command": { "target": "Superior", "command": "come" } }]
            """
        );
        fighter.onCharacterCommand += Calls.Add;
        // The dialogue comes at frame 1 and the command at frame 3, and neither comes again. The
        // null entry ahead of the command is passed over.
        Assert.Equal("0 1 1 2 2", Follow(fighter, 4, () => Calls.Count));
        Assert.Equal("hello, come", TakeCalls());
    }

    [Theory]
    [InlineData(1f, "Idle!")]
    [InlineData(0f, "")]
    public void A_character_may_have_a_word_for_a_state(float probability, string said)
    {
        var settings = new SceneObject("Settings").AddComponent<GameGlobalSettings>();
        settings.characterOptions.stateDialogueTextTriggerProbability = probability;
        // What the character says comes back through the dialogue message that Hear records.
        // Probabilities of 1 and 0 make the outcome certain without a fixed random number.
        MakeFighter("", type: nameof(Talker)).fsm!.ChangeInitState();
        Assert.Equal(said, TakeCalls());
    }

    [Fact]
    public void The_character_takes_its_speed_from_the_state()
    {
        FightableCharacter fighter = MakeFighter(""" "movementSpeed": 4, "rotationSpeed": 90 """);
        fighter.enhancement.moveSpeedEnh = 0.5f;
        // The first tick enters Idle, which gives the next line a current state to enter again.
        Tick(fighter.fsm!);
        fighter.fsm!.ChangeActiveState(fighter.fsm.currentState, null);
        // The enhancement is a share on top of the state's speed: 4 * (1 + 0.5) = 6. The rotation
        // speed is taken as it is.
        Assert.Equal(6, fighter.movementSpeed);
        Assert.Equal(90, fighter.rotationSpeed);
    }

    [Fact]
    public void A_body_of_its_own_is_made_once_and_replaces_the_characters()
    {
        FightableCharacter fighter = MakeFighter(
            """ "characterColliders": [{ "colliderType": "Capsule", "collider": "Body", "radius": 3 }, {}] """
        );
        fighter.characterColliders = [new() { collider = World.Assets.Find<SceneObject>("Body") }];
        // Gives the character a body of its own first, with the default radius 0.5, so that the
        // state has something to replace.
        fighter.CreateCharacterCollider();
        for (int round = 0; round < 2; round++)
        {
            fighter.fsm!.ChangeActiveStateByName("Idle", null);
            // The two numbers are the character's body and the state's, with 0 for one that is
            // switched off. The state's body appears with radius 3 and hides the other; the exit
            // swaps them back. A second round with still two numbers shows that the body is used
            // again, and the empty entry in the list makes none.
            Assert.Equal("0 3", Radii());
            fighter.fsm.ChangeActiveStateByName("Run", null);
            Assert.Equal("0.5 0", Radii());
        }

        string Radii() =>
            string.Join(
                ' ',
                fighter
                    .SceneObject.GetComponentsInChildren<CapsuleCollider>(includeInactive: true)
                    .Select(part => part.SceneObject.ActiveSelf ? part.Radius : 0f)
            );
    }

    [Fact]
    public void The_way_of_a_curve_is_gone_as_the_character_faces()
    {
        // Curve points are whole numbers with 10000 to a unit. The curve rests for a frame, goes 1
        // forward at frame 2 and 0.5 sideways at frame 3.
        World.Assets.AddText(
            "curves",
            """{"curveItems":[{"id":"dash","points":[{"x":0,"y":0,"z":0},{"x":0,"y":0,"z":0},{"x":0,"y":0,"z":10000},{"x":5000,"y":0,"z":10000}]}]}"""
        );
        FightableCharacter fighter = MakeFighter(
            """ "curveID": "dash", "lookToCurveDirOnEnd": true """,
            components: """ "AnimCurveManager": { "curveItemsJsonData": "curves" }, """
        );
        // Turned by 90 degrees, the figure's forward is the world's x and its right is the world's
        // negative z. So the curve's 1 forward shows up in x, and its 0.5 sideways as -0.5 in z.
        fighter.transform3D.rotation = LQuaternion.AngleAxis(90, LVector3.up);
        Assert.Equal("0 0 1 1 1", Follow(fighter, 4, () => Round(fighter.transform3D.position.x)));
        Assert.Equal(-0.5f, Round(fighter.transform3D.position.z));
        // The last piece of the curve went along negative z, and at the exit the character turns
        // that way.
        fighter.fsm!.ChangeActiveStateByName("Run", null);
        Assert.Equal(-1f, Round(fighter.transform3D.forward.z));

        static float Round(LFloat value) => MathF.Round(value.ToFloat(), 1);
    }

    [Fact]
    public void After_its_use_a_state_rests()
    {
        FightableCharacter fighter = MakeFighter(
            """ "cooldownable": true, "cooldownTime": 3, "resetBeforeFirstTimeUse": false """
        );
        Vantrels machine = fighter.fsm!;
        Tick(machine);
        machine.ChangeActiveStateByName("Run", null);
        TakeCalls();
        // Twenty ticks make a second, so a rest of 3 lasts 60 ticks. Until then the trigger isn't
        // even asked, although it would hold, because the state it leads to isn't available.
        Tick(machine, times: 59);
        Assert.Equal("Run", machine.currentState!.name);
        Assert.DoesNotContain("ask", TakeCalls());
        Tick(machine);
        Assert.Equal("Idle", machine.currentState.name);
    }

    [Theory]
    [InlineData("ResetOnStart", true, "1 1 0 0")]
    [InlineData("ResetOnEnd", true, "1 0 0 1")]
    [InlineData("ResetOnEnd", false, "0 0 0 1")]
    public void The_rest_begins_with_the_entry_or_the_exit_and_maybe_with_the_figure(
        string mode,
        bool first,
        string tired
    )
    {
        FightableCharacter fighter = MakeFighter(
            $$""" "cooldownable": true, "cooldownTime": 1, "cooldownMode": "{{mode}}", "resetBeforeFirstTimeUse": {{(first ? "true" : "false")}} """
        );
        Vantrels machine = fighter.fsm!;
        var seen = new List<int>();
        // Notes 1 while Idle rests and 0 when it may be entered.
        void See() => seen.Add(machine.states[0].Available() ? 0 : 1);
        // Before any use, resetBeforeFirstTimeUse alone decides whether the state rests.
        See();
        // Moves the clock by one second, the whole cooldown, without ticking the machine, so that
        // the first rest is over before the entry.
        for (int i = 0; i < 20; i++)
            RoomClock.Advance();
        machine.ChangeInitState();
        See();
        // Another second passes inside the state: a rest begun at the entry is over by now, while
        // one bound to the exit hasn't begun.
        Tick(machine, times: 20);
        See();
        machine.ChangeActiveStateByName("Run", null);
        See();
        Assert.Equal(tired, string.Join(' ', seen));
    }

    [Fact]
    public void Actions_outlast_their_state_if_they_are_made_so()
    {
        FightableCharacter fighter = MakeFighter(
            """
            "enableGlobalAction": true,
            "startGlobalAction": { "actionName": "aura", "startFrame": 2, "baseFXs": [{ "stateFXName": "Aura" }] }
            """
        );
        Vantrels machine = fighter.fsm!;
        Assert.Equal("0 0 1 1", Follow(fighter, 3, Auras));
        // Entering the same state again neither ends the running action nor starts a second one,
        // even after its start frame has passed once more.
        machine.ChangeActiveState(machine.currentState, null);
        Tick(machine, times: 3);
        Assert.Equal(1, Auras()); // It goes on when the state is entered again.
        machine.ChangeActiveStateByName("Run", null);
        Assert.Equal(0, Auras());

        ((CharacterBaseState)machine.states[0]).startGlobalAction.lifecycle = StartGlobalAction.Lifecycle.Always;
        // With the lifecycle Always the action starts at frame 2 as before, but the change to Run
        // no longer ends it.
        machine.ChangeActiveStateByName("Idle", null);
        Tick(machine, times: 2);
        machine.ChangeActiveStateByName("Run", null);
        Assert.Equal(1, Auras());
        // It now takes a stop by name. A name that isn't running is passed over, and the effect is
        // gone at once, without a step of the world.
        new StopGlobalAction { actionNames = ["unknown", "aura"] }.ExecuteImpl(fighter);
        Assert.Equal(0, Auras());

        int Auras() => World.ActiveScene.Roots.Count(item => item.Name == "Aura(Clone)");
    }

    [Fact]
    public void Each_life_of_a_pooled_character_begins_like_the_first()
    {
        SceneObject template = AddTemplate(
            "Fighter",
            FigureText(
                """
                "NotedState Idle": { "name": "Idle" },
                "CharacterBaseState Cast": {
                  "name": "Cast", "animationStates": ["/Animations"], "cooldownable": true, "cooldownTime": 1,
                  "stateFXs": [{ "stateFXName": "Aura", "keepOnEnd": true }],
                  "enableGlobalAction": true, "startGlobalAction": { "actionName": "aura", "baseFXs": [{ "stateFXName": "Aura" }] }
                }
                """,
                components: """ "FightableCharacter": {}, "ClipPlayer": { "states": [{ "name": "Stand", "clip": "clip" }] }, """,
                children: """
                { "name": "Animations", "components": { "AIAnimationState": { "name": "Stand", "length": 2 } } }
                """
            )
        );
        var pool = new SceneObject("MonsterPool").AddComponent<SpawnPool>();
        for (int life = 0; life < 3; life++)
        {
            SceneObject item = pool.Spawn(template, default, Quaternion.Identity)!;
            FightableCharacter fighter = item.GetComponent<FightableCharacter>()!;
            Vantrels machine = fighter.fsm!;
            // The pool has already put the machine into its first state; no tick was needed.
            Assert.Equal("Idle", fighter.GetCurrentStateName());
            // Cast has a cooldown of 20 ticks that begins anew with each life, so it is still
            // closed after 19.
            Tick(machine, times: 19);
            Assert.False(machine.states[1].Available());
            Tick(machine);
            Assert.True(machine.states[1].Available());

            Assert.True(fighter.ChangeStateByName("Cast"));
            Tick(machine);
            // One aura comes from the state's own effect and one from its global action.
            Assert.Equal(2, CountAuras());
            pool.Despawn(item);
            World.Step();
            // Despawning removes both, even the one with keepOnEnd, which would outlast a normal
            // change of state.
            Assert.Equal(0, CountAuras());
            Assert.False(machine.isActive);
        }

        int CountAuras() => World.ActiveScene.Roots.Count(root => root.Name == "Aura(Clone)");
    }

    [Fact]
    public void A_mark_stays_until_it_was_taken_off_as_often_as_it_was_added()
    {
        FightableCharacter fighter = MakeFighter(
            """
            "globalMarkActions": [
              { "mark": "hot", "startFrame": 1 }, { "mark": "hot", "startFrame": 2 },
              { "mark": "hot", "startFrame": 3, "action": "Remove" }, { "mark": "hot", "startFrame": 4, "action": "Remove" }
            ]
            """
        );
        const GameplayObject.MarkScope own = GameplayObject.MarkScope.Character;
        // Marks are counted. The two entries bring "hot" to 2 at frame 2, the first removal leaves
        // 1 at frame 3, and the mark is gone when the count reaches 0 at frame 4.
        Assert.Equal("0 1 1 1 0", Follow(fighter, 4, () => fighter.ContainsStateGlobalMark("hot", own) ? 1 : 0));

        const GameplayObject.MarkScope world = GameplayObject.MarkScope.World;
        new GlobalMarkActionEx { mark = "night", markScope = world }.Execute(fighter);
        // A mark for the world is seen by a fighter made afterwards, and it stays apart from the
        // marks of the character that set it.
        Assert.True(MakeFighter("").ContainsStateGlobalMark("night", world));
        Assert.False(fighter.ContainsStateGlobalMark("night", own));
    }

    [Fact]
    public void A_state_for_characters_is_through_at_once_on_an_object_that_is_none()
    {
        // This figure has no character component, so the state logs its complaint and finishes
        // instead of throwing.
        Vantrels machine = MakeFigure(""" "CharacterBaseState Idle": { "name": "Idle" } """);
        Tick(machine);
        Assert.True(((GameObjectBaseState)machine.currentState!).isFinished);
        Assert.Contains(
            Logged,
            entry => entry.Text == "Character is needed for CharacterBaseState of game object [Figure(Clone)]"
        );
    }
}

/// <summary>Says the name of each state.</summary>
public class Talker : FightableCharacter
{
    /// <summary>
    /// The added sign tells this text apart from a plain state name in the recorded calls.
    /// </summary>
    public override string GetStateDialogueText(string stateName) => stateName + "!";
}
