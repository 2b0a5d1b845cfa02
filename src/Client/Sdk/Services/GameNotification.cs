/// <summary>A notification for the player.</summary>
/// <param name="Id">A notification replaces an earlier one of its kind with the same id.</param>
/// <param name="Title">Its first line.</param>
/// <param name="Body">What it says.</param>
/// <param name="DeliveryTime">In the player's local time.</param>
public sealed record GameNotification(int Id, string Title, string Body, DateTime DeliveryTime)
{
    /// <summary>
    /// Whether it comes after a delay, not as a reminder at a time of the day. These are two kinds: clearing the
    /// reminders leaves the others.
    /// </summary>
    public bool IsDelayed { get; init; }

    /// <summary>Players can turn off notifications by their groups, if the device supports it.</summary>
    public string Group { get; init; } = GameNotificationsManager.DefaultGroup;
    public string SmallIcon { get; init; } = "";
    public string LargeIcon { get; init; } = "";
    public int? BadgeNumber { get; init; }

    /// <summary>The time between repetitions; 0 for a notification that comes once.</summary>
    public TimeSpan Interval { get; init; }
}
