namespace Lockstep.Util;

/// <summary>An object that a <see cref="Pool{T}"/> takes back.</summary>
public interface IRecyclable
{
    void OnReuse();
    void OnRecycle();
}

/// <summary>An object that needs no preparation for its next use.</summary>
public class BaseRecyclable : IRecyclable
{
    public virtual void OnReuse() { }

    public virtual void OnRecycle() { }

    public override string ToString() => JsonUtil.ToJson(this);
}

/// <summary>Keeps returned objects for their next use.</summary>
public static class Pool<T>
    where T : class, IRecyclable, new()
{
    private static readonly Stack<T> pool = new();

    public static T Get()
    {
        if (!pool.TryPop(out T? val))
            return new();
        val.OnReuse();
        return val;
    }

    public static void Return(T? val)
    {
        if (val == null)
            return;
        val.OnRecycle();
        pool.Push(val);
    }
}

public static class Pool
{
    public static T Get<T>()
        where T : class, IRecyclable, new() => Pool<T>.Get();

    public static void Return<T>(T? val)
        where T : class, IRecyclable, new() => Pool<T>.Return(val);
}
