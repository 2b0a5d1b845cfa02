/*
 * Drives the timers of TimeInfoManager by stepping the test world by hand, so that delays,
 * periods, pauses and timeouts can be checked against known times. Actions note their names in one
 * shared list, which Play empties after each frame to tell when they ran. Plain timers run within
 * World.Step, whereas the L timers run in an explicit DoUpdate and follow the simulated time.
 * RoomClock takes that time over between Begin and End.
 */
using Engine;
using Lockstep;

public class TimerTests : WorldTest
{
    private readonly List<string> ran = [];

    public override void Dispose()
    {
        // The room is static state and would otherwise last into the next test. Tests that never
        // began a room, or have ended it already, come through here too, so End must bear being
        // called then.
        RoomClock.End();
        base.Dispose();
    }

    private Action Note(string name) => () => ran.Add(name);

    /// <summary>Plays frames of 10 ms and tells what ran after how many tenths of a second.</summary>
    private string Play(int milliseconds)
    {
        var times = new List<string>();
        for (int passed = 10; passed <= milliseconds; passed += 10)
        {
            World.Step(0.01f);
            // The end of the frame is rounded to tenths of a second, so an action in the frame
            // that ends at 700 ms gives "b7". AddRange reads the lazy query at once, which is why
            // the list can be cleared right after it.
            times.AddRange(ran.Select(name => $"{name}{Math.Round(passed / 100f)}"));
            ran.Clear();
        }
        return string.Join(' ', times);
    }

    [Fact]
    public void Runs_after_a_delay_and_again_after_each_period()
    {
        // Delay and period are separate here: 500, 1500, 2500 ms. A period of 0 means a single
        // run, and the form with one number uses it for both, so c runs at 800, 1600 and 2400 ms.
        TimeInfoManager.StartTimer(500, 1000, Note("a"));
        TimeInfoManager.StartTimer(700, 0, Note("b"));
        TimeInfoManager.StartTimer(800, Note("c"));
        Assert.Equal("a5 b7 c8 a15 c16 c24 a25", Play(2600));
    }

    [Fact]
    public void Runs_no_earlier_than_a_hundredth_before_its_time()
    {
        TimeInfoManager.StartTimer(500, 0, Note("a"));
        // After 489 ms the timer is 11 ms short and must wait. The next step leads to 492 ms, 8 ms
        // short, which is within the tolerance of 10 ms.
        World.Step(0.489f);
        Assert.Empty(ran);
        World.Step(0.003f);
        Assert.Equal(["a"], ran);
    }

    [Fact]
    public void Where_frames_are_measured_time_passes_inside_them()
    {
        World.Clock.IsMeasured = true;
        long before = World.Clock.Milliseconds;
        // No step is taken here, so only a clock that reads real time can move on. The bound of 19
        // allows for a millisecond lost to rounding.
        Thread.Sleep(20);
        Assert.True(World.Clock.Milliseconds >= before + 19);
    }

    [Fact]
    public void Runs_at_once_when_there_is_nothing_to_wait_for()
    {
        // With neither delay nor period the action runs inside the call, and the returned 0 says
        // that no timer was made.
        Assert.Equal(0, TimeInfoManager.StartTimer(0, 0, Note("a")));
        Assert.Equal(0, TimeInfoManager.StartLTimer(0, 0, Note("b")));
        Assert.Equal(["a", "b"], ran);
    }

    [Fact]
    public void A_pause_keeps_what_was_left_of_the_delay()
    {
        long timer = TimeInfoManager.StartTimer(300, Note("a"));
        Assert.Equal("a3", Play(400));
        // The timer ran at 300 ms and is due again at 600, so the pause at 400 ms leaves 200 ms.
        // These are what "a2" shows after the timer goes on.
        TimeInfoManager.PauseTimer(timer, true);
        Play(1000);
        // Pausing a paused timer must not work out the remaining time afresh, or the 200 ms would
        // be lost.
        TimeInfoManager.PauseTimer(timer, true);
        Assert.Equal("", Play(1000));
        TimeInfoManager.PauseTimer(timer, false);
        Assert.Equal("a2", Play(300));
    }

    [Fact]
    public void Actions_may_stop_and_start_timers()
    {
        // The action captures these variables, not their values. Both ids are therefore known when
        // it first runs, during Play.
        long self = 0;
        long other = 0;
        self = TimeInfoManager.StartTimer(
            100,
            () =>
            {
                ran.Add("self");
                TimeInfoManager.StopTimer(self);
                // The other timer is due in the same frame but has not had its turn, so stopping
                // it now must still keep it from running.
                TimeInfoManager.StopTimer(other);
                TimeInfoManager.StartTimer(0, 50, Note("new"));
            }
        );
        other = TimeInfoManager.StartTimer(100, Note("other"));
        string[] names = [.. Play(250).Split(' ').Select(entry => entry.TrimEnd("0123456789".ToCharArray()))];
        Assert.Equal(["self", "new", "new", "new"], names);
    }

