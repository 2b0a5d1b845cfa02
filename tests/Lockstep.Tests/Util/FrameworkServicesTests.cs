/*
 * Checks timers, coroutines and the hand-over of actions to the main thread against a clock moved
 * by hand. The constructor puts in the clock before it starts the services, and Dispose puts the
 * system clock back because LTime.Source is static. Pass is the heartbeat of the tests: it moves
 * the clock, updates the services and then the timers, so nothing depends on real time.
 */
using System.Collections;
using Lockstep.Util;

public class FrameworkServicesTests : WorldTest
{
    private class HandClock : TimeProvider
    {
        public long Ticks { get; set; }
        /// <summary>
        /// Makes one timestamp unit equal to one TimeSpan tick, so Pass can add TimeSpan ticks
        /// directly.
        /// </summary>
        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override long GetTimestamp() => Ticks;
    }

    private readonly HandClock clock = new();
    private readonly List<string> seen = [];

    public FrameworkServicesTests()
    {
        LTime.Source = clock;
        Utils.StartServices();
        Pass(0f);
    }

    public override void Dispose()
    {
        LTime.Source = TimeProvider.System;
        base.Dispose();
    }

    private void Pass(float seconds)
    {
        clock.Ticks += (long)(seconds * TimeSpan.TicksPerSecond);
        Utils.UpdateServices();
        LTimer.DoUpdate();
    }

    [Fact]
    public void A_delay_ends_after_its_time_not_at_it()
    {
        // At exactly 1 second the call is still due; it comes with the first update after that,
        // here at 1.25. The times are sums of binary fractions, so they can be compared exactly.
        LTimer.AfterSeconds(1f, () => seen.Add("called"));
        Pass(1f);
        Assert.Empty(seen);
        Pass(0.25f);
        Assert.Equal(["called"], seen);
        Assert.Equal((0.25f, 1.25f), (LTime.deltaTime, LTime.timeSinceLevelLoad));
        Pass(5f);
        Assert.Single(seen);
    }

    [Fact]
    public void Routines_go_on_when_the_services_are_started_again()
    {
        // A long time passes first, so that a restart which set the time back would put the delay
        // far out of reach.
        Pass(100f);
        int steps = 0;
        CoroutineHelper.StartCoroutine(Count());
        LTimer.AfterSeconds(3f, () => seen.Add("called"));
        Pass(2f);
        Utils.StartServices();
        Pass(0.5f);
        // The delay has 2.5 of its 3 seconds behind it, counted across the restart. The next
        // second brings it to 3.5.
        Assert.Equal((3, 0), (steps, seen.Count));
        Pass(1f);
        Assert.Equal(["called"], seen);

        IEnumerator Count()
        {
            while (++steps < 100)
                yield return null;
        }
    }

    [Fact]
    public void A_wait_tells_whether_it_ended_in_time()
    {
        bool isOpen = false;
        LTimer.WaitUntil(() => isOpen, done => seen.Add($"open {done}"), 10f);
        LTimer.WaitWhile(() => true, done => seen.Add($"for ever {done}"), 1f);
        // This condition throws, so a wait with no time must report false without needing its
        // answer.
        LTimer.WaitWhile(() => throw new InvalidOperationException(), done => seen.Add($"no time {done}"), 0f);
        Pass(0.75f);
        isOpen = true;
        Pass(0.75f);
        Pass(0.75f);
        Assert.Equal(["no time False", "open True", "for ever False"], seen);
    }

    [Fact]
    public void Ticks_every_second_whatever_the_listeners_do()
    {
        void Hear(long tick)
        {
            seen.Add($"{tick}");
            throw new InvalidOperationException("deaf");
        }
        LTimer.OnTickPerSeconds += Hear;
        LTimer.DoStart();
        // The steps of 1.1 seconds end at 1.1 and 2.2, each just past a whole second. The listener
        // throws both times, which costs one log entry each but doesn't stop the ticks.
        Pass(1.1f);
        Pass(1.1f);
        // The event is static, so a listener left on it would go on throwing in other tests.
        LTimer.OnTickPerSeconds -= Hear;
        Assert.Equal(["1", "2"], seen);
        Assert.Equal(2, Logged.Count);
    }

    private class Stubborn : IEnumerator
    {
        public int Tries { get; private set; }
        public object? Current => null;

        /// <summary>
        /// The first try goes on, the second throws, the third goes on and the fourth ends the
        /// routine. Six passes must therefore give four tries: one failure doesn't end it, but a
        /// false does.
        /// </summary>
        public bool MoveNext() => ++Tries == 2 ? throw new InvalidOperationException("again") : Tries < 4;

        public void Reset() { }
    }

    [Fact]
    public void A_routine_that_fails_is_tried_again()
    {
        var routine = new Stubborn();
        CoroutineHelper.StartCoroutine(routine);
        for (int i = 0; i < 6; i++)
            Pass(0.1f);
        Assert.Equal(4, routine.Tries);
        Assert.Contains("again", Assert.Single(Logged).Text);
    }

    [Fact]
    public void Handed_over_actions_run_once_even_around_a_failing_one()
    {
        LTimer.OnMainThread(() => seen.Add("a"));
        LTimer.OnMainThread(() => throw new InvalidOperationException());
        LTimer.ExecuteOnMainThread(() => seen.Add("b"));
        // Unlike a listener's, this exception reaches the caller and cuts the update short. The
        // failing action is already off the queue by then, so the next update goes on with "b" and
        // repeats nothing.
        Assert.Throws<InvalidOperationException>(LTimer.DoUpdate);
        LTimer.DoUpdate();
        Assert.Equal(["a", "b"], seen);
    }
}
