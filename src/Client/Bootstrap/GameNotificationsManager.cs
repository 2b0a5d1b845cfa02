using Engine;
using KvPackSystem;

/// <summary>
/// Replaces the notifications of a device: each is shown at its time as a card at the top of the screen, one after
/// another, and only while the game is running.
/// </summary>
public class GameNotificationsManager : Component
{
    public const string DefaultGroup = "Game";

    private const string Card = "NoteCard";

    // Older notifications are dropped: a player who starts at noon needs no reminder of the morning.
    private static readonly TimeSpan latestDelay = TimeSpan.FromMinutes(1);

    private readonly List<GameNotification> waiting = [];
    private bool isLoading;
    private NoteCard? card;

    [NotData]
    public TimeProvider TimeProvider { get; set; } = TimeProvider.System;

    public DateTime Now => TimeProvider.GetLocalNow().DateTime;

    public IReadOnlyList<GameNotification> Waiting => waiting;

    public void Schedule(GameNotification note)
    {
        waiting.RemoveAll(other => other.Id == note.Id && other.IsDelayed == note.IsDelayed);
        if (note.DeliveryTime >= Now - latestDelay)
            waiting.Add(note);
    }

    public void Cancel(int id) => waiting.RemoveAll(note => note.Id == id);

    public void CancelReminders() => waiting.RemoveAll(static note => !note.IsDelayed);

    public void CancelAll() => waiting.Clear();

    protected override void OnFrame()
    {
        if (waiting.Count == 0 || isLoading || card.IsAlive())
            return;
        DateTime now = Now;
        foreach (GameNotification note in waiting)
        {
            if (note.DeliveryTime > now)
                continue;
            Renew(note, now);
            Show(note);
            return;
        }
    }

    private void Renew(GameNotification note, DateTime now)
    {
        waiting.Remove(note);
        if (note.Interval <= TimeSpan.Zero)
            return;
        long missed = (now - note.DeliveryTime).Ticks / note.Interval.Ticks;
        waiting.Add(note with { DeliveryTime = note.DeliveryTime + note.Interval * (missed + 1) });
    }

    private void Show(GameNotification note)
    {
        Log.Info($"Note {note.Id}: {note.Title}");
        isLoading = true;
        ResourceManager.Instance.LoadUI(
            Card,
            made =>
            {
                isLoading = false;
                card = made?.GetComponent<NoteCard>();
                card?.Show(note);
            }
        );
    }
}
