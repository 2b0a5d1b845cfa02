using Engine;

namespace Korvane;

/// <summary>An object that can go back to its type's <see cref="ObjectPool{T}"/>.</summary>
public interface IPooledObject
{
    void OnEnterPool();
}

/// <summary>Short-lived objects of one type, kept for reuse: last in, first out. Main thread only.</summary>
public static class ObjectPool<T>
    where T : class, IPooledObject, new()
{
    private static readonly Stack<T> pool = new();
    private static readonly HashSet<T> pooled = new(ReferenceEqualityComparer.Instance);

    static ObjectPool() => World.Changed += Clear;

    public static int size => pool.Count;

    public static T Claim()
    {
        if (!pool.TryPop(out T? obj))
            return new();
        pooled.Remove(obj);
        return obj;
    }

    public static void Release(T obj)
    {
        if (!pooled.Add(obj))
        {
            Log.Warning(
                $"The object [{typeof(T)}] is released even though it is in the pool. Are you releasing it twice?"
            );
            return;
        }
        obj.OnEnterPool();
        pool.Push(obj);
    }

    /// <summary>Fills the pool until it has at least that many objects.</summary>
    public static void Warmup(int count)
    {
        var objects = new T[count];
        for (int i = 0; i < count; i++)
            objects[i] = Claim();
        foreach (T obj in objects)
            Release(obj);
    }

    public static void Clear()
    {
        pool.Clear();
        pooled.Clear();
    }
}
