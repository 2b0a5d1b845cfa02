/// <summary>Measures what work costs in memory.</summary>
public static class Allocations
{
    private const int Rounds = 5;

    /// <summary>The least of several rounds: the runtime allocates now and then on the same thread, wasteful code each time.</summary>
    public static long Of(Action work)
    {
        long least = long.MaxValue;
        for (int i = 0; i < Rounds && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
