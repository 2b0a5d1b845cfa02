using Engine;

/// <summary>
/// Keeps the templates of players' looks loaded for a while after the players have left, so that they can return
/// without loading. Players with the same parts share them.
/// </summary>
public static class PlayerResourceCache
{
    private static readonly Dictionary<int, PlayerCache> playerCaches = [];
    private static readonly Dictionary<string, ResourceCache> resourceCaches = [];
    private static readonly List<int> playerCachesToRemove = [];
    private static readonly List<string> resourceCachesToRemove = [];

    static PlayerResourceCache() =>
        World.Changed += static () =>
        {
            playerCaches.Clear();
            resourceCaches.Clear();
        };

    /// <summary>Caches a player's parts, in place of those that were cached for the same player before.</summary>
    public static void RegisterCache(int playerID, CustomizationData data)
    {
        if (!playerCaches.TryGetValue(playerID, out PlayerCache? player))
            playerCaches.Add(playerID, player = new());
        ReleaseCache(player);
        BuildCache(player, data);
    }

    public static void UnregisterCache(int playerID)
    {
        if (playerCaches.Remove(playerID, out PlayerCache? player))
            ReleaseCache(player);
    }

    public static SceneObject? GetResourcePrefab(string resName) =>
        resourceCaches.GetValueOrDefault(resName)?.prefab.OrNone();

    /// <summary>Removes players whose time has run out, and templates that no player uses any more.</summary>
    public static void ClearInvalidCaches()
    {
        float now = World.Current.Clock.Time;
        foreach ((int playerID, PlayerCache player) in playerCaches)
        {
            if (player.lifetime < now)
                playerCachesToRemove.Add(playerID);
        }
        playerCachesToRemove.ForEach(UnregisterCache);
        playerCachesToRemove.Clear();

        foreach ((string name, ResourceCache resource) in resourceCaches)
        {
            if (!resource.IsValid())
                resourceCachesToRemove.Add(name);
        }
        resourceCachesToRemove.ForEach(static name => resourceCaches.Remove(name));
        resourceCachesToRemove.Clear();
    }

    /// <summary>Destroys all kept templates.</summary>
    public static void ClearAll()
    {
        foreach (ResourceCache resource in resourceCaches.Values)
            resource.prefab.OrNone()?.Destroy();
        playerCaches.Clear();
        resourceCaches.Clear();
    }

    private static void BuildCache(PlayerCache player, CustomizationData data)
    {
        float seconds = (GameGlobalSettings.Instance?.resourceOptions ?? new()).resourceCacheLifetimeInSec;
        player.lifetime = World.Current.Clock.Time + seconds;
        player.head = BuildResourceCache(data.head);
        player.body = BuildResourceCache(data.body);
        player.face = BuildResourceCache(data.face);
        player.ornament = BuildResourceCache(data.ornament);
        player.pet = BuildResourceCache(data.pet);
        foreach (WeaponInfo weapon in data.weapons)
        {
            if (BuildResourceCache(weapon.resName, weapon.prefab) is { } kept)
                player.weapons.Add(kept);
        }
    }

    private static ResourceCache? BuildResourceCache(ResInfo part) => BuildResourceCache(part.resName, part.prefab);

    private static ResourceCache? BuildResourceCache(string? resName, SceneObject? prefab)
    {
        if (string.IsNullOrEmpty(resName) || !prefab.IsAlive())
            return null;
        if (!resourceCaches.TryGetValue(resName, out ResourceCache? resource))
            resourceCaches.Add(resName, resource = new(resName, prefab));
        return resource.GetRef();
    }

    private static void ReleaseCache(PlayerCache player)
    {
        player.head?.Release();
        player.body?.Release();
        player.face?.Release();
        player.ornament?.Release();
        player.pet?.Release();
        player.head = player.body = player.face = player.ornament = player.pet = null;
        player.weapons.ForEach(static weapon => weapon.Release());
        player.weapons.Clear();
    }

    /// <summary>A cached template, with the number of players' parts that use it.</summary>
    public sealed class ResourceCache(string resName, SceneObject prefab)
    {
        public readonly string resName = resName;
        public readonly SceneObject prefab = prefab;
        public int refCount;

        public ResourceCache GetRef()
        {
            refCount++;
            return this;
        }

        public void Release() => refCount--;

        public bool IsValid() => refCount > 0;
    }

    /// <summary>The cached parts of one player.</summary>
    public sealed class PlayerCache
    {
        /// <summary>The game time in seconds at which the parts are released.</summary>
        public float lifetime;
        public ResourceCache? head;
        public ResourceCache? body;
        public ResourceCache? face;
        public ResourceCache? ornament;
        public ResourceCache? pet;
        public readonly List<ResourceCache> weapons = [];
    }
}
