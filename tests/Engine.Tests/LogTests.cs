/*
 * Checks who hears the log. Listeners on the main thread get its entries with their trace and none
 * from other threads, while Logged holds all of them.
 */
using Engine;

public class LogTests : WorldTest
{
    [Fact]
    public void What_the_main_thread_writes_can_be_heard_with_its_trace()
    {
        var heard = new List<LogEntry>();
        Log.WrittenOnMainThread += heard.Add;
        try
        {
            Log.Error("here");
            var other = new Thread(() => Log.Error("elsewhere"));
            other.Start();
            // Waits, so that the other entry is there before counting.
            other.Join();
        }
        finally
        {
            Log.WrittenOnMainThread -= heard.Add;
        }
        Assert.Equal(2, Logged.Count);
        LogEntry entry = Assert.Single(heard);
        Assert.Equal((LogLevel.Error, "here"), (entry.Level, entry.Text));
        Assert.Contains(nameof(What_the_main_thread_writes_can_be_heard_with_its_trace), entry.Trace);
    }

    [Fact]
    public void A_listener_that_fails_harms_nobody_who_logs()
    {
        Log.Written += static _ => throw new InvalidOperationException("deaf");
        Log.Info("first");
        Log.Info("second");
        // The failure becomes an entry of its own, once, and "second" causes no further one.
        Assert.Equal(["first", "InvalidOperationException: deaf", "second"], Logged.Select(FirstLine));

        static string FirstLine(LogEntry entry) => entry.Text.Split('\n')[0];
    }
}
