/*
 * Tests the queue that carries work from other threads, and the rest of awaited methods, to the
 * main thread, where World.Step runs it.
 */
using Engine;

public class PostedWorkTests : WorldTest
{
    [Fact]
    public void Runs_once_on_the_main_thread_in_each_threads_order()
    {
        int main = Environment.CurrentManagedThreadId;
        var seen = new List<(int Thread, int Number)>();
        Thread[] threads =
        [
            .. Enumerable
                .Range(0, 4)
                .Select(thread => new Thread(() =>
                {
                    for (int number = 0; number < 500; number++)
                    {
                        // A for loop has one variable for all rounds. Without this copy the
                        // actions would see a later number, such as 500.
                        int posted = number;
                        World.Posted.Post(() =>
                        {
                            Assert.Equal(main, Environment.CurrentManagedThreadId);
                            // The list needs no lock, since the posted actions run on one thread.
                            seen.Add((thread, posted));
                        });
                    }
                })),
        ];
        foreach (Thread thread in threads)
            thread.Start();
        WaitUntil(() => !threads.Any(thread => thread.IsAlive));
        World.Step();

        Assert.Equal(2000, seen.Count);
        // Grouping keeps the order inside each group, so threads may interleave, but each one's
        // numbers must run from 0 to 499.
        foreach (var group in seen.GroupBy(entry => entry.Thread))
            Assert.Equal(Enumerable.Range(0, 500), group.Select(entry => entry.Number));
    }

    [Fact]
    public void What_is_posted_inside_a_drain_waits_for_the_next_one()
    {
        var frames = new List<string>();
        World.AfterFrame += () => frames.Add("|");
        World.Posted.Post(() =>
        {
            frames.Add("a");
            World.Posted.Post(() =>
            {
                frames.Add("b");
                World.Posted.Post(() => frames.Add("c"));
            });
        });
        World.Step();
        World.Step();
        // Both a and b come before the first mark, so a step drains more than once before its end.
        // c has to wait until after the mark.
        Assert.Equal("ab|c|", string.Concat(frames));
    }

    [Fact]
    public async Task Awaited_work_resumes_in_a_frame()
    {
        int main = Environment.CurrentManagedThreadId;
        int resumed = 0;
        async Task Load()
        {
            await Task.Run(() => Thread.Sleep(5));
            resumed = Environment.CurrentManagedThreadId;
        }
        Task loading = Load();
        // The rest of Load needs the main thread, so the test must not block on the task. It
        // awaits it when it is already complete.
        WaitUntil(() => loading.IsCompleted);
        Assert.Equal(main, resumed);
        await loading;
    }
}
