/*
 * Passes requests about scene objects, food and grass on to the room in BaseRoom.current, so that
 * callers need neither a room reference nor a null check. Without a current room, lookups give
 * null, the list getters give an empty list and the other calls do nothing. Both searches for
 * scene objects end in Miss, which can log the failure.
 */
using Engine;

// Access to the scene's objects, food and grass.
public static partial class RoomStatic
{
    /// <summary>
    /// Handed out by GetFoods when there is no room. The one instance is shared, so a caller that
    /// added to it would change what later callers get.
    /// </summary>
    private static readonly List<Food> emptyFoodList = [];
    private static readonly List<CloakGrass> emptyGrassList = [];

    public static Transform? GetSceneRoot() => BaseRoom.current?.GetSceneRoot();

    /// <summary>
    /// Logs a miss only on request, and not at all without a room.
    /// </summary>
    public static SceneObject? FindSceneObject(string? name, bool activeOnly = false, bool logOnMiss = false)
    {
        if (BaseRoom.current is not { } room)
            return null;
        SceneObject? found = room.FindSceneObject(name, activeOnly);
        return found ?? Miss(name, room.SceneObject, logOnMiss);
    }

    public static void FindSceneObjects(
        IEnumerable<string> objectNames,
        List<SceneObject> objects,
        bool activeOnly = false
    ) => BaseRoom.current?.FindSceneObjects(objectNames, objects, activeOnly);

    /// <summary>
    /// Needs no room. A root that is null or no longer alive gives null without a warning, even if
    /// logOnMiss is set.
    /// </summary>
    public static SceneObject? FindChild(
        SceneObject? root,
        string name,
        bool activeOnly = false,
        bool logOnMiss = false
    ) => root.IsAlive() ? SceneObjects.FindChild(root, name, activeOnly) ?? Miss(name, root, logOnMiss) : null;

    /// <inheritdoc cref="BaseRoom.AttachToScene"/>
    public static void AttachToScene(SceneObject go, string? parentName = null) =>
        BaseRoom.current?.AttachToScene(go, parentName);

    public static void AddFood(Food food) => BaseRoom.current?.Foods.Add(food);

    public static void RemoveFood(Food food) => BaseRoom.current?.Foods.Remove(food);

    /// <inheritdoc cref="RoomFoods.Get"/>
    public static List<Food> GetFoods(EFoodType needFoodType = EFoodType.None) =>
        BaseRoom.current?.Foods.Get(needFoodType) ?? emptyFoodList;

    public static void SortFoods(Comparison<Food> comparison) => BaseRoom.current?.Foods.Sort(comparison);

    public static Transform? GetFoodTarget(int networkID) => BaseRoom.current?.Foods.Find(networkID)?.Transform;

    public static void AddGrass(CloakGrass grass) => BaseRoom.current?.AddGrass(grass);

    public static List<CloakGrass> GetGrasses() => BaseRoom.current?.GetGrasses() ?? emptyGrassList;

    public static Transform? GetGrassTarget(string transName) => BaseRoom.current?.GetGrassTarget(transName);

    /// <summary>
    /// Asks Room.current, unlike the other members, which use BaseRoom.current.
    /// </summary>
    public static void InitSceneCamera() => Room.current?.InitSceneCamera();

    /// <summary>
    /// Returns null in any case, so that it can stand to the right of ?? as the result of a failed
    /// search.
    /// </summary>
    private static SceneObject? Miss(string? name, SceneObject root, bool logOnMiss)
    {
        if (logOnMiss)
            Log.Warning($"Cannot find scene object [{name}] in [{root.Name}]");
        return null;
    }
}
