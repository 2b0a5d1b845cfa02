/// <summary>Measures how many bytes code allocates.</summary>
public static class Allocations
{
    private const int Rounds = 5;

    /// <summary>
    /// Returns the lowest of several rounds, since the runtime itself sometimes allocates on the same thread.
    /// </summary>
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
