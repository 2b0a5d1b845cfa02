/*
 * Checks that something seen on the display, such as a closed panel, changes the fight only within
 * a simulation step, and in the same step when a record is replayed. A test calls Happen or
 * KeepHappening on a SharedCause, which merely leaves a signal waiting; the signal becomes part of
 * a step's input, and that step runs the action. The actions write to Trace, mostly with the
 * number of their step, and the tests compare that list. Record makes the standard recording that
 * several tests replay or take signals from.
 */
using Engine;
using EventHandler;
using Lockstep;
using Lockstep.Math;

/// <summary>Changes of a fight that are caused by panels or drawn frames.</summary>
public class SharedCauseTests : LoopTest
{
    private readonly Component part;
    private readonly SharedCause lever;
    private readonly SharedCause dialogue;
    /// <summary>
    /// Number of times that the dialogue has ended. Its action raises it, so a signal given for an
    /// earlier run can be told from one for the present run.
    /// </summary>
    private int run;

    public SharedCauseTests()
    {
        // Causes are registered in static state that outlives a test, so it has to be emptied
        // before new ones are made.
        SharedCause.ForgetAll();
        part = new SceneObject("Part").AddComponent<KickStand>();
        lever = new(part, () => Trace.Add($"lever in {Loop.frameID}"));
        dialogue = new(part, () => Trace.Add($"end of {run++} in {Loop.frameID}"), () => run);
    }

    private class KickStand : Component;

    /// <summary>
    /// True in each frame whose number is divisible by Frames: always for 1, every other frame for
    /// 2. Frames must be set before the first evaluation, since 0 would divide by zero.
    /// </summary>
    private class Blinking : BaseCondition
    {
        public int Frames { get; set; }

        public override void Init() { }

        public override bool Evaluate() => World.Clock.FrameCount % Frames == 0;
    }

    private class Bell : FightAction
    {
        public int Rings { get; private set; }

        protected override void Change() => Rings++;
    }

    protected override void OnRoomStep() { }

    [Fact]
    public void They_come_true_in_steps_and_in_the_same_ones_of_a_record()
    {
        Record();
        Assert.Equal(["lever in 2", "lever in 3", "end of 0 in 4"], Trace);
        Trace.Clear();
        // The recorded signal belongs to run 0, and the recording has already raised the counter
        // to 1.
        run = 0;
        Loop.isReplay = true;
        Loop.OnStageStart();
        lever.Happen(); // The replay's own display triggers it too, but only the record counts.
        Tick(9);
        Assert.Equal(["lever in 2", "lever in 3", "end of 0 in 4"], Trace);
    }

    /// <summary>
    /// Each waiting signal takes a step of its own, and equal choices aren't merged. The first 13
    /// choices therefore fit into the 20 steps, and the last one needs one more. Choices from 0 to
    /// 9,999,999 are valid; others throw at the call and never reach the record.
    /// </summary>
    [Fact]
    public void Each_carries_what_was_chosen()
    {
        var gift = new SharedCause(part, choice => Trace.Add($"{choice}"));
        Loop.saveInputsToLog = true;
        Loop.OnStageStart();
        int[] choices = [.. Enumerable.Repeat(7, 12), 0, 9_999_999];
        foreach (int choice in choices[..^1]) // All while the simulation stands still.
            gift.Happen(choice);
        Tick(20);
        gift.Happen(choices[^1]);
        Tick(1);
        Assert.Throws<ArgumentOutOfRangeException>(() => gift.Happen(-1));
        Assert.Throws<ArgumentOutOfRangeException>(() => gift.Happen(10_000_000));
        Loop.OnStageCompleted();
        Assert.Equal(choices.Select(static choice => $"{choice}"), Trace);
        Trace.Clear();
        Loop.isReplay = true;
        Loop.OnStageStart();
        Tick(30);
        Assert.Equal(choices.Select(static choice => $"{choice}"), Trace);
    }

