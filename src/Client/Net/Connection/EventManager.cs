using Engine;

namespace Korlink;

/// <summary>Takes what a server sent, and the number of the request that it answers.</summary>
public delegate void MessageHandler(object? data, uint id);

/// <summary>Whom the messages of a connection concern.</summary>
public sealed class EventManager
{
    private readonly Dictionary<uint, MessageHandler> callBackMap = [];
    private readonly Dictionary<string, OrderedDictionary<uint, MessageHandler>> eventMap = [];

    public int RouteCount => eventMap.Count;

    /// <summary>Waits for the answer to a request; those without a number get none.</summary>
    public void AddCallBack(uint id, MessageHandler? callback)
    {
        if (id != 0 && callback != null)
            callBackMap.Add(id, callback);
    }

    public void InvokeCallBack(uint id, object? data)
    {
        if (callBackMap.Remove(id, out MessageHandler? callback))
            callback(data, id);
    }

    /// <summary>Listens to a route. The callers choose the numbers, to take their handlers out again.</summary>
    public void AddOnEvent(string eventName, uint callbackID, MessageHandler callback)
    {
        if (!eventMap.TryGetValue(eventName, out OrderedDictionary<uint, MessageHandler>? handlers))
            eventMap[eventName] = handlers = [];
        if (!handlers.TryAdd(callbackID, callback))
            Log.Warning($"RegistNetEvent:{eventName} failed, because it's already registed!");
    }

    public void RemoveOnEvent(string eventName, uint callbackID) =>
        eventMap.GetValueOrDefault(eventName)?.Remove(callbackID);

    /// <summary>Handlers may come and go meanwhile; a fault in one costs the others nothing.</summary>
    public void InvokeOnEvent(string route, object? data)
    {
        if (!eventMap.TryGetValue(route, out OrderedDictionary<uint, MessageHandler>? handlers))
        {
            Log.Info($"route[{route}] does not have event bounded.");
            return;
        }
        foreach (MessageHandler handler in handlers.Values.ToArray())
        {
            try
            {
                handler(data, 0);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, route);
            }
        }
    }

    /// <summary>Listens with another connection's handlers. From then on the two share those routes' lists.</summary>
    public void CopyEventMap(EventManager source)
    {
        eventMap.Clear();
        foreach ((string route, OrderedDictionary<uint, MessageHandler> handlers) in source.eventMap)
            eventMap.Add(route, handlers);
    }
}
