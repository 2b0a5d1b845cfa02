namespace Engine;

/// <summary>The spawn pools by name.</summary>
public sealed class SpawnPools
{
    private readonly List<SpawnPool> pools = [];

    /// <summary>The latest pool of that name, if there is one: "Monster" lies on the object "MonsterPool".</summary>
    public SpawnPool? Find(string name) => pools.FindLast(pool => !pool.IsDestroyed && pool.Name == name);

    internal void Add(SpawnPool pool) => pools.Add(pool);

    internal void Remove(SpawnPool pool) => pools.Remove(pool);
}
