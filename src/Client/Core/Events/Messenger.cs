using Engine;
using Lockstep;

public delegate void Callback();
public delegate void Callback<T>(T a);
public delegate void Callback<T, U>(T a, U b);
public delegate void Callback<T, U, V>(T a, U b, V c);

/// <summary>
/// The game's event bus: a broadcast calls all listeners of the event's name, in the order of their registration. Main
/// thread only.
/// </summary>
/// <remarks>
/// Only the number of arguments is the same for all listeners of an event. Arguments of a wrong type and exceptions in
/// a listener reach the broadcaster. But while a room's clock runs, a broadcast may be part of the simulation, which
/// must go on alike on all clients whatever their panels and scripts do: each fault is logged then, and the other
/// listeners are still called.
/// </remarks>
public static partial class Messenger
{
    /// <summary>A listener has other arguments than its event.</summary>
    public class ListenerException(string message) : Exception(message);

    /// <summary>All listeners have other arguments than the broadcast.</summary>
    public class BroadcastException(string message) : Exception(message);

    /// <summary>
    /// A handler as registered, and a wrapper of it that takes untyped arguments. A broadcast of the handler's own
    /// types calls the handler directly, which avoids boxing.
    /// </summary>
    private readonly record struct Listener(Delegate Handler, Delegate Untyped, Lifetime? Lifetime)
    {
        public bool IsOver => Lifetime is { IsOver: true };

        public override string ToString() => $"{Handler.Method.DeclaringType}.{Handler.Method.Name}";
    }

    // The arrays are replaced, never changed, so that listeners can be added and removed during a broadcast.
    private static readonly Dictionary<string, Listener[]> events = [];
    private static readonly HashSet<string> permanentEvents = [];

    static Messenger()
    {
        World.SceneUnloaded += RemoveOver;
        World.Changed += static () =>
        {
            events.Clear();
            permanentEvents.Clear();
        };
    }

    public static void AddListener(string eventType, Callback handler) => Add(eventType, handler);

    public static void AddListener<T>(string eventType, Callback<T> handler) => Add(eventType, handler);

    public static void AddListener<T, U>(string eventType, Callback<T, U> handler) => Add(eventType, handler);

    public static void AddListener<T, U, V>(string eventType, Callback<T, U, V> handler) => Add(eventType, handler);

    /// <summary>Takes out the latest registration of an equal handler.</summary>
    public static void RemoveListener(string eventType, Callback handler) => Remove<Callback>(eventType, handler);

    public static void RemoveListener<T>(string eventType, Callback<T> handler) =>
        Remove<Callback<object?>>(eventType, handler);

    public static void RemoveListener<T, U>(string eventType, Callback<T, U> handler) =>
        Remove<Callback<object?, object?>>(eventType, handler);

    public static void RemoveListener<T, U, V>(string eventType, Callback<T, U, V> handler) =>
        Remove<Callback<object?, object?, object?>>(eventType, handler);

    public static void Broadcast(string eventType) =>
        Tell<Callback, int>(eventType, 0, static (listener, _) => ((Callback)listener.Handler)());

    public static void Broadcast<T>(string eventType, T a) =>
        Tell<Callback<object?>, T>(
            eventType,
            a,
            static (listener, a) =>
            {
                if (listener.Handler is Callback<T> handler)
                    handler(a);
                else
                    ((Callback<object?>)listener.Untyped)(a);
            }
        );

    public static void Broadcast<T, U>(string eventType, T a, U b) =>
        Tell<Callback<object?, object?>, (T a, U b)>(
            eventType,
            (a, b),
            static (listener, all) =>
            {
                if (listener.Handler is Callback<T, U> handler)
                    handler(all.a, all.b);
                else
                    ((Callback<object?, object?>)listener.Untyped)(all.a, all.b);
            }
        );

