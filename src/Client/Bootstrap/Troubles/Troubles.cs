using System.Collections.Concurrent;
using Engine;

/// <summary>
/// Shows the player each error of the log once, in a box above everything else. It listens from its creation on, so
/// that errors before the first frame are shown as well.
/// </summary>
public sealed class Troubles : IDisposable
{
    private readonly ConcurrentQueue<LogEntry> unread = new();
    private readonly HashSet<string> told = [];
    private World? world;
    private TroubleBox? box;

    public Troubles() => Log.Written += Hear;

    public void Dispose()
    {
        Log.Written -= Hear;
        world?.AfterFrame -= Tell;
    }

    public void TellIn(World world)
    {
        this.world = world;
        world.AfterFrame += Tell;
    }

    /// <summary>Skips errors while the launcher's screen is open, since that reports them itself.</summary>
    private void Hear(LogEntry entry)
    {
        if (entry.Level == LogLevel.Error && LauncherManager.Instance is not { IsTelling: true })
            unread.Enqueue(entry);
    }

    private void Tell()
    {
        if (unread.IsEmpty || box.IsAlive())
            return;
        var news = new List<Trouble>();
        while (unread.TryDequeue(out LogEntry entry))
        {
            var trouble = Trouble.Of(entry);
            // An error of the disk is shown each time that it happens.
            if (told.Add(trouble.Detail) || trouble.Kind == TroubleKind.Disk)
                news.Add(trouble);
        }
        if (news.Count > 0)
            box = TroubleBox.Open(world!, news);
    }
}
