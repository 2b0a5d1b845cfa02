using System.Reflection;
using Engine;
using Lua;

/// <summary>
/// The types whose public members scripts may use; they have no access to any others. Each topic has a file with its
/// own list.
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

    private static readonly FieldInfo[] slots =
    [
        .. all.SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public))
            .Where(static field =>
                !field.IsInitOnly
                && !field.IsLiteral
                && (
                    field.FieldType.IsAssignableTo(typeof(Delegate))
                    || field.FieldType == typeof(FunctionHandle)
                    || field.FieldType == typeof(TableHandle)
                )
            ),
    ];

    static ScriptTypes() => World.Changed += EmptySlots;

    internal static IReadOnlyCollection<Type> All => all;

    public static bool Contains(Type type) => all.Contains(type);

    public static void Register(Lua.Binder binder)
    {
        foreach (Type type in all)
            binder.Register(type);
        // Hidden, since it can call methods of any component.
        binder.Hide(typeof(SceneObject), nameof(SceneObject.SendMessage));
        // Hidden, since it can write any file. Scripts use the game's own store, which is in GameSettings.
        binder.Hide(typeof(Preferences), ConstructorInfo.ConstructorName);
        binder.Hide(typeof(Preferences), nameof(Preferences.TryTakeTurn));
    }

    /// <summary>Clears the functions and tables that scripts have put into static fields.</summary>
    private static void EmptySlots()
    {
        foreach (FieldInfo slot in slots)
            slot.SetValue(null, null);
    }
}
