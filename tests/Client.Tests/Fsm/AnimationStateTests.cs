/*
 * Checks states that play a clip: their clock, effects, sounds, loops, pauses, missing clips and
 * cameras of their own. MakeFigure builds a state machine from JSON with "Idle" as the state under
 * test and "Run" as the one to leave it for. Tick then moves the simulation on by 0.05 s, which is
 * 1.5 frames of the clips, so the expected numbers follow from counting ticks. The simulation's
 * ticks and the world's steps are separate clocks, and several tests advance only one of them.
 */
using Engine;
using Lockstep;

public class AnimationStateTests : FsmTest
{
    public AnimationStateTests()
    {
        // One second at 30 frames; "round" differs from "clip" only in that it loops.
        World.Assets.Add("clip", new AnimationClip("clip", 1f) { FrameRate = 30f });
        World.Assets.Add("round", new AnimationClip("round", 1f) { FrameRate = 30f, WrapMode = WrapMode.Loop });
        AddTemplate("Spark", "{}");
        // Without master banks nothing is loaded from disk, and a test adds the bank it needs
        // itself.
        World.Audio.Settings = new() { MasterBanks = [] };
        SonantBankLoader.LoadBanks();
    }

    /// <summary>
    /// Makes a figure whose state "Idle" has more data. The clip lasts 1 s, of which the transition takes 0.2 s.
    /// </summary>
    private Vantrels MakeFigure(string state, string clip = "clip", string type = "AnimationBasedState") =>
        MakeFigure(
            $$"""
            "{{type}} Idle": { "name": "Idle", "animationStates": ["/Animations"], {{state}} },
            "NotedState Run": { "name": "Run" }
            """,
            machine: """ "animationCallbackComponent": "/:LegacyAnimationCallback", "animationCallbackMethodName": "OnAnimationState" """,
            components: $$"""
            "ClipPlayer": { "states": [{ "name": "Stand", "clip": "{{clip}}" }] },
            "LegacyAnimationCallback": {}, "SoundManager": {},
            """,
            children: """
            { "name": "Animations", "components": { "AIAnimationState": { "name": "Stand", "length": 1 } } }
            """
        );

    /// <summary>Steps first, since sounds start at the end of a frame.</summary>
    private int CountSounds()
    {
        // A step of no length ends the frame without letting the sounds grow older.
        World.Step(0f);
        return ((SilentSoundOutput)World.Audio.Output).Playing.Count();
    }

    /// <summary>
    /// "Idle" is the first state that MakeFigure declares, so it has index 0.
    /// </summary>
    private static AnimationBasedState StateOf(Vantrels machine) => (AnimationBasedState)machine.states[0];

    [Fact]
    public void The_clock_counts_frames_and_ends_the_state_a_transition_early()
    {
        Vantrels machine = MakeFigure("");
        var frames = new List<int>();
        int finished = 0;
        StateOf(machine).animationStates[0]!.animationWrapMode = WrapMode.Loop; // Affects the display only.
        StateOf(machine).onStateFinished = () => finished++;
        for (int tick = 1; tick <= 16; tick++)
        {
            Tick(machine);
            frames.Add(StateOf(machine).curAnimFrame);
        }
        // 1.5 frames a tick, rounded down: 1.5, 3, 4.5, 6, 7.5 and 9.
        Assert.Equal([1, 3, 4, 6, 7, 9], frames.Take(6));
        // 16 ticks are 0.8 s, the length of the clip less the transition of 0.2 s. The clip is
        // through by then, but the state reports its end only in one of the next ticks.
        Assert.False(StateOf(machine).isAnimPlaying);
        Assert.Equal(0, finished);
        Tick(machine, times: 3);
        Assert.Equal(1, finished);
        Assert.True(StateOf(machine).isFinished);
    }

    [Fact]
    public void Effects_and_sounds_start_once_in_the_tick_that_reaches_their_frame()
    {
        World.Audio.LoadBank("Test", """{ "events": [{ "path": "event:/Hit", "samples": ["hit"] }] }"""u8.ToArray());
        // Lasts far longer than the test, so a sound that is no longer counted was stopped and did
        // not run out.
        World.Assets.Add("hit", new SoundSample("hit", SilentWav.Make(seconds: 9f)));
        Vantrels machine = MakeFigure(
            """
            "stateFXs": [{ "stateFXName": "Spark", "startFrame": 5 }],
            "audioInfos": [
              { "audioClip": { "eventName": "Hit" }, "startFrame": 5 },
              { "audioClip": { "eventName": "Hit" }, "startFrame": 99, "startTime": 0.3 }
            ]
            """
        );
        Tick(machine, times: 3);
        Assert.Null(FindSpark());
        // The third tick was at frame 4 and this one is at frame 6, so frame 5 is passed without
        // being hit exactly.
        Tick(machine);
        SceneObject spark = FindSpark()!;
        Assert.Equal(1, CountSounds());
        // The second sound goes by its start time: six ticks are 0.3 s. Its start frame of 99 lies
        // beyond the 30 frames of the clip.
        Tick(machine, times: 2);
        Assert.Equal(2, CountSounds());
        // More ticks past the start neither replace the effect nor play the sounds again.
        Tick(machine, times: 2);
        Assert.Same(spark, FindSpark());
        Assert.Equal(2, CountSounds());

        machine.ChangeActiveStateByName("Run", null);
        Assert.False(spark.IsAlive());
        Assert.Equal(0, CountSounds());
    }

