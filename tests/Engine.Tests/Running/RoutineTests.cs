/*
 * Tests routines, which are iterators that a component runs piece by piece over the frames. The
 * iterators of Runner leave their marks in Ticks and Waited, and the tests read these after
 * stepping the world, mostly by 0.1 at a time through Steps.
 */
using System.Collections;
using Engine;

public class RoutineTests : WorldTest
{
    private class Runner : Component
    {
        public int Ticks;
        public bool Waited;

        public IEnumerator Tick()
        {
            while (true)
            {
                Ticks++;
                yield return null;
            }
        }

        public IEnumerator WaitOneSecond()
        {
            yield return Wait.Seconds(1f);
            Waited = true;
        }

        public IEnumerator Nested()
        {
            // Yielding another iterator holds this one back until the inner one has ended.
            yield return WaitOneSecond();
            Ticks = 100;
        }
    }

    private class Starter : Runner
    {
        protected override void OnStart() => StartRoutine(Tick());
    }

    private readonly Runner runner;
    private Routine? repeating;

    public RoutineTests() => runner = new SceneObject("runner").AddComponent<Runner>();

    private void Steps(int count)
    {
        for (int i = 0; i < count; i++)
            World.Step(0.1f);
    }

    [Fact]
    public void Runs_a_piece_each_frame_until_stopped_by_name_or_by_its_objects_rest()
    {
        runner.StartRoutine(runner.Tick());
        Steps(2);
        // One piece runs inside StartRoutine itself and one in each of the two steps.
        Assert.Equal(3, runner.Ticks);
        runner.StopRoutine(nameof(Runner.Tick));
        Steps(2);
        Assert.Equal(3, runner.Ticks);

        runner.StartRoutine(runner.Tick());
        // Switching the object off ends the routine and switching it on doesn't revive it, so just
        // the piece run at the start is added: 3 + 1 = 4.
        runner.SceneObject.SetActive(false);
        runner.SceneObject.SetActive(true);
        Steps(2);
        Assert.Equal(4, runner.Ticks);
    }

    [Fact]
    public void The_next_frame_never_is_the_one_that_runs()
    {
        Starter starter = runner.SceneObject.AddComponent<Starter>();
        World.Step();
        // The routine begins during this step, in OnStart. Its first yield must not be taken up
        // again in the same frame, or Ticks would be 2.
        Assert.Equal(1, starter.Ticks);
        World.Step();
        Assert.Equal(2, starter.Ticks);
    }

    [Fact]
    public void A_call_repeats_at_its_own_pace_until_it_stops_itself()
    {
        int calls = 0;
        void Count()
        {
            // The first call comes before StartRepeating has returned, when the field is still
            // null. It is used at the eighth call, long after it is set.
            if (++calls == 8)
                repeating!.Stop();
        }
        repeating = runner.StartRepeating(Count, 0.04f);
        Assert.Equal(1, calls);
        Steps(1);
        // Calls fall due at 0.04 and 0.08 in the first step, then at 0.12, 0.16 and 0.2 in the
        // second. Those at 0.24 and 0.28 make eight, and the rest of the time adds none.
        Assert.Equal(3, calls);
        Steps(1);
        Assert.Equal(6, calls);
        Steps(2);
        Assert.Equal(8, calls);
    }

    [Fact]
    public void Waits_on_scaled_time_through_nested_steps()
    {
        runner.StartRoutine(runner.Nested());
        World.Clock.TimeScale = 0f;
        Steps(30);
        Assert.False(runner.Waited);
        World.Clock.TimeScale = 1f;
        // Nine steps make 0.9 seconds, which is too short. Eleven make 1.1, so rounding in the sum
        // can't decide the result.
        Steps(9);
        Assert.False(runner.Waited);
        Steps(2);
        Assert.True(runner.Waited);
        Assert.Equal(100, runner.Ticks);
    }
}
