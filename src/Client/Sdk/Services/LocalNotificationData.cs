using Lua;

/// <summary>A reminder at a time of the day, as scripts describe it.</summary>
public struct LocalNotificationData
{
    /// <summary>A value of <see cref="weekday"/>: the reminder comes today, whatever the day.</summary>
    public const int EveryDay = -1;

    public int id;
    public string title;
    public string message;

    /// <summary>The day of the week, from 0, Sunday, to 6.</summary>
    public int weekday;
    public int hour;
    public int minute;
    public int second;
    public bool isRepeatDay;
    public string smallIcon;
    public string channelId;
    public string largeIcon;

    /// <summary>The number on the game's icon; 0 for none.</summary>
    public int badgeNumber;

    public LocalNotificationData(TableHandle lt)
    {
        id = lt.GetInt("id");
        title = lt.GetString("title");
        message = lt.GetString("message");
        weekday = lt.GetInt("weekday");
        hour = lt.GetInt("hour");
        minute = lt.GetInt("minute");
        second = lt.GetInt("second");
        isRepeatDay = lt.GetBoolean("isRepeat");
        smallIcon = lt.GetString("smallIcon");
        channelId = lt.GetString("channelId");
        largeIcon = lt.GetString("largeIcon");
        badgeNumber = lt.GetInt("badgeNumber");
    }

    /// <summary>Today or on a later day of this week; today's may have passed.</summary>
    public readonly DateTime NextTime(DateTime now)
    {
        const int Week = 7;
        int days = weekday == EveryDay ? 0 : (weekday + Week - (int)now.DayOfWeek) % Week;
        return now.Date.AddDays(days) + new TimeSpan(hour, minute, second);
    }
}
