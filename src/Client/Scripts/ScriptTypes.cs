using System.Reflection;
using Engine;
using Lua;

/// <summary>
/// The types whose public members scripts may use; they have no access to any others. Each topic has a file with its
/// own list.
/// </summary>
public static partial class ScriptTypes
{
    private static readonly HashSet<Type> all = [.. Topics.SelectMany(static topic => topic.Types)];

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

    /// <summary>In the order of docs/scripts.md.</summary>
    internal static (string Title, Type[] Types)[] Topics =>
        [
            ("The fight", Battles),
            ("Characters", Characters),
            ("Attacks, skills and effects", Combat),
            ("Food and loot", Pickups),
            ("Tables and settings", GameData),
            ("Cameras, effects and sounds", Picture),
            ("Scenes", Scenes),
            ("Panels", Panels),
            ("Widgets", Widgets),
            ("Tools", Tools),
            ("Numbers", Numbers),
            ("Packs", Packs),
            ("Connections", Network),
            ("Publishers and devices", Services),
        ];

    internal static IReadOnlyCollection<Type> All => all;

    public static bool Contains(Type type) => all.Contains(type);

    public static void Register(Lua.Binder binder)
    {
        foreach (Type type in all)
            binder.Register(type);
        Lua.Binder.AcceptNumbers(ReadNumber);
        // Hidden, since it can call methods of any component.
        binder.Hide(typeof(SceneObject), nameof(SceneObject.SendMessage));
        // Hidden, since it can write any file. Scripts use the game's own store, which is in GameSettings.
        binder.Hide(typeof(Preferences), ConstructorInfo.ConstructorName);
        binder.Hide(typeof(Preferences), nameof(Preferences.TryTakeTurn));
        // Hidden, since it comes on any thread. Scripts listen to Log.WrittenOnMainThread.
        binder.Hide(typeof(Log), $"add_{nameof(Log.Written)}");
        binder.Hide(typeof(Log), $"remove_{nameof(Log.Written)}");
    }

    /// <summary>Clears the functions and tables that scripts have put into static fields.</summary>
    private static void EmptySlots()
    {
        foreach (FieldInfo slot in slots)
            slot.SetValue(null, null);
    }
}