    public static void Broadcast<T, U, V>(string eventType, T a, U b, V c) =>
        Tell<Callback<object?, object?, object?>, (T a, U b, V c)>(
            eventType,
            (a, b, c),
            static (listener, all) =>
            {
                if (listener.Handler is Callback<T, U, V> handler)
                    handler(all.a, all.b, all.c);
                else
                    ((Callback<object?, object?, object?>)listener.Untyped)(all.a, all.b, all.c);
            }
        );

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
            Log.Info($"\t\t\t{eventType}\t\t{string.Join(", ", listeners)}");
        Log.Info("\n");
    }

    private static void Add(string eventType, Callback handler, Lifetime? lifetime = null) =>
        Add(eventType, new Listener(handler, handler, lifetime));

    private static void Add<T>(string eventType, Callback<T> handler, Lifetime? lifetime = null) =>
        Add(eventType, new Listener(handler, (Callback<object?>)(a => handler((T)a!)), lifetime));

    private static void Add<T, U>(string eventType, Callback<T, U> handler, Lifetime? lifetime = null) =>
        Add(eventType, new Listener(handler, (Callback<object?, object?>)((a, b) => handler((T)a!, (U)b!)), lifetime));

    private static void Add<T, U, V>(string eventType, Callback<T, U, V> handler, Lifetime? lifetime = null) =>
        Add(
            eventType,
            new Listener(
                handler,
                (Callback<object?, object?, object?>)((a, b, c) => handler((T)a!, (U)b!, (V)c!)),
                lifetime
            )
        );

    private static void Add(string eventType, Listener added)
    {
        Listener[] listeners = Array.FindAll(events.GetValueOrDefault(eventType, []), static known => !known.IsOver);
        if (listeners.Length > 0 && listeners[0].Untyped.GetType() != added.Untyped.GetType())
        {
            string fault =
                $"Attempting to add listener with inconsistent signature for event type {eventType}. Current listeners "
                + $"have type {listeners[0].Untyped.GetType()} and listener being added has type {added.Handler.GetType()}";
            // Only logged during a fight: the wrong listener may be the earlier one, such as a panel's.
            if (!RoomClock.IsRunning)
                throw new ListenerException(fault);
            Log.Warning($"{fault}, callstack: {ScriptHelp.Stack()}");
        }
        events[eventType] = [.. listeners, added];
    }

    private static void Remove<TSignature>(string eventType, Delegate handler)
        where TSignature : Delegate
    {
        Listener[] listeners = events.GetValueOrDefault(eventType, []);
        if (listeners.Length == 0)
            Log.Warning(
                $"Attempting to remove listener for type \"{eventType}\" but Messenger doesn't know about this event type."
            );
        else if (!Array.Exists(listeners, static listener => listener.IsOver || listener.Untyped is TSignature))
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
            Log.Warning($"Listener not reigstered:{eventType}");
    }

    private static void RemoveOver()
    {
        foreach ((string eventType, Listener[] listeners) in events)
        {
            Listener[] left = Array.FindAll(listeners, static listener => !listener.IsOver);
            if (left.Length == 0)
                events.Remove(eventType);
            else if (left.Length < listeners.Length)
                events[eventType] = left;
        }
    }

    private static void Tell<TSignature, TWhat>(string eventType, TWhat what, Action<Listener, TWhat> tell)
        where TSignature : Delegate
    {
        bool isFight = RoomClock.IsRunning;
        bool isHeard = false;
        bool isForOthers = false;
        foreach (Listener listener in events.GetValueOrDefault(eventType, []))
        {
            if (listener.IsOver)
                continue;
            bool fits = listener.Untyped is TSignature;
            isHeard |= fits;
            isForOthers |= !fits;
            if (!fits || listener.Lifetime is { IsResting: true })
                continue;
            if (isFight)
                Guard.Run(listener, what, tell);
            else
                tell(listener, what);
        }
        if (isForOthers && !isHeard)
            Refuse(eventType, isFight);
    }

    private static void Refuse(string eventType, bool isFight)
    {
        string fault =
            $"Broadcasting message \"{eventType}\" but listeners have a different signature than the broadcaster.";
        if (!isFight)
            throw new BroadcastException(fault);
        Log.Warning(fault);
    }
}
