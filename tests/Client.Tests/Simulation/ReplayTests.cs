/*
 * Records runs of the lockstep loop and checks that a replay repeats them exactly, or is refused
 * when the record is damaged or doesn't fit. A run goes from Loop.OnStageStart through its steps
 * to Loop.OnStageCompleted, and the recorded frames pass from one run to the next through
 * Loop.replayFile. The tests choose between recording, replay and dump with flags on Loop, which
 * they set before the stage starts. Play does a whole run of 600 steps and returns the text of its
 * dump, so that two runs can be compared as strings.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

public class ReplayTests : LoopTest
{
    private const int Frames = 600;

    private string DumpFile => Path.Combine(World.Paths.PersistentData, "lockstep_objs_1.txt");

    [Fact]
    public void A_replay_writes_the_same_dump_at_any_frame_rate()
    {
        Loop.SceneObject.AddComponent<LockstepHost>();
        Loop.dumpObjs = true;
        Loop.saveInputsToLog = true;
        AddWalkers();
        string played = Play(1f / 60f, PushButtons);

        Loop.isReplay = true;
        // The attack key pressed in every drawn frame and the rate of 23 frames per second instead
        // of 60 must leave no trace in the dump.
        string replayed = Play(1f / 23f, () => Press(BattleKeyType.Attack));
        Assert.Equal(played, replayed);
        // Two dumps that were equally cut short would pass the comparison above, so the lines are
        // counted as well: one that starts with rnd= for each of the 600 steps.
        Assert.Equal(Frames, played.Split('\n').Count(line => line.StartsWith("rnd=")));
        Assert.Contains("walker9", played);
    }

    [Theory]
    [InlineData("", null)]
    [InlineData("0\n1", null)]
    [InlineData("0\n1\ncut", "line 3")]
    [InlineData("0\n2", "line 2: frame 2 stands where frame 1 belongs")]
    [InlineData("5", "line 1")]
    [InlineData("0\n\n1", "line 2")]
    [InlineData("[]", "line 1: this is no frame")]
    [InlineData(null, "There is no replay")]
    public void A_replay_that_is_not_whole_is_refused_before_anything_runs(string? frames, string? complaint)
    {
        if (frames != null)
        {
            IEnumerable<string> lines = frames
                .Split('\n')
                .Select(line =>
                    int.TryParse(line, out int id) ? $"{new LockstepFrame { frameID = id }.ToJson()}" : line
                )
                .Select(line => line == "cut" ? """{"frameID":2,"playerInputs":[{"player""" : line);
            File.WriteAllText(Loop.replayFile, frames == "" ? "" : string.Join('\n', lines));
        }
        Loop.isReplay = true;
        if (complaint == null)
            Loop.OnStageStart();
        else
            Assert.Contains(complaint, Assert.Throws<InvalidDataException>(Loop.OnStageStart).Message);
        Assert.Equal(complaint == null, Loop.isStarted);
    }

    [Fact]
    public void A_scene_cannot_choose_the_file_that_a_recording_overwrites()
    {
        ClientStart.Prepare(World);
        const string Data =
            """{ "components": { "LockstepManager": { "saveInputsToLog": true, "replayFile": "x" } } }""";
        Assert.Contains("replayFile", Assert.Throws<DataException>(() => Template.Read(World, Data, "Loop")).Message);
    }

    /// <summary>
    /// The second start drops the three steps recorded before it, so the file holds just frames 0
    /// and 1.
    /// </summary>
    [Fact]
    public void A_stage_that_begins_anew_is_recorded_and_played_from_its_own_first_frame()
    {
        Loop.saveInputsToLog = true;
        Loop.OnStageStart();
        Tick(3);
        Loop.OnStageStart();
        Tick(2);
        Loop.OnStageCompleted();

        // A frame left in the queue from before must not get into the replay.
        Loop.frames.Enqueue(new() { frameID = 9 });
        Loop.isReplay = true;
        Loop.OnStageStart();
        Assert.Equal([0, 1], Loop.frames.Select(frame => frame.frameID));
    }

    [Fact]
    public void A_dump_shows_the_next_random_number_but_leaves_it()
    {
        Loop.dumpObjs = true;
        Loop.OnStageStart();
        Loop.DoUpdate();
        ulong seed = SimulationRandom.Seed;
        // Drawn after the step was dumped. It equals the number in the dump only if writing the
        // dump took none from the sequence.
        LFloat next = SimulationRandom.Value();
        Loop.OnStageCompleted();
        Assert.Equal(1UL, seed);
        Assert.Contains($"rnd={next},cnt=0\n", File.ReadAllText(DumpFile));
    }

    [Fact]
    public void A_replay_has_the_chance_of_its_battle_or_is_refused()
    {
        // Returns the first random number after one step. A draw made by "before" comes ahead of
        // the stage start and so shifts the sequence on which the stage begins.
        LFloat Draw(Action? before = null)
        {
            SimulationRandom.BeginRoom();
            before?.Invoke();
            Loop.OnStageStart();
            Tick(1);
            LFloat drawn = SimulationRandom.Value();
            Loop.OnStageCompleted();
            return drawn;
        }
        UtilEx.intSeed = 77;
        Loop.saveInputsToLog = true;
        LFloat played = Draw();
        Loop.saveInputsToLog = false;
        // Nothing is recorded here, so the file still holds the first run, whose number the replay
        // below has to give again.
        Assert.NotEqual(played, Draw());
        Loop.isReplay = true;
        Assert.Equal(played, Draw());
        Assert.Throws<InvalidDataException>(() => Draw(before: static () => SimulationRandom.Value()));
        Assert.False(Loop.isStarted);
    }

    /// <summary>
    /// The step with frameID 599 is the last: 599 + 1 is no longer below 600, and the loop in Play
    /// ends.
    /// </summary>
    protected override void OnRoomStep() => Loop.running = Loop.frameID + 1 < Frames;

    private void AddWalkers()
    {
        for (int i = 0; i < 10; i++)
        {
            var item = new SceneObject($"walker{i}");
            item.Transform.Position = new(i, 0f, 0f);
            KvColliderProxy body = item.AddComponent<KvColliderProxy>();
            body.allColliderInfos.Add(new() { colType = EColType.Sphere, radius = 1 });
            Actor walker = item.AddComponent<Actor>();
            // The first walker follows the player's input, the others move at random.
            LVector3 Choose() => i == 0 ? Inputs.MoveDir : MathHelper.LRandomForward();
            walker.Act = () => walker.transform3D.position += Choose() * LockstepManager.DeltaTime;
            Fighters.Add(walker);
        }
    }

    /// <summary>
    /// Both runs must begin in the same state, or their dumps differ for reasons that have nothing
    /// to do with the replay. That is why positions, physics and the move direction are reset
    /// before the stage starts.
    /// </summary>
    private string Play(float frame, Action everyFrame)
    {
        foreach (GameplayObject walker in Fighters)
            walker.transform3D.position = LVector3.zero;
        KvPhysicsManager.instance.Init();
        KvPhysicsManager.instance.SortColliders();
        Inputs.SetRawMoveDir(LVector3.zero);
        Loop.OnStageStart();
        Loop.ExecuteOneDefaultFrame();
        for (int i = 0; Loop.running; i++)
        {
            // Stops a run that would never end. At 60 frames per second and three frames per step,
            // 600 steps need about 1800 frames, well below the limit of 2400.
            Assert.True(i < Frames * 4);
            everyFrame();
            World.Step(frame);
        }
        Loop.OnStageCompleted();
        return File.ReadAllText(DumpFile);
    }

    private void PushButtons()
    {
        // One step outside the rhythm of the clock. The replay doesn't repeat this call and must
        // still agree.
        if (World.Clock.FrameCount == 100)
            Loop.ExecuteOneDefaultFrame();
        // The direction changes every seventh frame, with x from -2 to 2 and z from -1 to 1. Frame
        // 14 gives 14 % 5 - 2 = 2 and 14 % 3 - 1 = 1.
        if (World.Clock.FrameCount % 7 == 0)
            Inputs.MoveDir = new(World.Clock.FrameCount % 5 - 2, 0, World.Clock.FrameCount % 3 - 1);
    }
}