    /// <summary>
    /// Nine ticks reach frame 13 and ten reach frame 15, the first from which the effect is kept.
    /// </summary>
    [Theory]
    [InlineData(9, false)]
    [InlineData(10, true)]
    public void A_kept_effect_outlasts_a_state_that_ends_late_enough(int ticks, bool isKept)
    {
        Vantrels machine = MakeFigure(
            """ "stateFXs": [{ "stateFXName": "Spark", "keepOnEnd": true, "keepAfterFrame": 15 }] """
        );
        Tick(machine, ticks);
        machine.ChangeActiveStateByName("Run", null);
        Assert.Equal(isKept, FindSpark() != null);
    }

    [Fact]
    public void An_effect_that_arrives_too_late_ends_at_once()
    {
        var waiting = new Queue<Action>();
        SceneObject template = World.Assets.Find<SceneObject>("Spark")!;
        // Holds the loaded effects back, so that the test decides when each one arrives.
        FXManager.Instance.LoadEffect = (_, loaded) => waiting.Enqueue(() => loaded(template));
        Vantrels machine = MakeFigure(""" "stateFXs": [{ "stateFXName": "Spark" }] """);
        Tick(machine);
        // Entering the same state again ends its first run, while the effect of that run is still
        // being loaded.
        machine.ChangeActiveStateByName("Idle", null);
        Tick(machine);
        Assert.Equal(2, waiting.Count);

        waiting.Dequeue()(); // Requested by the first run of the state, which has ended.
        Assert.Null(FindSpark());
        waiting.Dequeue()();
        Assert.Same(FindSpark(), StateOf(machine).stateFXs[0].fxInstance);
    }

    /// <summary>
    /// The limit is a multiple of the length: 2 x 1 s are 40 ticks and 0.5 x 1 s are 10. The
    /// transition is not taken off here, unlike in a state without this setting.
    /// </summary>
    [Theory]
    [InlineData("round", 1, 2.0, 40)]
    [InlineData("round", 0, 2.0, 1)] // A state without a length ends at once.
    [InlineData("clip", 1, 0.5, 10)]
    public void A_state_may_last_a_number_of_lengths(string clip, int length, float times, int finishingTick)
    {
        Vantrels machine = MakeFigure($""" "maxAnimLoopTimes": {times} """, clip);
        // The length belongs to the component on the figure's child "Animations", which lies
        // beside the states and is reached through their parent.
        machine.statesObject!.Transform.Parent!.SceneObject.GetComponentInChildren<AIAnimationState>()!.length = length;
        Assert.Equal(finishingTick, Patience.Until(() => StateOf(machine).isFinished, () => Tick(machine)));
    }

    /// <summary>
    /// The first entry reports -1, and the four that follow from within the loop count 0, 1 and 2.
    /// At the maximum of 2, StayMax reports 2 again and Repeat goes back to 0.
    /// </summary>
    [Theory]
    [InlineData("StayMax", "-1 0 1 2 2")]
    [InlineData("Repeat", "-1 0 1 2 0")]
    public void Entering_a_state_again_within_its_loop_counts_rounds(string mode, string rounds)
    {
        Vantrels machine = MakeFigure(
            $""" "allowLoop": true, "loopBeginFrame": 10, "loopEndFrame": 20, "maxLoopTimes": 2, "modeOnReachMax": "{mode}" """,
            type: nameof(RoundState)
        );
        // Eight ticks are 12 frames, which lies within the loop from 10 to 20.
        Tick(machine, times: 8);
        for (int i = 0; i < 4; i++)
        {
            machine.ChangeActiveState(machine.currentState, null);
            // A new round begins at the loop's first frame, 10 of 30 a second, and not at the
            // start of the clip.
            Assert.Equal(10f / 30f, StateOf(machine).animState!.Time, 5);
            Tick(machine, times: 8);
            Assert.Equal(12, StateOf(machine).curAnimFrame); // The state's own frames begin at 0 again.
        }
        Assert.Equal(rounds, TakeCalls().Replace(",", ""));

        // The state is at frame 12, so this still counts as a round.
        machine.ChangeActiveState(machine.currentState, null);
        machine.ChangeActiveState(machine.currentState, null); // Outside the loop: the state has only just begun.
        machine.ChangeActiveStateByName("Run", null);
        machine.ChangeActiveStateByName("Idle", null);
        // Coming back from another state starts the count afresh.
        Assert.EndsWith("-1", TakeCalls());
    }

