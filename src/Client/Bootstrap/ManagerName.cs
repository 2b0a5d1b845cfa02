using Engine;
using KvPackSystem;

namespace Tarvex;

/// <summary>The names of the long-lived managers.</summary>
public static class ManagerName
{
    public const string Thread = "ThreadManager";
    public const string ObjectPool = "ObjectPoolManager";
    public const string Lua = "LuaManager";
    public const string Panel = "PanelManager";
    public const string Resource = "ResourceManager";
    public const string KorlinkClient = "KorlinkClientManager";
    public const string GameCenter = "GameCenterManager";
    public const string HTML = "HTMLManager";
    public const string Dispatcher = "DispatcherEx";
    public const string AnimationTransition = "AnimationTransitionManager";
    public const string Config = "ConfigLoader";
    public const string ResourceUpdater = "ResourceUpdater";
    public const string GameStatus = "GameStatusManager";
    public const string PushNotification = "PushNotificationManager";
    public const string GameNotifications = "GameNotificationsManager";
    public const string Launcher = "LauncherManager";
    public const string Game = "GameManager";
    public const string Network = "NetworkManager";
    public const string Sound = "SoundManager";
}
