using System.Collections.Concurrent;

namespace Lua;

public sealed partial class LuaState
{
    /// <summary>Proxies that the collector found unused; it does so on a thread of its own.</summary>
    private readonly ConcurrentQueue<Proxy> unused = new();

    /// <summary>Asked before every call, which the queue itself would slow down.</summary>
    private volatile bool hasUnused;

    /// <summary>Whether finalizers of scripts still run: one that takes too long ends that.</summary>
    private volatile bool runsFinalizers = true;

    internal void Finalize(Proxy proxy)
    {
        if (!runsFinalizers)
            return;
        unused.Enqueue(proxy);
        hasUnused = true;
    }

    /// <summary>The call that comes next isn't to blame for their errors, and has all its steps and time.</summary>
    private void RunFinalizersBetweenCalls()
    {
        try
        {
            RunFinalizers();
        }
        catch (LuaException error)
        {
            Output($"Error in a finalizer: {error.Message}");
        }
        RenewLimits();
    }

    /// <summary>Calls the script functions that wait for objects to be collected.</summary>
    internal void RunFinalizers()
    {
        hasUnused = false;
        HostCalls++; // They share one set of limits.
        try
        {
            while (unused.TryDequeue(out var proxy))
            {
                LuaValue handler = proxy.Metatable?.GetString(Names.Finalizer) ?? default;
                if (!handler.IsNil)
                    Call(handler, LuaValue.FromObject(proxy));
            }
        }
        catch (LuaLimitException)
        {
            // Later calls shouldn't have to bear the rest of them.
            runsFinalizers = false;
            unused.Clear();
            throw;
        }
        finally
        {
            HostCalls--;
        }
    }
}