    /// <summary>Ten seconds in which a condition holds again and again, at three frames per step.</summary>
    /// <param name="frames">It holds in one of so many frames.</param>
    /// <param name="repeatTimes">How often the handler runs its action; 0 for no limit.</param>
    [Theory]
    [InlineData(1, 0, 200, 202)]
    [InlineData(2, 0, 199, 202)]
    [InlineData(1, 1, 1, 1)]
    [InlineData(1, 5, 5, 5)]
    public void What_holds_all_the_time_keeps_nobody_waiting(int frames, int repeatTimes, int fewest, int most)
    {
        // A step follows every third of the 600 frames, which makes 200 steps and about one ring
        // in each. The upper bound of 202 leaves room for signals still waiting at the end, which
        // the five steps below carry out. With a limit, the number of rings is exactly that limit.
        EventHandlerHandlerEx handler = part.SceneObject.AddComponent<EventHandlerHandlerEx>();
        Bell bell = part.SceneObject.AddComponent<Bell>();
        handler.repeatTimes = repeatTimes;
        Blinking light = part.SceneObject.AddComponent<Blinking>();
        light.Frames = frames;
        handler.condtions = [light];
        handler.actions = [bell];
        Loop.OnStageStart();
        for (int frame = 0; frame < 600; frame++)
        {
            World.Step();
            handler.HandleUpdate(null!);
            if (frame % 3 == 0)
                Tick(1);
        }
        int asked = Loop.frameID;
        lever.Happen();
        Tick(5);
        // The lever comes at most two steps after it was asked for. If each of the 600 frames had
        // left a signal of its own, it would stand behind hundreds of them.
        Assert.InRange(int.Parse(Assert.Single(Trace)["lever in ".Length..]), asked, asked + 2);
        Assert.InRange(bell.Rings, fewest, most);
    }

    /// <summary>
    /// Seven changes come down to four, and the last one asked for is also the last one done. This
    /// is what a queue gives that holds at most two signals of a cause and moves the second to the
    /// end when the cause happens again: open shut open shut becomes open shut shut open with the
    /// next open.
    /// </summary>
    [Fact]
    public void The_latest_of_opposite_changes_wins()
    {
        var shut = new SharedCause(part, () => Trace.Add("shut"));
        var open = new SharedCause(part, () => Trace.Add("open"));
        Loop.OnStageStart();
        foreach (SharedCause change in (SharedCause[])[open, shut, open, shut, open, shut, open])
        {
            World.Step();
            change.KeepHappening();
        }
        Tick(9);
        Assert.Equal(["open", "shut", "shut", "open"], Trace);
    }

    /// <summary>
    /// Causes with GoesFirst overtake the five waiting pulls but keep their order among themselves,
    /// and the second stop isn't merged with the first. Only the fourth step gets to a pull.
    /// </summary>
    [Fact]
    public void A_pause_waits_for_nothing_else()
    {
        var stop = new SharedCause(part, () => Trace.Add("stop")) { GoesFirst = true };
        var goOn = new SharedCause(part, () => Trace.Add("go on")) { GoesFirst = true };
        Loop.OnStageStart();
        for (int i = 0; i < 5; i++)
            lever.Happen();
        stop.Happen();
        goOn.Happen();
        stop.Happen();
        Tick(4);
        Assert.Equal(["stop", "go on", "stop", "lever in 3"], Trace);
    }

    /// <summary>
    /// The restart must also forget that two signals were waiting, or the call after it might be
    /// taken for one too many.
    /// </summary>
    [Fact]
    public void A_stage_that_begins_anew_waits_for_no_signal_of_before()
    {
        Loop.OnStageStart();
        lever.KeepHappening();
        lever.KeepHappening();
        Loop.OnStageStart();
        Tick(3);
        Assert.Empty(Trace);
        lever.KeepHappening();
        Tick(1);
        Assert.Equal(["lever in 3"], Trace);
    }

