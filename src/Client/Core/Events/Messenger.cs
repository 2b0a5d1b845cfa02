using Engine;

public delegate void Callback();
public delegate void Callback<T>(T a);
public delegate void Callback<T, U>(T a, U b);
public delegate void Callback<T, U, V>(T a, U b, V c);

/// <summary>
/// The game's event bus: whoever broadcasts a name reaches all who listen to it, in the order of their registration.
/// The listeners of one event agree on the number of arguments only; a broadcast whose types don't suit a listener
/// fails there. Main thread only.
/// </summary>
public static class Messenger
{
    public class ListenerException(string message) : Exception(message);

    public class BroadcastException(string message) : Exception(message);

    /// <summary>
    /// A handler as registered, and the same behind untyped arguments. A broadcast of the handler's own types calls it
    /// directly, which boxes nothing.
    /// </summary>
    private readonly record struct Listener(Delegate Handler, Delegate Untyped);

    // An array never changes, so that listeners may come and go during a broadcast.
    private static readonly Dictionary<string, Listener[]> events = [];
    private static readonly HashSet<string> permanentEvents = [];

    public static void AddListener(string eventType, Callback handler) => Add(eventType, handler, handler);

    public static void AddListener<T>(string eventType, Callback<T> handler) =>
        Add(eventType, handler, (Callback<object?>)(a => handler((T)a!)));

    public static void AddListener<T, U>(string eventType, Callback<T, U> handler) =>
        Add(eventType, handler, (Callback<object?, object?>)((a, b) => handler((T)a!, (U)b!)));

    public static void AddListener<T, U, V>(string eventType, Callback<T, U, V> handler) =>
        Add(eventType, handler, (Callback<object?, object?, object?>)((a, b, c) => handler((T)a!, (U)b!, (V)c!)));

    /// <summary>Takes out the latest registration of an equal handler.</summary>
    public static void RemoveListener(string eventType, Callback handler) => Remove<Callback>(eventType, handler);

    public static void RemoveListener<T>(string eventType, Callback<T> handler) =>
        Remove<Callback<object?>>(eventType, handler);

    public static void RemoveListener<T, U>(string eventType, Callback<T, U> handler) =>
        Remove<Callback<object?, object?>>(eventType, handler);

    public static void RemoveListener<T, U, V>(string eventType, Callback<T, U, V> handler) =>
        Remove<Callback<object?, object?, object?>>(eventType, handler);

    public static void Broadcast(string eventType)
    {
        foreach (Listener listener in Find<Callback>(eventType))
            ((Callback)listener.Handler)();
    }

    public static void Broadcast<T>(string eventType, T a)
    {
        foreach (Listener listener in Find<Callback<object?>>(eventType))
        {
            if (listener.Handler is Callback<T> handler)
                handler(a);
            else
                ((Callback<object?>)listener.Untyped)(a);
        }
    }

    public static void Broadcast<T, U>(string eventType, T a, U b)
    {
        foreach (Listener listener in Find<Callback<object?, object?>>(eventType))
        {
            if (listener.Handler is Callback<T, U> handler)
                handler(a, b);
            else
                ((Callback<object?, object?>)listener.Untyped)(a, b);
        }
    }

    public static void Broadcast<T, U, V>(string eventType, T a, U b, V c)
    {
        foreach (Listener listener in Find<Callback<object?, object?, object?>>(eventType))
        {
            if (listener.Handler is Callback<T, U, V> handler)
                handler(a, b, c);
            else
                ((Callback<object?, object?, object?>)listener.Untyped)(a, b, c);
        }
    }

    /// <summary>Keeps the event's listeners through every <see cref="Cleanup"/>.</summary>
    public static void MarkAsPermanent(string eventType) => permanentEvents.Add(eventType);

    public static void Cleanup()
    {
        foreach (string eventType in events.Keys)
        {
            if (!permanentEvents.Contains(eventType))
                events.Remove(eventType);
        }
    }

    public static void PrintEventTable()
    {
        Log.Info("\t\t\t=== MESSENGER PrintEventTable ===");
        foreach ((string eventType, Listener[] listeners) in events.OrderBy(entry => entry.Key, StringComparer.Ordinal))
            Log.Info(
                $"\t\t\t{eventType}\t\t{string.Join(", ", listeners.Select(listener => Describe(listener.Handler)))}"
            );
        Log.Info("\n");
    }

    private static void Add(string eventType, Delegate handler, Delegate untyped)
    {
        Listener[] listeners = events.GetValueOrDefault(eventType, []);
        if (listeners.Length > 0 && listeners[0].Untyped.GetType() != untyped.GetType())
            throw new ListenerException(
                $"Attempting to add listener with inconsistent signature for event type {eventType}. Current listeners "
                    + $"have type {listeners[0].Untyped.GetType()} and listener being added has type {handler.GetType()}"
            );
        events[eventType] = [.. listeners, new(handler, untyped)];
    }

    private static void Remove<TSignature>(string eventType, Delegate handler)
        where TSignature : Delegate
    {
        Listener[] listeners = events.GetValueOrDefault(eventType, []);
        if (listeners.Length == 0)
            Log.Error(
                $"Attempting to remove listener for type \"{eventType}\" but Messenger doesn't know about this event type."
            );
        else if (listeners[0].Untyped is not TSignature)
            throw new ListenerException(
                $"Attempting to remove listener with inconsistent signature for event type {eventType}. Current listeners "
                    + $"have type {listeners[0].Untyped.GetType()} and listener being removed has type {handler.GetType()}"
            );

        int last = Array.FindLastIndex(listeners, listener => listener.Handler.Equals(handler));
        if (last >= 0 && listeners.Length == 1)
            events.Remove(eventType);
        else if (last >= 0)
            events[eventType] = [.. listeners[..last], .. listeners[(last + 1)..]];
        else if (handler is not Callback)
            Log.Error($"Listener not reigstered:{eventType}");
    }

    private static Listener[] Find<TSignature>(string eventType)
        where TSignature : Delegate
    {
        if (!events.TryGetValue(eventType, out Listener[]? listeners))
            return [];
        if (listeners[0].Untyped is not TSignature)
            throw new BroadcastException(
                $"Broadcasting message \"{eventType}\" but listeners have a different signature than the broadcaster."
            );
        return listeners;
    }

    private static string Describe(Delegate handler) => $"{handler.Method.DeclaringType}.{handler.Method.Name}";
}
