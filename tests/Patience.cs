using System.Diagnostics;

/// <summary>For loops that end when the game does something: when it never does, the test fails and the others go on.</summary>
internal static class Patience
{
    /// <summary>Far more than anything takes, also on a busy machine.</summary>
    private static readonly TimeSpan longest = TimeSpan.FromSeconds(120);

    /// <summary>Takes turns until something has happened, and tells how many.</summary>
    public static int Until(Func<bool> hasHappened, Action turn)
    {
        long start = Stopwatch.GetTimestamp();
        int turns = 0;
        for (; !hasHappened(); turns++)
        {
            if (Stopwatch.GetElapsedTime(start) > longest)
                throw new TimeoutException("It never happened");
            turn();
        }
        return turns;
    }
}
