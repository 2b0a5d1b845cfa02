using Engine;

/// <summary>A test with a world of its own and what was logged meanwhile.</summary>
public abstract class WorldTest : IDisposable
{
    /// <summary>
    /// Paths with a personal folder for each test project, since projects are tested in parallel and mustn't change the
    /// player's files.
    /// </summary>
    public static GamePaths OwnPaths { get; } =
        GamePaths.Usual with
        {
            Personal = Path.Combine(AppContext.BaseDirectory, "player"),
        };

    private readonly World world;
    private readonly SynchronizationContext? ownContext;

    protected World World
    {
        get
        {
            // Xunit wraps the world's context in one of its own, and at a test's end waits for all that was posted there.
            // What the game hadn't done by then would never be done, since nobody steps it any more.
            SynchronizationContext.SetSynchronizationContext(ownContext);
            return world;
        }
    }

    protected List<LogEntry> Logged { get; } = [];

    protected WorldTest(World? world = null)
    {
        this.world = world ?? new() { Paths = OwnPaths };
        ownContext = SynchronizationContext.Current;
        World.Device.Language = "en"; // Many tests compare texts.
        Log.Filter = LogLevel.Info; // Optimised builds log less by default.
        Log.Written += Logged.Add;
    }

    /// <summary>Runs the game until something is there that comes from another thread, such as a file.</summary>
    protected void WaitUntil(Func<bool> isThere, float frame = 0.02f) =>
        Patience.Until(
            isThere,
            () =>
            {
                World.Step(frame);
                Thread.Sleep(1);
            },
            explain: () => string.Join('\n', Logged.Select(static entry => entry.Text))
        );

    public virtual void Dispose()
    {
        World.Dispose();
        Log.Written -= Logged.Add;
    }
}