    [Fact]
    public void With_others_the_first_who_sees_it_counts()
    {
        Record();
        Trace.Clear();
        // Read before the next start, because recording is still on and would replace the file.
        // Record pulls the lever after two steps, so the signal is in frame 2.
        LockstepInput pull = ReplayFile.Read(Loop.replayFile, out _)[2].playerInputs[0].inputs[0];
        Players[2] = new();
        Loop.OnStageStart();
        // The other player reports the same pull in three frames, and then this client sees it
        // too. It still runs once, in the first of these steps.
        for (int i = 0; i < 3; i++)
        {
            var frame = new LockstepFrame { frameID = i };
            frame.AddInput(2, pull);
            Loop.frames.Enqueue(frame);
        }
        Tick(3);
        lever.Happen();
        Tick(1);
        Assert.Equal(["lever in 0"], Trace);
    }

    /// <summary>
    /// A signal from before the start isn't lost. It comes true in step 1 and is recorded in that
    /// frame, so a replay has it as well.
    /// </summary>
    [Fact]
    public void What_was_seen_before_the_stage_comes_true_in_it_for_all()
    {
        lever.Happen();
        Loop.saveInputsToLog = true;
        Loop.OnStageStart();
        Tick(3);
        Loop.OnStageCompleted();
        Assert.Equal(["lever in 1"], Trace);
        Assert.Single(ReplayFile.Read(Loop.replayFile, out _)[1].playerInputs);
    }

    [Fact]
    public void What_serves_one_alone_no_peer_can_bring_about()
    {
        var page = new SharedCause(part, () => Trace.Add("page")) { IsForOne = true };
        Loop.saveInputsToLog = true;
        Loop.OnStageStart();
        page.Happen();
        Tick(2);
        Loop.OnStageCompleted();
        Assert.Equal(["page"], Trace);
        Players[2] = new();
        // Keeps the file of the first stage, from which the page's signal is read below.
        Loop.saveInputsToLog = false;
        Loop.OnStageStart();
        SharedCause.ComeTrue(ReplayFile.Read(Loop.replayFile, out _)[0].playerInputs[0].inputs[0].dir);
        Assert.Equal(["page"], Trace);
    }

    /// <summary>
    /// Signals that don't fit, whether by number or by cause, must neither run an action nor throw
    /// out of ComeTrue.
    /// </summary>
    [Fact]
    public void A_peers_made_up_signals_change_nothing()
    {
        Record();
        LVector3 pull = ReplayFile.Read(Loop.replayFile, out _)[2].playerInputs[0].inputs[0].dir;
        Trace.Clear();
        string[] gifts = ["sword"];
        // The third cause on this part after lever and dialogue, which owner 2 reaches below. Just
        // choice 0 is valid for its array, so a larger one makes the action throw; the exception
        // ends up in the log.
        _ = new SharedCause(part, choice => Trace.Add(gifts[choice]));
        Players[2] = new();
        Loop.OnStageStart();
        foreach (int signal in (int[])[-10, -1, 1, int.MinValue, int.MaxValue])
            Send(owner: 0, signal);
        Send(owner: 2, 99_999_990);
        Send(owner: 3, 0);
        Assert.Empty(Trace);
        Assert.Contains(nameof(IndexOutOfRangeException), Assert.Single(Logged).Text);
        part.SceneObject.DestroyNow();
        Send(owner: 0, 0);
        Assert.Empty(Trace);

        // Builds a signal from a recorded one. Adding to the lever's x selects the cause: 0 the
        // lever, 2 the third one made, 3 none that exists.
        void Send(int owner, int signal) => SharedCause.ComeTrue(LVector3.FromRaw(pull._x + owner, 0, signal));
    }

    /// <summary>
    /// Steps 0 and 1 pass empty, then two pulls and the end of the dialogue are given at once and
    /// spread over steps 2, 3 and 4. With the last two steps this makes nine, as many as a replay
    /// has to tick.
    /// </summary>
    private void Record()
    {
        Loop.saveInputsToLog = true;
        Loop.OnStageStart();
        Tick(2);
        lever.Happen();
        lever.Happen();
        // Tied to run 0. When it is called again further down, the counter stands at 1 and the
        // call is void.
        Action close = dialogue.InThisRun();
        close();
        Assert.Empty(Trace);
        Tick(5);
        close(); // As another player's panel that closes later, which has no effect.
        Tick(2);
        Loop.OnStageCompleted();
    }
}
