/*
 * Checks that work handed to DispatcherEx, from another thread or from work that is running, is
 * done in the order of its arrival during World.Step, even if some of it throws.
 */
using Engine;

public class DispatcherTests : WorldTest
{
    [Fact]
    public void Work_from_another_thread_runs_in_order_within_a_frame()
    {
        var ran = new List<int>();
        var worker = new Thread(() =>
        {
            for (int i = 0; i < 10; i++)
            {
                // Without the copy the closures would share i and see its later values.
                int number = i;
                DispatcherEx.RunOnMainThread(() => ran.Add(number));
            }
        });
        worker.Start();
        worker.Join();
        World.Step();
        Assert.Equal(Enumerable.Range(0, 10), ran);
    }

    [Fact]
    public void An_exception_delays_the_rest_but_not_behind_later_work()
    {
        var ran = new List<string>();
        DispatcherEx.RunOnMainThread(() =>
        {
            ran.Add("first");
            // This is queued only while the frame runs, so it belongs behind "third", which the
            // exception holds up.
            DispatcherEx.RunOnMainThread(() => ran.Add("later"));
        });
        DispatcherEx.RunOnMainThread(() => throw new InvalidOperationException("broken"));
        DispatcherEx.RunOnMainThread(() => ran.Add("third"));
        World.Step();

        Assert.Equal(["first", "third", "later"], ran);
        Assert.Equal("broken", Assert.Single(Logged).Exception!.Message);
    }
}
