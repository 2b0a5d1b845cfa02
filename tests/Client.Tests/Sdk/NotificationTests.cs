/*
 * Checks when reminders and delayed notifications are due and how they are shown. Lua scripts give
 * the orders to PushNotificationManager, known to them as push, which passes them to
 * GameNotificationsManager, here called device. That one takes the time from a clock that stands
 * still until a test moves it, so due times can be compared to the second. What is due shows as a
 * NoteCard, which has to be closed before the next can be read.
 */
using Engine;
using Tarvex;

/// <summary>Reminders come at their time.</summary>
public sealed class NotificationTests : ScriptTest
{
    private readonly Clock clock = new();
    private readonly GameNotificationsManager device;

    public NotificationTests()
    {
        ClientStart.Prepare(World);
        World.Assets.AddPacks(World.Paths.Content);
        device = AppFacade.Instance.AddManager<GameNotificationsManager>();
        // Set before the second manager is added and before a script gives orders, so nothing is
        // reckoned from the real time.
        device.TimeProvider = clock;
        var manager = AppFacade.Instance.AddManager<PushNotificationManager>();
        // Lua gets the manager as a global through a small function, since the scripts below call
        // it by name.
        Get<Lua.FunctionHandle>("function(manager) push = manager end")!.Call(manager);
    }

    // A Wednesday.
    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 7, 1, 10, 0, 0, TimeSpan.Zero);

        /// <summary>
        /// UTC, so that the expected hours do not depend on where the test runs.
        /// </summary>
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => Now;
    }

    private string Waiting =>
        string.Join(' ', device.Waiting.Select(note => $"{note.Id}@{note.DeliveryTime:dd.HH:mm:ss}"));

    /// <summary>Lets time pass and returns the text of the next notification.</summary>
    private string ReadNoteAfter(double seconds)
    {
        clock.Now += TimeSpan.FromSeconds(seconds);
        NoteCard? card = null;
        WaitUntil(() => (card = World.FindFirst<NoteCard>()) != null);
        string text = $"{card!.title!.Text}: {card.message!.Text}{card.badge!.Text}";
        // Closed after its text has been read. Otherwise the next call would find the same card
        // again.
        card.Close();
        return text;
    }

    /// <summary>
    /// The clock starts on Wednesday the 1st at 10:00. Weekday 1 is Monday, so the 6th. For weekday
    /// 3 at 9:30, already past today, nothing waits. With -1 the reminder comes today at 20:00, and
    /// without a weekday on Sunday the 5th.
    /// </summary>
    [Theory]
    [InlineData("weekday = 1, hour = 9, minute = 30", "7@06.09:30:00")]
    [InlineData("weekday = 3, hour = 9, minute = 30", "")]
    [InlineData("weekday = 3, hour = 10, minute = 0, second = 5", "7@01.10:00:05")]
    [InlineData("weekday = -1, hour = 20", "7@01.20:00:00")]
    [InlineData("hour = 8", "7@05.08:00:00")]
    public void Reminders_come_at_the_next_such_day(string time, string expected)
    {
        Run($"push:AddLocalNotificatoin {{ id = 7, {time} }}");
        Assert.Equal(expected, Waiting);
    }

    [Fact]
    public void Cancelled_reminders_are_forgotten_for_good()
    {
        // Number 7 is added twice, so cancelling has to remove more than the first it finds.
        Run(
            """
            for _, id in ipairs { 7, 8, 7 } do push:AddLocalNotificatoin { id = id, hour = 8 } end
            push:CancelNotification(7)
            """
        );
        Assert.Equal("8@05.08:00:00", Waiting);
        // Empties only the device. RegisterNotificationMessages then brings back what the manager
        // remembers, which must be 8 and not the cancelled 7.
        device.CancelAll();
        Run("push:RegisterNotificationMessages()");
        Assert.Equal("8@05.08:00:00", Waiting);
        Run("push:CancelAllNotifications() push:RegisterNotificationMessages()");
        Assert.Equal("", Waiting);
    }

    [Fact]
    public void Reminders_and_delayed_notifications_keep_out_of_each_others_way()
    {
        // Both bear the number 7. Clearing the reminders leaves the delayed one, while cancelling
        // by number removes both kinds.
        Run("push:SendNotificatoin(7, 'Berries', 'are ripe', 5) push:AddLocalNotificatoin { id = 7, hour = 8 }");
        Assert.Equal("7@01.10:00:05 7@05.08:00:00", Waiting);
        Run("push:ClearLocalNotificatoins()");
        Assert.Equal("7@01.10:00:05", Waiting);
        Run("push:AddLocalNotificatoin { id = 7, hour = 8 } push:CancelNotification(7)");
        Assert.Equal("", Waiting);
    }

    [Fact]
    public void Notes_show_one_after_another_and_return_if_they_shall()
    {
        Run(
            """
            push:SendRepeatNotificatoin(1, 'Berries', 'are ripe', 5, 60)
            push:SendRepeatNotificatoin(2, 'Once', 'only', 5, 0)
            """
        );
        // After 6 seconds both are due, but only one card shows. The second comes after the first
        // is closed, without the clock moving.
        Assert.Equal("Berries: are ripe", ReadNoteAfter(6));
        Assert.Equal("Once: only", ReadNoteAfter(0));
        Assert.Equal("1@01.10:01:05", Waiting);
        // It is now 10:03:26, so the times 10:01:05, 10:02:05 and 10:03:05 have passed. They make
        // one card, not three, and the next is due at 10:04:05, still in the rhythm of 60 seconds.
        Assert.Equal("Berries: are ripe", ReadNoteAfter(200));
        Assert.Equal("1@01.10:04:05", Waiting);
    }
}
