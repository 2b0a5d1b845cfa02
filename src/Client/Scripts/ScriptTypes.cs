using Engine;
using Lua;

/// <summary>
/// What scripts may use of the client: the public members of these types. Nothing else is open to them. Each topic has a file
/// with its own list, which grows with what is built there.
/// </summary>
public static partial class ScriptTypes
{
    private static readonly Type[][] topics =
    [
        Scenes,
        Numbers,
        GameData,
        Characters,
        Combat,
        Battles,
        Pickups,
        Picture,
        Panels,
        Network,
        Packs,
        Services,
        Tools,
    ];

    private static readonly HashSet<Type> all = [.. topics.SelectMany(static topic => topic)];

    internal static IReadOnlyCollection<Type> All => all;

    public static bool Contains(Type type) => all.Contains(type);

    public static void Register(Binder binder)
    {
        foreach (Type type in all)
            binder.Register(type);
        // It calls methods of any component.
        binder.Hide(typeof(SceneObject), nameof(SceneObject.SendMessage));
        // It writes any file that it is told; the game's own store is in GameSettings.
        binder.Hide(typeof(Preferences), System.Reflection.ConstructorInfo.ConstructorName);
        binder.Hide(typeof(Preferences), nameof(Preferences.TryTakeTurn));
    }
}
