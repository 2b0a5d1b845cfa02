using Engine;
using Lua;
using Tarvex;

/// <summary>Reminds the player of the game at times that the scripts choose.</summary>
public class PushNotificationManager : Component
{
    private readonly List<LocalNotificationData> localNotifications = [];

    private static GameNotificationsManager? Notes =>
        AppFacade.Instance.GetManager<GameNotificationsManager>(ManagerName.GameNotifications);

    // Scripts call these two; there is nothing to do.

    public static void SetMainActivityClassName(string name) { }

    public static void SetNotifyIconSmall(string name) { }

    /// <summary>Adds a reminder at a time of the day.</summary>
    public void AddLocalNotificatoin(TableHandle lt)
    {
        var data = new LocalNotificationData(lt);
        localNotifications.Add(data);
        Write(
            $"AddLocalNotificatoin id:{data.id}, title:{data.title}, localNotification size:{localNotifications.Count}"
        );
        NotificationMessage(data);
    }

    /// <summary>Schedules all reminders again.</summary>
    public void RegisterNotificationMessages() => localNotifications.ForEach(NotificationMessage);

    /// <summary>Clears the reminders, but not the notifications that come after a delay.</summary>
    public void ClearLocalNotificatoins()
    {
        Notes?.CancelReminders();
        localNotifications.Clear();
    }

    public void CancelAllNotifications()
    {
        Write("CancelAllNotifications");
        Notes?.CancelAll();
        localNotifications.Clear();
    }

    public void CancelNotification(int id)
    {
        Write($"CancelNotification id:{id}");
        Notes?.Cancel(id);
        localNotifications.RemoveAll(data => data.id == id);
    }

    /// <param name="delay">In seconds.</param>
    public void SendNotificatoin(int id, string title, string message, int delay)
    {
        Notes?.Schedule(new(id, title, message, Notes.Now.AddSeconds(delay)) { IsDelayed = true });
        Write($"SendNotificatoin id:{id}, title:{title}, message:{message}, delay:{delay}");
    }

    /// <param name="delay">Seconds before the first time.</param>
    /// <param name="timeout">Seconds between repetitions; 0 for a notification that comes once.</param>
    public void SendRepeatNotificatoin(int id, string title, string message, int delay, int timeout)
    {
        Notes?.Schedule(
            new(id, title, message, Notes.Now.AddSeconds(delay))
            {
                IsDelayed = true,
                Interval = TimeSpan.FromSeconds(timeout),
            }
        );
        Write($"SendRepeatNotificatoin id:{id}, title:{title}, message:{message}, delay:{delay}, timeout:{timeout}");
    }

    private static void NotificationMessage(LocalNotificationData data)
    {
        if (Notes is not { } notes)
            return;
        DateTime time = data.NextTime(notes.Now);
        notes.Schedule(
            new(data.id, data.title, data.message, time)
            {
                Group = data.channelId == "" ? GameNotificationsManager.DefaultGroup : data.channelId,
                SmallIcon = data.smallIcon,
                LargeIcon = data.largeIcon,
                BadgeNumber = data.badgeNumber == 0 ? null : data.badgeNumber,
            }
        );
        Write($"NotificationMessage id:{data.id}, time:{time:yyyy-MM-dd HH:mm:ss}");
    }

    private static void Write(string text) => Log.Info("[PushNotificationManager] " + text);
}
