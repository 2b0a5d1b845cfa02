using Engine;
using KvPool;

namespace KvPackSystem;

/// <summary>A pool of reusable instances, which can be created in advance and are numbered on creation.</summary>
public class ObjectPool<T>
    where T : class, new()
{
    private readonly Stack<T> inactive = new();
    private readonly Action<T>? actionOnGet;
    private readonly Action<T>? actionOnRelease;
    private readonly Action<T, int>? actionOnInit;

    /// <param name="actionOnInit">
    /// Gets a new instance and its number. Those created in advance count from 0; for a later one it is the number of
    /// instances created so far, itself included.
    /// </param>
    /// <param name="count">How many instances are created in advance.</param>
    public ObjectPool(Action<T>? actionOnGet, Action<T>? actionOnRelease, Action<T, int>? actionOnInit, int count)
    {
        this.actionOnGet = actionOnGet;
        this.actionOnRelease = actionOnRelease;
        this.actionOnInit = actionOnInit;
        Warmup(count);
    }

    /// <summary>How many objects the pool has ever made.</summary>
    public int countAll { get; private set; }
    public int countActive => countAll - countInactive;
    public int countInactive => inactive.Count;

    public T Get()
    {
        if (!inactive.TryPop(out T? element))
        {
            element = new();
            countAll++;
            actionOnInit?.Invoke(element, countAll);
        }
        actionOnGet?.Invoke(element);
        return element;
    }

    /// <summary>Ignores an instance that was already released: otherwise two callers would get the same one.</summary>
    public void Release(T element)
    {
        if (inactive.Contains(element))
        {
            Log.Warning("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        actionOnRelease?.Invoke(element);
        inactive.Push(element);
    }

    public void Warmup(int count)
    {
        for (int i = 0; i < count; i++)
        {
            var element = new T();
            countAll++;
            actionOnGet?.Invoke(element);
            actionOnInit?.Invoke(element, i);
            Release(element);
        }
    }
}

/// <summary>Lends out empty lists.</summary>
public static class ListPool<T>
{
    public static List<T> Get() => KvPool.ListPool<T>.Get();

    public static void Release(List<T> list) => KvPool.ListPool<T>.Release(list);
}

/// <summary>Lends out empty sets, for other rooms.</summary>
public static class HashSetPool<T>
{
    public static HashSet<T> Get() => KvPool.HashSetPool<T>.Get();

    public static void Release(HashSet<T> set) => KvPool.HashSetPool<T>.Release(set);
}
