/// <summary>
/// The event bus and timers. Goals: less than 0.5 µs for a broadcast with one typed argument to ten listeners, without
/// allocations, and no cost for ten thousand waiting timers until one is due.
/// </summary>
public class CoreServices : IBenchmark
{
    private const int Listeners = 10;
    private const int Timers = 10_000;

    /// <summary>
    /// Gives the listeners and timers a visible effect. One broadcast of the number 3 adds 75: ten
    /// times 3, plus the listener numbers 0 to 9.
    /// </summary>
    private static int heard;

    public void Run()
    {
        using var world = new Engine.World();
        for (int i = 0; i < Listeners; i++)
        {
            // A copy per listener is needed, since closures share the loop variable and would all
            // read 10 after the loop.
            int number = i;
            Messenger.AddListener<int>("OnNumber", value => heard += value + number);
            Messenger.AddListener<string>("OnText", value => heard += value.Length + number);
        }
        Measure.Report($"broadcast of an int to {Listeners}", 1_000_000, calls => Repeat(calls, SendNumber));
        Measure.Report($"broadcast of a text to {Listeners}", 1_000_000, calls => Repeat(calls, SendText));

        // Comes before the timers are started, to give the figure that the later frames are
        // compared with.
        Measure.Report("frame without timers", 100_000, calls => Repeat(calls, () => world.Step(0f)));
        // Start delays differ by one from timer to timer, so the timers do not all fall due in the
        // same frame.
        for (int i = 0; i < Timers; i++)
        {
            TimeInfoManager.StartTimer(1000 + i, 1000, () => heard++);
            TimeInfoManager.StartLTimer(10_000 + i, 10_000, () => heard++);
        }
        // A step of 0 seconds lets no frame time pass, so the timers keep waiting.
        Measure.Report($"frame with {Timers} waiting timers", 100_000, calls => Repeat(calls, () => world.Step(0f)));
        Measure.Report(
            $"simulated pass with {Timers} waiting timers",
            1_000_000,
            calls => Repeat(calls, TimeInfoManager.DoUpdate)
        );
        // Here time does pass: 6,000 frames of 1/60 second make 100 seconds per round, with about
        // 167 timers due in each frame.
        Measure.Report(
            $"frame with {Timers} timers a second",
            6_000,
            calls => Repeat(calls, () => world.Step(1f / 60f))
        );
    }

    private static void SendNumber() => Messenger.Broadcast("OnNumber", 3);

    private static void SendText() => Messenger.Broadcast("OnText", "text");

    private static void Repeat(int calls, Action action)
    {
        for (int i = 0; i < calls; i++)
            action();
    }
}
