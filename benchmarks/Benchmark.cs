using System.Diagnostics;

/// <summary>A benchmark of one topic. <see cref="Run"/> prints a line per measurement.</summary>
public interface IBenchmark
{
    void Run();
}

/// <summary>Measures pieces of code and prints the results.</summary>
public static class Measure
{
    /// <summary>Runs everything only once, to check that it works. The figures mean nothing then.</summary>
    public static bool IsTrial { get; set; }

    /// <summary>Prints the time per call in the fastest of several rounds, and the bytes allocated per call.</summary>
    public static void Report(string what, int calls, Action<int> run, int rounds = 5)
    {
        if (IsTrial)
        {
            run(1);
            return;
        }
        // Warms up, since the runtime optimises a method only some time after its first calls.
        long warmUp = Stopwatch.GetTimestamp();
        do run(calls);
        while (Stopwatch.GetElapsedTime(warmUp).TotalMilliseconds < 1000);

        double best = double.MaxValue;
        long bytes = 0;
        for (int round = 0; round < rounds; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            run(calls);
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalNanoseconds / calls);
            bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        string time = best < 10_000 ? $"{best, 10:F1} ns" : $"{best / 1e6, 10:F3} ms";
        Console.WriteLine($"  {what, -60} {time}  {(double)bytes / calls, 8:F1} B");
    }
}
