using Engine;

/// <summary>Keeps the looks of players loaded, also between two battles.</summary>
public static class PlayerResourceCache
{
    public static void RegisterCache(int playerID, CustomizationData data) { }

    public static void UnregisterCache(int playerID) { }

    public static SceneObject? GetResourcePrefab(string resName) => null;

    public static void ClearInvalidCaches() { }

    public static void ClearAll() { }
}
