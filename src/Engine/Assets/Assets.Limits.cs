namespace Engine;

// A small file can describe something huge: templates that hold each other many times over, or need each other in a
// long row. Loads that would fill the memory or the stack fail.
public sealed partial class Assets
{
    // Several times of what our largest scenes need.
    private const int DeepestLoad = 25;
    private const int MostParts = 100_000;
    private const long MostMegabytes = 512;

    private int loadDepth;
    private long partsBefore;
    private long bytesBefore;

    /// <summary>Runs a load, which may start others for what its file names; the limits hold for all of them together.</summary>
    private T RunLoad<T>(Func<T> load)
    {
        if (loadDepth == DeepestLoad)
            throw new DataException($"more than {DeepestLoad} files need each other in a row");
        if (loadDepth == 0)
            (partsBefore, bytesBefore) = (world.PartsMade, GC.GetAllocatedBytesForCurrentThread());
        loadDepth++;
        try
        {
            return load();
        }
        finally
        {
            loadDepth--;
        }
    }

    /// <summary>Called for each object that a template or scene is made of, when it has its copies of other templates.</summary>
    /// <exception cref="DataException">The load that is running has made too much.</exception>
    internal void CheckSize()
    {
        if (loadDepth == 0)
            return;
        if (world.PartsMade - partsBefore > MostParts)
            throw new DataException($"it makes more than {MostParts} objects and components");
        if (GC.GetAllocatedBytesForCurrentThread() - bytesBefore > MostMegabytes << 20)
            throw new DataException($"it takes more than {MostMegabytes} MB of memory");
    }
}
