/// <summary>A note for the player, and when to show it.</summary>
/// <param name="Id">A note of the same id takes its place.</param>
/// <param name="Title">Its first line.</param>
/// <param name="Body">What it says.</param>
/// <param name="DeliveryTime">In the player's own time.</param>
public sealed record GameNotification(int Id, string Title, string Body, DateTime DeliveryTime)
{
    /// <summary>Players can turn off notes by their groups, where the device offers it.</summary>
    public string Group { get; init; } = GameNotificationsManager.DefaultGroup;
    public string SmallIcon { get; init; } = "";
    public string LargeIcon { get; init; } = "";
    public int? BadgeNumber { get; init; }

    /// <summary>From one time to the next; 0 for a note that comes once.</summary>
    public TimeSpan Interval { get; init; }
}
