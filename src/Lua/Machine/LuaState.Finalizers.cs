using System.Collections.Concurrent;

namespace Lua;

public sealed partial class LuaState
{
    /// <summary>Proxies that were garbage-collected, added by the finalizer thread.</summary>
    private readonly ConcurrentQueue<Proxy> unused = new();

    /// <summary>Whether <see cref="unused"/> has entries; a flag, since it is checked before every call.</summary>
    private volatile bool hasUnused;

    /// <summary>False after a finalizer has exceeded the limits; no more of them run then.</summary>
    private volatile bool runsFinalizers = true;

    internal void Finalize(Proxy proxy)
    {
        if (!runsFinalizers)
            return;
        unused.Enqueue(proxy);
        hasUnused = true;
    }

    /// <summary>Runs finalizers before a call, which isn't affected by their errors and steps.</summary>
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
        HostCalls++; // All finalizers share one set of limits.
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
            // Otherwise the remaining finalizers would slow down later calls too.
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
