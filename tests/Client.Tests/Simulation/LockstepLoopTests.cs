/*
 * Checks the loop that advances the simulation in fixed steps of 0.05 seconds, from the start of a
 * stage to its end. Alone, steps follow the scaled game time; with a second player they follow the
 * frames waiting in Loop.frames. Tests either call DoUpdate themselves or add a LockstepHost,
 * which lets World.Step drive the loop. Actors in Fighters and Foods run code within a step, and
 * Trace records the order. Players and buffer size must be set before OnStageStart.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

public class LockstepLoopTests : LoopTest
{
    [Fact]
    public void A_step_goes_through_its_parts_in_their_order()
    {
        Loop.OnStageStart();
        TimeInfoManager.StartLTimer(1, 0, () => Trace.Add("timer"));
        KvColliderProxy[] touching = [AddBall("a"), AddBall("b")];
        // Only the first ball has a listener, and it hears Enter twice in the step where the two
        // meet.
        touching[0].OnTriggerEvent += (_, type) => Trace.Add($"{type}");
        Fighters.Add(
            Actor.Make(
                "fighter",
                () => Trace.Add(Inputs.IsBattleKeyDown(BattleKeyType.Attack) ? "attacking fighter" : "idle fighter")
            )
        );
        // The food still sees frame 0: the frame ID rises only after all parts of the step have
        // run.
        Foods.Add(Actor.Make("food", () => Trace.Add($"food in frame {Loop.frameID}")));

        Press(BattleKeyType.Attack);
        Loop.DoUpdate();

        Assert.Equal(["timer", "room", "attacking fighter", "Enter", "Enter", "food in frame 0"], Trace);
        Assert.Equal(1, Loop.frameID);
        Assert.Equal(1, RoomStatic.frameID);
    }

    [Fact]
    public void Inputs_come_true_in_the_next_frame_and_a_repeated_one_only_once()
    {
        // One action is taken in each step, and its effect is seen in the following one. The
        // second press repeats the input sent before, so the third step sees none; after the
        // release, a press counts as new again.
        var asked = new Queue<Action>([
            () => Press(BattleKeyType.Attack),
            () => Press(BattleKeyType.Attack),
            () => Release(BattleKeyType.Attack),
            () => { },
            () => Press(BattleKeyType.Attack),
        ]);
        var seen = new List<BattleKeyState>();
        Fighters.Add(
            Actor.Make(
                "fighter",
                () =>
                {
                    seen.Add(Inputs.GetBattleKeyStates()[(int)BattleKeyType.Attack]);
                    // Resets the key for this client alone, so that the next step shows only what
                    // a newly arrived input sets.
                    Inputs.OnBattleKeyLocal(BattleKeyType.Attack, BattleKeyState.KeyNone);
                    if (asked.TryDequeue(out Action? ask))
                        ask();
                }
            )
        );
        Loop.OnStageStart();
        Tick(7);

        const BattleKeyState none = BattleKeyState.KeyNone;
        Assert.Equal(
            [none, BattleKeyState.KeyDown, none, BattleKeyState.KeyUp, none, BattleKeyState.KeyDown, none],
            seen
        );
    }

    [Fact]
    public void A_later_input_takes_along_what_has_not_left_yet()
    {
        Loop.OnStageStart();
        Press(BattleKeyType.Attack);
        Press(BattleKeyType.Skill);
        // A step passes between the presses, and the attack and the skill must still take effect
        // together with the later move.
        Loop.ExecuteOneDefaultFrame();
        Press(BattleKeyType.Move);
        Loop.DoUpdate();
        Assert.All(
            [BattleKeyType.Attack, BattleKeyType.Skill, BattleKeyType.Move],
            key => Assert.True(Inputs.IsBattleKeyDown(key))
        );
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 1, 0)]
    [InlineData(2, 1, 1)]
    [InlineData(3, 1, 2)]
    [InlineData(25, 20, 5)]
    public void With_others_only_an_excess_of_frames_runs_at_once(int queued, int run, int left)
    {
        // With a buffer of 2, a waiting frame runs in any case and more run only while over two
        // are left. Of 25 frames, 23 would have to run to get there, but an update ends after 20,
        // so 5 stay and the loop counts as catching up.
        StartShared(bufferSize: 2);
        Queue(queued);
        Loop.DoUpdate();
        Assert.Equal(run, Loop.frameID);
        Assert.Equal(left, Loop.frames.Count);
        Assert.Equal(left > 2, LockstepManager.IsCatchingUp);
    }

    [Fact]
    public void A_pause_begins_after_the_step_that_asks_for_it()
    {
        Loop.SceneObject.AddComponent<LockstepHost>();
        StartShared(bufferSize: 0);
        Queue(10);
        // Pauses during the fourth step, whose frame ID is 3. That step is completed, so the ID
        // ends at 4 although ten frames were ready to run at once.
        Fighters.Add(Actor.Make("loading", () => Loop.IsPaused = Loop.frameID == 3));
        World.Step(0.05f);
        Assert.Equal(4, Loop.frameID);
        World.Step(1f);
        Assert.Equal(4, Loop.frameID);

        Loop.IsPaused = false;
        // The six frames that waited through the pause now run in a single update.
        World.Step(0.05f);
        Assert.Equal(10, Loop.frameID);
    }

    /// <summary>
    /// Steps are the scaled time divided by 0.05: thirty frames of 1/60 second make 0.5 seconds and
    /// so 10 steps, while ten frames of 0.05 at half speed make 0.25 seconds and 5 steps.
    /// </summary>
    [Theory]
    [InlineData(1f / 60f, 30, 1f, 10)]
    [InlineData(0.25f, 2, 1f, 10)]
    [InlineData(0.05f, 10, 0.5f, 5)]
    [InlineData(0.05f, 10, 0f, 0)]
    public void Alone_steps_follow_the_scaled_time_at_any_frame_rate(float frame, int count, float scale, int steps)
    {
        Loop.SceneObject.AddComponent<LockstepHost>();
        World.Clock.TimeScale = scale;
        Loop.OnStageStart();
        LFloat start = LockstepManager.Time;
        for (int i = 0; i < count; i++)
            World.Step(frame);
        Assert.Equal(steps, Loop.frameID);
        // Simulation time grows by exactly 0.05 a step, whatever the length of the drawn frames.
        Assert.Equal(start + LFloat.half / 10 * steps, LockstepManager.Time);
    }

    [Fact]
    public void Alone_no_step_follows_the_one_in_which_a_menu_stops_time()
    {
        Loop.SceneObject.AddComponent<LockstepHost>();
        // Time is held during the second step. The 0.4 seconds would be enough for eight, but no
        // third may follow.
        Fighters.Add(Actor.Make("menu", () => World.Clock.Hold(Loop, Loop.frameID == 1)));
        Loop.OnStageStart();
        World.Step(0.4f);
        World.Step(0.4f);
        Assert.Equal(2, Loop.frameID);

        World.Clock.Hold(Loop, false);
        World.Step(0.01f);
        // After the release 0.07 seconds pass, enough for one step. The time left over from before
        // the hold must not be made up.
        World.Step(0.06f);
        Assert.Equal(3, Loop.frameID);
    }

    /// <summary>A minute of frames that are drawn up to half a millisecond too early or too late.</summary>
    /// <param name="rate">Frames a second.</param>
    /// <param name="usual">Frames for most of the steps; 0 for two steps in a frame.</param>
    /// <param name="others">How many steps may take more or fewer.</param>
    [Theory]
    [InlineData(10f, 0, 600)]
    [InlineData(20f, 1, 0)]
    [InlineData(59.94f, 3, 8)]
    [InlineData(60f, 3, 0)]
    [InlineData(75f, 4, 300)]
    [InlineData(144f, 7, 240)]
    public void Steps_come_evenly_though_frames_do_not(float rate, int usual, int others)
    {
        Loop.SceneObject.AddComponent<LockstepHost>();
        Loop.OnStageStart();
        // The fixed seed gives the same jitter in each run.
        var chance = new System.Random(1);
        var counts = new List<int>();
        double drawn = 0;
        int frames = 0;
        for (int i = 1; i <= 60 * rate; i++)
        {
            // The jitter is added to the ideal moment and not to the last one drawn, so it doesn't
            // add up over the minute.
            double next = i / rate + (chance.NextDouble() - 0.5) * 1e-3;
            World.Step((float)(next - drawn));
            drawn = next;
            frames++;
            // Notes for each new step how many drawn frames it took. If one frame brings two
            // steps, the second gets 0, which is why 0 is the usual count at 10 frames a second.
            for (; counts.Count < Loop.frameID; frames = 0)
                counts.Add(frames);
        }
        // A minute has 60 / 0.05 = 1200 steps; the last may be missing if the final frame is drawn
        // early.
        Assert.InRange(Loop.frameID, 1199, 1200);
        // At 75 frames a second a step lasts 3.75 frames, so one in four takes 3 instead of 4: 300
        // of 1200. At 144 it lasts 7.2, so one in five takes 8: 240.
        Assert.InRange(counts.Count(count => count != usual), 0, others);
        Assert.InRange(counts.Max() - counts.Min(), 0, 2);
    }

    [Fact]
    public void A_fault_costs_nobody_else_the_turn()
    {
        Fighters.Add(Actor.Make("broken", () => throw new InvalidOperationException("broken")));
        Foods.Add(Actor.Make("food", () => Trace.Add("food")));
        Actor gone = Actor.Make("gone", () => Trace.Add("gone"));
        Foods.Add(gone);
        // The destroyed food stays in the list, and the step must pass over it without a call or
        // an error.
        gone.SceneObject.Destroy();
        Loop.OnStageStart();
        Loop.DoUpdate();
        Assert.Equal(["room", "food"], Trace);
        Assert.Equal("broken", Assert.Single(Logged).Exception!.Message);
    }

    [Fact]
    public void Inputs_of_an_unknown_player_are_left_out_with_a_word()
    {
        StartShared(bufferSize: 0);
        // Both frames hold inputs of player 77, but a single message is expected, for the first
        // frame.
        for (int i = 0; i < 2; i++)
        {
            var frame = new LockstepFrame { frameID = i };
            frame.AddInput(77, new(BattleKeyType.Attack, BattleKeyState.KeyDown, default));
            frame.AddInput(Self, new(BattleKeyType.Skill, BattleKeyState.KeyDown, default));
            // A key number outside the known keys is dropped without a message and must not spoil
            // the skill before it.
            frame.AddInput(Self, new((BattleKeyType)99, BattleKeyState.KeyDown, default));
            Loop.frames.Enqueue(frame);
        }
        Loop.DoUpdate();
        Assert.True(Inputs.IsBattleKeyDown(BattleKeyType.Skill));
        Assert.Equal("Frame 0 has inputs of player 77, who isn't here", Assert.Single(Logged).Text);
    }

    [Fact]
    public void A_new_stage_knows_nothing_of_the_one_before()
    {
        AddBall("a");
        AddBall("b");
        Loop.OnStageStart();
        Press(BattleKeyType.Attack);
        Loop.DoUpdate();
        // Leaves as much behind as possible: a pause set twice, a press that hasn't been sent and
        // a random generator that has moved on.
        Loop.IsPaused = true;
        Loop.IsPaused = true;
        Press(BattleKeyType.Skill);
        SimulationRandom.Value();
        Loop.OnStageCompleted();

        // Lies where the balls of the first stage were. If they were still in the physics, it
        // would hear Enter. The other new ball is 5 away, too far for two radii of 1.
        AddBall("c").OnTriggerEvent += (_, type) => Trace.Add($"{type}");
        AddBall("d", distance: 5).OnTriggerEvent += (_, type) => Trace.Add($"{type}");
        Inputs.ClearBattleKeys();
        Loop.OnStageStart();
        Assert.Equal((0, false, 1UL), (Loop.frameID, Loop.IsPaused, SimulationRandom.Seed));
        // The same key as in the first stage; it must not be taken for a repetition of that press.
        Press(BattleKeyType.Attack);
        Loop.DoUpdate();
        Assert.True(Inputs.IsBattleKeyDown(BattleKeyType.Attack));
        Assert.False(Inputs.IsBattleKeyDown(BattleKeyType.Skill));
        // One room step for each stage, and no trigger events.
        Assert.Equal(["room", "room"], Trace);
    }

    [Fact]
    public void Steps_before_a_stage_are_none_of_its_own_for_who_joins_it()
    {
        Players[2] = new();
        // This step runs before the stage, so its count must be gone when the rejoining player
        // starts at frame 0.
        Loop.ExecuteOneDefaultFrame();
        RoomStatic.reConnectRoom = true;
        Loop.OnStageStart();
        Assert.Equal(0, Loop.frameID);
    }

    /// <summary>
    /// Starts a stage with a second player, so that steps come from Loop.frames; bufferSize is the
    /// number of frames that may wait there.
    /// </summary>
    private void StartShared(int bufferSize)
    {
        Players[2] = new();
        RoomStatic.mframeCount = bufferSize;
        Loop.OnStageStart();
    }

    private void Queue(int count)
    {
        // IDs start at 0, which suits a stage that hasn't run a step yet.
        for (int i = 0; i < count; i++)
            Loop.frames.Enqueue(new() { frameID = i });
    }

    private static KvColliderProxy AddBall(string name, int distance = 0)
    {
        // Makes a ball of radius 1 and registers it with the physics after its place and shape are
        // set. At the default distance all balls lie on one another and so touch.
        var item = new SceneObject(name);
        item.Transform.Position = new(distance, 0f, 0f);
        KvColliderProxy body = item.AddComponent<KvColliderProxy>();
        body.allColliderInfos.Add(new() { colType = EColType.Sphere, radius = 1 });
        KvPhysicsManager.instance.AddCollider(body);
        return body;
    }
}