    [Fact]
    public void A_blow_freezes_the_clip_but_not_the_state()
    {
        Vantrels machine = MakeFigure("");
        Tick(machine, times: 4);
        AnimationBasedState state = StateOf(machine);
        state.PauseAnim(3);
        // Paused twice on purpose: a single ResumeAnim below has to undo both.
        state.PauseAnim(3);
        Assert.Equal(0f, state.animState!.Speed);
        Tick(machine);
        // Five ticks are 7.5 frames, so the state's clock went on while the clip stood still.
        Assert.Equal(7, state.curAnimFrame);
        state.ResumeAnim();
        Assert.Equal(1f, state.animState.Speed);
    }

    /// <summary>
    /// "Fly" is unknown to the clip player, whereas "Empty" is a state that it knows but that has
    /// no clip. The two give different warnings, and in both cases the state ends in the first tick
    /// instead of waiting for a clip that never plays.
    /// </summary>
    [Theory]
    [InlineData(
        "Fly",
        "Cannot find the state [Fly] when running in the state [Idle] of the game object [Figure(Clone)]"
    )]
    [InlineData(
        "Empty",
        "Cannot find the animation [Empty] when running in the state [Idle] of the game object [Figure(Clone)]"
    )]
    public void A_state_without_its_clip_is_through_at_once(string name, string message)
    {
        Vantrels machine = MakeFigure("");
        machine.GetComponent<ClipPlayer>()!.States =
        [
            .. machine.GetComponent<ClipPlayer>()!.States,
            new() { Name = "Empty" },
        ];
        StateOf(machine).animationStates[0]!.name = name;
        Tick(machine);
        Assert.True(StateOf(machine).isFinished);
        Assert.Contains(Logged, entry => entry.Level == LogLevel.Warning && entry.Text == message);
    }

    /// <summary>
    /// While the state's camera is in use, the battle camera and the panels are off and the fighter
    /// is locked. Destroying the state gives them back one by one: the picture by the next frame,
    /// the fighter after 16 ticks of the simulation, and the panels only as the world's frames go
    /// by.
    /// </summary>
    [Fact]
    public void A_camera_of_its_own_gives_back_picture_panels_and_ai_also_when_the_state_is_destroyed()
    {
        AddTemplate("Rig", """{ "components": { "Camera": {} } }""");
        var battle = new SceneObject("Camera").AddComponent<Camera>();
        var panels = new SceneObject("Panels").AddComponent<Camera>();
        panels.SceneObject.AddComponent<UiCamera>();
        var fighter = new SceneObject("Fighter").AddComponent<FightableCharacter>();
        // Puts the fighter into a room, where the state can find and lock it.
        QuietRoom.Make(fighter);
        new SceneObject("GameManager").AddComponent<Korvane.GameManager>();
        GameMainCamera.Instance.SetGameMainCamera(battle);
        Vantrels machine = MakeFigure(""" "customizedCamera": "Rig" """);

        Tick(machine);
        Assert.False(battle.Enabled || panels.SceneObject.ActiveSelf);
        Assert.True(fighter.locked);

        machine.currentState!.Destroy();
        World.Step();
        Assert.True(battle.Enabled);
        for (int step = 1; step <= 16; step++)
        {
            // Checked before the tick, so the lock must hold through 15 ticks and be gone after
            // the sixteenth.
            Assert.True(fighter.locked);
            Tick(machine);
            TimeInfoManager.DoUpdate();
        }
        Assert.False(fighter.locked); // After the duration of the camera's return, measured by the simulation's clock.
        // Only the simulation has moved on since the battle camera came back, so the panels are
        // still hidden.
        Assert.False(panels.SceneObject.ActiveSelf);
        for (int frame = 0; frame < 60; frame++)
            World.Step();
        Assert.True(panels.SceneObject.ActiveSelf);
    }

    /// <summary>
    /// Copies have "(Clone)" added to their name, so this finds a running effect and not the
    /// template.
    /// </summary>
    private SceneObject? FindSpark() => World.Find("Spark(Clone)");
}

/// <summary>Records the loop counts.</summary>
public class RoundState : AnimationBasedState
{
    /// <summary>
    /// The list is static, because the state is created from JSON and has no reference to the test
    /// that reads the counts.
    /// </summary>
    protected override void onNewStateLoop(int lastTimes) => FsmTest.Calls.Add($"{lastTimes}");
}
