using System.Diagnostics;

/// <summary>
/// Loops with a timeout, so that a condition that never holds fails one test and doesn't block the others.
/// </summary>
internal static class Patience
{
    /// <summary>Far longer than any test waits, even on a busy machine.</summary>
    private static readonly TimeSpan longest = TimeSpan.FromSeconds(120);

    /// <summary>
    /// Repeats <paramref name="turn"/> until a condition holds, and returns the number of repetitions.
    /// </summary>
    /// <param name="explain">Describes what has happened instead, for the error.</param>
    public static int Until(Func<bool> hasHappened, Action turn, Func<string>? explain = null)
    {
        long start = Stopwatch.GetTimestamp();
        int turns = 0;
        for (; !hasHappened(); turns++)
        {
            if (Stopwatch.GetElapsedTime(start) > longest)
                throw new TimeoutException($"It never happened. {explain?.Invoke()}");
            turn();
        }
        return turns;
    }
}
