namespace Lua;

/// <summary>
/// An empty object with its own metatable, created by the script function <c>newproxy</c>. After it was
/// garbage-collected, the metatable's <c>__gc</c> is called.
/// </summary>
internal sealed class Proxy
{
    private readonly LuaState? state;

    public Proxy(LuaTable? metatable, LuaState? state = null)
    {
        this.state = state;
        Metatable = metatable;
        if (metatable == null)
            GC.SuppressFinalize(this);
    }

    ~Proxy() => state?.Finalize(this);

    public LuaTable? Metatable { get; }
}
