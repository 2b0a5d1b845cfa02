namespace Lua;

/// <summary>
/// An empty object with a metatable of its own, made by the script function <c>newproxy</c>. When nobody refers to it any
/// more, the metatable's field <c>__gc</c> is called.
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
