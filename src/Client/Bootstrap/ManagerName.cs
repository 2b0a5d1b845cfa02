/*
 * Supplies the keys for Facade.GetManager. AddManager stores a manager under typeof(T).Name, and
 * nameof yields the same text without the namespace, so renaming a type keeps both sides equal. A
 * key that matches no added manager makes the lookup return null.
 */
using Engine;
using Korvane;
using KvPackSystem;

namespace Tarvex;

/// <summary>The names by which scripts and the start-up ask for the long-lived managers: those of their types.</summary>
public static class ManagerName
{
    public const string Thread = nameof(ThreadManager);
    public const string ObjectPool = nameof(ObjectPoolManager);
    public const string Lua = nameof(LuaManager);
    public const string Panel = nameof(PanelManager);
    public const string Resource = nameof(ResourceManager);
    public const string KorlinkClient = nameof(KorlinkClientManager);
    /// <summary>
    /// The Managers table adds this one only on iPhone, so callers must expect null.
    /// </summary>
    public const string GameCenter = nameof(GameCenterManager);
    public const string HTML = nameof(HTMLManager);
    public const string Dispatcher = nameof(DispatcherEx);
    public const string AnimationTransition = nameof(AnimationTransitionManager);
    public const string Config = nameof(ConfigLoader);
    public const string ResourceUpdater = nameof(ResourceUpdater);
    public const string GameStatus = nameof(GameStatusManager);
    public const string PushNotification = nameof(PushNotificationManager);
    public const string GameNotifications = nameof(GameNotificationsManager);
    public const string Launcher = nameof(LauncherManager);
    public const string Game = nameof(GameManager);
    /// <summary>
    /// A literal, not tied to a type, so the compiler doesn't check it.
    /// </summary>
    public const string Network = "NetworkManager";
    public const string Sound = nameof(SoundManager);
}
