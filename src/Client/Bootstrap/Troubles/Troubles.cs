using System.Collections.Concurrent;
using Engine;

/// <summary>
/// Tells the player each error of the log once, in a box over whatever is on the screen. It hears the log from its creation on,
/// so that errors from before the first picture are told, too.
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

    /// <summary>The launcher's own screen says what goes wrong there, and what the player can do about it.</summary>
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
            // A disk is told of each time that it fails, which the log has only once in a row.
            if (told.Add(trouble.Detail) || trouble.Kind == TroubleKind.Disk)
                news.Add(trouble);
        }
        if (news.Count > 0)
            box = TroubleBox.Open(world!, news);
    }
}
