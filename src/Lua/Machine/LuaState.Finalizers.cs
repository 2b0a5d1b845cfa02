using System.Collections.Concurrent;

namespace Lua;

public sealed partial class LuaState
{
    /// <summary>Proxies that the collector found unused; it does so on a thread of its own.</summary>
    private readonly ConcurrentQueue<Proxy> unused = new();

    internal void Finalize(Proxy proxy) => unused.Enqueue(proxy);

    /// <summary>Calls the script functions that wait for objects to be collected.</summary>
    internal void RunFinalizers(bool wait)
    {
        if (wait)
            GC.WaitForPendingFinalizers();
        while (unused.TryDequeue(out var proxy))
        {
            LuaValue handler = proxy.Metatable?.GetString(Names.Finalizer) ?? default;
            if (!handler.IsNil)
                Call(handler, LuaValue.FromObject(proxy));
        }
    }
}
