using Engine;
using Korvane;
using KvPackSystem;

/// <summary>
/// The managers that live as long as the game, in the order of their creation. A manager with data of its own is in the
/// template "Managers" instead.
/// </summary>
public static class Managers
{
    private static readonly Entry[] All =
    [
        Of<ThreadManager>(),
        Of<ObjectPoolManager>(),
        Of<LuaManager>(),
        Of<PanelManager>(servesLoneScenes: true),
        Of<ResourceManager>(servesLoneScenes: true),
        Of<KorlinkClientManager>(),
        Of<GameCenterManager>(isWanted: static () => World.Current.Input.Platform == PlatformKind.IPhone),
        Of<HTMLManager>(),
        Of<DispatcherEx>(),
        Of<AnimationTransitionManager>(servesLoneScenes: true),
        Of<ConfigLoader>(), // Lone scenes get it with their packs: its presence says that there are files to read.
        Of<ResourceUpdater>(),
        Of<GameStatusManager>(servesLoneScenes: true),
        Of<PushNotificationManager>(servesLoneScenes: true),
        Of<GameNotificationsManager>(servesLoneScenes: true),
        Of<LauncherManager>(),
        // The last one, since it continues the start-up.
        Of<GameManager>(servesLoneScenes: true, isWanted: static () => GameManager.Instance == null),
    ];

    /// <param name="ServesLoneScenes">Whether scenes that are opened without the game's start-up have it too.</param>
    private readonly record struct Entry(Action Add, bool ServesLoneScenes, Func<bool>? IsWanted);

    public static void AddAll() => Add(All);

    /// <summary>Adds the managers for a scene that is opened by itself.</summary>
    public static void AddForLoneScene() => Add(All.Where(static entry => entry.ServesLoneScenes));

    private static void Add(IEnumerable<Entry> entries)
    {
        foreach (Entry entry in entries)
        {
            if (entry.IsWanted?.Invoke() != false)
                entry.Add();
        }
    }

    private static Entry Of<T>(bool servesLoneScenes = false, Func<bool>? isWanted = null)
        where T : Component, new() => new(static () => AppFacade.Instance.AddManager<T>(), servesLoneScenes, isWanted);
}