    [Fact]
    public void A_short_timer_that_starts_itself_again_lets_the_frame_end()
    {
        int runs = 0;
        void Again()
        {
            runs++;
            // A delay of 1 ms lies within the tolerance and is due as soon as it is set. If a
            // frame went on until nothing was due, it would never end. The range asked for below
            // fits a few runs in each of the ten frames.
            TimeInfoManager.StartTimer(1, 0, Again);
        }
        Again();
        Play(100);
        Assert.InRange(runs, 5, 25);
    }

    [Fact]
    public void A_failing_action_harms_no_other_timer()
    {
        TimeInfoManager.StartTimer(100, () => throw new InvalidOperationException("broken"));
        TimeInfoManager.StartTimer(100, 0, Note("a"));
        // L timers count in ten-thousandths of a second, so 1000 is due after the first step of
        // 0.1 s.
        TimeInfoManager.StartLTimer(1000, 0, () => throw new InvalidOperationException("broken"));
        TimeInfoManager.StartLTimer(1000, 0, Note("b"));
        World.Step(0.1f);
        TimeInfoManager.DoUpdate();
        World.Step(0.1f);

        Assert.Equal(["a", "b"], ran);
        // The plain timer repeats and fails in both steps, the L timer fails once in DoUpdate:
        // three entries.
        Assert.Equal(3, Logged.Count(entry => entry.Exception is { Message: "broken" }));
    }

    [Theory]
    [InlineData(0.2f, "called200")]
    [InlineData(0.7f, "called500")]
    public void A_timeout_runs_the_action_once(float callAfter, string expected)
    {
        int passed = 0;
        // The action reads the captured variable when it runs, so its text tells the time. Called
        // at 200 ms, it must not run again at the timeout of 500 ms. Where the timeout comes
        // first, the call at 700 ms does nothing, and neither does the last call below.
        Action call = TimeInfoManager.WithTimeout(() => ran.Add($"called{passed}"), 0.5f);
        for (passed = 100; passed <= 1000; passed += 100)
        {
            World.Step(0.1f);
            if (passed == (int)(callAfter * 1000))
                call();
        }
        call();
        Assert.Equal([expected], ran);
    }

    [Fact]
    public void Simulated_timers_run_by_id_and_catch_up_pass_by_pass()
    {
        TimeInfoManager.StartLTimer(10000, 0, Note("a"));
        TimeInfoManager.StartLTimer(2000, 4000, Note("b"));
        long stopped = TimeInfoManager.StartLTimer(5000, 5000, Note("c"));

        World.Step(0.1f);
        TimeInfoManager.DoUpdate();
        Assert.Empty(ran);
        for (int i = 0; i < 2; i++)
            World.Step(0.5f);

        // After 1.1 s, b is owed three runs (0.2, 0.6 and 1.0 s) and gets one per DoUpdate. A
        // stopped timer still runs in the next pass, so c appears once, but its second run at 1.0
        // s is dropped. The order is that of the ids: a comes first although b was due long before
        // it.
        TimeInfoManager.StopLTimer(stopped);
        TimeInfoManager.DoUpdate();
        Assert.Equal(["a", "b", "c"], ran);
        for (int i = 0; i < 3; i++)
            TimeInfoManager.DoUpdate();
        Assert.Equal(["a", "b", "c", "b", "b"], ran);
    }

    [Fact]
    public void In_a_room_simulated_timers_keep_to_the_steps()
    {
        World.Step(0.3f);
        var before = LockstepManager.Time;
        RoomClock.Begin();
        TimeInfoManager.StartLTimer(1000, 100, Note("a"));

        void DrawFrames()
        {
            for (int i = 0; i < 5; i++)
            {
                World.Step(0.1f);
                TimeInfoManager.DoUpdate();
            }
        }

        DrawFrames();
        Assert.Equal(before, LockstepManager.Time);
        for (int step = 0; step < 3; step++)
        {
            // Only Advance moves the simulated time, by one DeltaTime. The frames drawn in between
            // call DoUpdate as well, but make no timer due.
            RoomClock.Advance();
            TimeInfoManager.DoUpdate();
            DrawFrames();
        }
        Assert.Equal(["a", "a"], ran);

        var atEnd = LockstepManager.Time;
        Assert.Equal(before + 3 * LockstepManager.DeltaTime, atEnd);
        // The four rounds of frames lasted 2 s, which must not be added when the room ends. Time
        // goes on from where the steps left it.
        RoomClock.End();
        Assert.Equal(atEnd, LockstepManager.Time);
        World.Step(0.25f);
        Assert.Equal(0.25f, (LockstepManager.Time - atEnd).ToFloat(), 0.0002f);
    }
}
