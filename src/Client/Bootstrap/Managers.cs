using Engine;
using Korvane;
using KvPackSystem;

/// <summary>
/// The managers that live as long as the game, in the order in which they begin. One with data of its own stands in the
/// template "Managers" instead.
/// </summary>
public static class Managers
{
    private static readonly Entry[] All =
    [
        Of<ThreadManager>(),
        Of<ObjectPoolManager>(),
        Of<LuaManager>(),
        Of<PanelManager>(),
        Of<ResourceManager>() with
        {
            ServesLoneScenes = true,
        },
        Of<KorlinkClientManager>(),
        Of<GameCenterManager>() with
        {
            IsWanted = static () => World.Current.Input.Platform == PlatformKind.IPhone,
        },
        Of<HTMLManager>(),
        Of<DispatcherEx>(),
        Of<AnimationTransitionManager>() with
        {
            ServesLoneScenes = true,
        },
        Of<ConfigLoader>() with
        {
            ServesLoneScenes = true,
        },
        Of<ResourceUpdater>(),
        Of<GameStatusManager>() with
        {
            ServesLoneScenes = true,
        },
        Of<PushNotificationManager>() with
        {
            ServesLoneScenes = true,
        },
        Of<GameNotificationsManager>() with
        {
            ServesLoneScenes = true,
        },
        Of<LauncherManager>(),
        // Goes on with the start.
        Of<GameManager>() with
        {
            ServesLoneScenes = true,
            IsWanted = static () => GameManager.Instance == null,
        },
    ];

    /// <param name="ServesLoneScenes">Scenes that are opened by themselves, without the game's start, have it too.</param>
    private readonly record struct Entry(Action Add, Func<bool> IsWanted, bool ServesLoneScenes);

    public static void AddAll() => Add(All);

    /// <summary>Adds what scenes need that are opened by themselves.</summary>
    public static void AddForLoneScene() => Add(All.Where(static entry => entry.ServesLoneScenes));

    private static void Add(IEnumerable<Entry> entries)
    {
        foreach (Entry entry in entries)
        {
            if (entry.IsWanted())
                entry.Add();
        }
    }

    private static Entry Of<T>()
        where T : Component, new() => new(static () => AppFacade.Instance.AddManager<T>(), static () => true, false);
}
