namespace KvPool;

/// <summary>A pool of reusable instances, with callbacks for handing one out and taking it back.</summary>
public class ObjectPool<T>(Action<T>? actionOnGet, Action<T>? actionOnRelease)
    : KvPackSystem.ObjectPool<T>(actionOnGet, actionOnRelease, actionOnInit: null, count: 0)
    where T : class, new();

/// <summary>Lends out empty lists.</summary>
public static class ListPool<T>
{
    private static readonly ObjectPool<List<T>> s_ListPool = new(null, static list => list.Clear());

    public static List<T> Get() => s_ListPool.Get();

    public static void Release(List<T> toRelease) => s_ListPool.Release(toRelease);
}

/// <summary>Lends out empty sets, for other rooms.</summary>
public static class HashSetPool<T>
{
    private static readonly ObjectPool<HashSet<T>> s_ListPool = new(null, static set => set.Clear());

    public static HashSet<T> Get() => s_ListPool.Get();

    public static void Release(HashSet<T> toRelease) => s_ListPool.Release(toRelease);
}
