using Engine;

/// <summary>A test with a world of its own and what was logged meanwhile.</summary>
public abstract class WorldTest : IDisposable
{
    protected World World { get; }
    protected List<LogEntry> Logged { get; } = [];

    protected WorldTest(World? world = null)
    {
        World = world ?? new();
        Log.Written += Logged.Add;
    }

    public virtual void Dispose()
    {
        World.Dispose();
        Log.Written -= Logged.Add;
    }
}
