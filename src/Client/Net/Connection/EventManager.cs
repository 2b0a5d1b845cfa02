using Engine;

namespace Korlink;

/// <summary>Gets the data that a server sent, and the id of the request that it answers.</summary>
public delegate void MessageHandler(object? data, uint id);

/// <summary>Passes the messages of a connection to the callbacks of requests and the listeners of routes.</summary>
public sealed class EventManager
{
    private readonly Dictionary<uint, MessageHandler> callBackMap = [];
    private readonly Dictionary<string, OrderedDictionary<uint, MessageHandler>> eventMap = [];

    public int RouteCount => eventMap.Count;

    /// <summary>Registers the callback for a request's answer. Without an id there will be no answer.</summary>
    public void AddCallBack(uint id, MessageHandler? callback)
    {
        if (id != 0 && callback != null)
            callBackMap.Add(id, callback);
    }

    public void InvokeCallBack(uint id, object? data)
    {
        if (callBackMap.Remove(id, out MessageHandler? callback))
            Tell(callback, data, id, "The answer to a request");
    }

    /// <summary>Adds a listener to a route. The caller chooses the id by which the listener is removed.</summary>
    public void AddOnEvent(string eventName, uint callbackID, MessageHandler callback)
    {
        if (!eventMap.TryGetValue(eventName, out OrderedDictionary<uint, MessageHandler>? handlers))
            eventMap[eventName] = handlers = [];
        if (!handlers.TryAdd(callbackID, callback))
            Log.Warning($"RegistNetEvent:{eventName} failed, because it's already registed!");
    }

    public void RemoveOnEvent(string eventName, uint callbackID) =>
        eventMap.GetValueOrDefault(eventName)?.Remove(callbackID);

    /// <summary>Listeners may be added and removed meanwhile; an exception in one doesn't stop the others.</summary>
    public void InvokeOnEvent(string route, object? data)
    {
        if (!eventMap.TryGetValue(route, out OrderedDictionary<uint, MessageHandler>? handlers))
        {
            Log.Info($"route[{route}] does not have event bounded.");
            return;
        }
        foreach (MessageHandler handler in handlers.Values.ToArray())
            Tell(handler, data, 0, route);
    }

    /// <summary>Replaces the listeners with another connection's. The two share the lists of these routes.</summary>
    public void CopyEventMap(EventManager source)
    {
        eventMap.Clear();
        foreach ((string route, OrderedDictionary<uint, MessageHandler> handlers) in source.eventMap)
            eventMap.Add(route, handlers);
    }

    /// <summary>Calls a handler; an exception is logged without the data, which may contain tokens.</summary>
    internal static void Tell(MessageHandler handler, object? data, uint id, string origin) =>
        Guard.Run(origin, (handler, data, id), static (_, call) => call.handler(call.data, call.id));
}
