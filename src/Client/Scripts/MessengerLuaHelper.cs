/*
 * Lets script functions take part in the Messenger bus, which works with typed delegates.
 * AddListener wraps a function in a callback for its number of arguments, puts that on the bus and
 * records the pair in listeners. The record is what makes removal possible, since the bus has to
 * be given the same delegate again. Listeners for a single broadcast go to the bus without a
 * record and take themselves off. Broadcasts go straight to the bus.
 */
using Engine;
using KvPackSystem;
using Lua;

/// <summary>The event bus for scripts.</summary>
public static class MessengerLuaHelper
{
    /// <param name="callback">The handler that is registered with the bus.</param>
    public record ListenerContext(FunctionHandle luaFunction, Delegate callback, int numArgs, TableHandle? obj);

    // By event. Empty lists are removed.
    private static readonly Dictionary<string, List<ListenerContext>> listeners = [];

    /// <summary>
    /// Empties the dictionary instead of replacing it, so this one subscription stays valid for
    /// every later change.
    /// </summary>
    static MessengerLuaHelper() => World.Changed += listeners.Clear;

    public static void Broadcast(string message) => Messenger.Broadcast(message);

    /// <summary>
    /// The argument is passed as object, which fits the Callback&lt;object?&gt; that MakeCallback
    /// builds for one argument.
    /// </summary>
    public static void Broadcast(string message, object? arg1) => Messenger.Broadcast(message, arg1);

    public static void Broadcast(string message, object? arg1, object? arg2) =>
        Messenger.Broadcast(message, arg1, arg2);

    public static void Broadcast(string message, object? arg1, object? arg2, object? arg3) =>
        Messenger.Broadcast(message, arg1, arg2, arg3);

    /// <summary>A function can listen to an event once, with whatever receiver.</summary>
    /// <param name="numArgs">How many arguments the event has; no event has more than 3.</param>
    /// <param name="self">Comes before the event's arguments; see <see cref="RemoveListenersByReceiver"/>.</param>
    public static void AddListener(string type, int numArgs, FunctionHandle f, TableHandle? self = null)
    {
        // With a receiver, an event with the arguments 5 and 7 calls f(self, 5, 7); without one,
        // f(5, 7).
        Delegate? callback = MakeCallback(
            type,
            numArgs,
            self == null ? arguments => f.Call(arguments) : arguments => f.Call([self, .. arguments])
        );
        // Null means that numArgs was outside 0 to 3, which MakeCallback has logged already.
        if (callback == null)
            return;
        // Has to come before the bus is touched: a second entry would run the function twice, and
        // RemoveListener would take off only the first.
        if (Find(type, f) != null)
        {
            Log.Warning($"Duplicated listener for event: {type}, callstack: {ScriptHelp.Stack()}");
            return;
        }
        AddToBus(type, callback); // First, since the bus may throw.
        if (!listeners.TryGetValue(type, out List<ListenerContext>? known))
            listeners[type] = known = [];
        known.Add(new(f, callback, numArgs, self));
    }

    /// <summary>Listens to the next broadcast only. Such a listener can't be removed.</summary>
    /// <inheritdoc cref="AddListener"/>
    public static void AddListenerOnce(string type, int numArgs, FunctionHandle f)
    {
        // Declared before it is assigned because the lambda refers to it, to remove itself.
        Delegate? callback = null;
        callback = MakeCallback(
            type,
            numArgs,
            arguments =>
            {
                // Removed before the call, so an error in the function can't leave it registered.
                // A broadcast that Tell holds back doesn't get here, and the listener waits for
                // the next.
                RemoveFromBus(type, callback!);
                f.Call(arguments);
            }
        );
        // Without a record, Find doesn't know this listener, so it doesn't count as a duplicate
        // either.
        if (callback != null)
            AddToBus(type, callback);
    }

    public static void RemoveListener(string type, FunctionHandle? f)
    {
        if (Find(type, f) is not { } context)
        {
            Log.Warning($"Removing listener not registered! event={type}, lua stack:{ScriptHelp.Stack()}");
            return;
        }
        // Uses the recorded callback; a newly made one would be another delegate, even for the
        // same function.
        RemoveFromBus(type, context.callback);
        listeners[type].Remove(context);
        if (listeners[type].Count == 0)
            listeners.Remove(type);
    }

    /// <summary>Removes all listeners with this receiver.</summary>
    public static void RemoveListenersByReceiver(TableHandle o)
    {
        var found =
            from entry in listeners
            from context in entry.Value
            where context.obj == o
            select (entry.Key, context.luaFunction);
        // The query is lazy and RemoveListener changes the collections it reads, so ToArray has to
        // finish it first.
        foreach ((string type, FunctionHandle f) in found.ToArray())
            RemoveListener(type, f);
    }

    /// <summary>
    /// Compares the function alone, so the same function with another receiver counts as already
    /// registered.
    /// </summary>
    private static ListenerContext? Find(string type, FunctionHandle? f) =>
        listeners.GetValueOrDefault(type)?.Find(context => context.luaFunction == f);

    /// <summary>
    /// Chooses the delegate type by numArgs: 2 gives a Callback&lt;object?, object?&gt;. A doubtful
    /// event name only causes a warning, and the callback is made all the same.
    /// </summary>
    private static Delegate? MakeCallback(string type, int numArgs, Action<object?[]> call)
    {
        if (EventNames.Correct(type) is { } known && LuaManager.Instance?.OnlyHears(type) == true)
            Log.Warning($"There is no event {type}: is it {known}? callstack: {ScriptHelp.Stack()}");
        if (numArgs is < 0 or > 3)
            Log.Warning(
                $"An event has 3 arguments at most: {type} has no listener with {numArgs}, callstack: {ScriptHelp.Stack()}"
            );
        return numArgs switch
        {
            0 => (Callback)(() => call([])),
            1 => (Callback<object?>)(a => Tell([a])),
            2 => (Callback<object?, object?>)((a, b) => Tell([a, b])),
            3 => (Callback<object?, object?, object?>)((a, b, c) => Tell([a, b, c])),
            _ => null,
        };

        // Scripts would get nil for whom the event is about. Only the HUD still has to tidy up after the destroyed.
        void Tell(object?[] arguments)
        {
            // Looks at the first argument only; a destroyed object in second or third place still
            // reaches the script. Events without arguments bypass this check, as there is no first
            // one to read.
            if (arguments[0] is not EngineObject { IsDestroyed: true })
                call(arguments);
        }
    }

    /// <summary>
    /// The type tests recover the number of arguments that the plain Delegate hides. Another count
    /// would need a branch here, in RemoveFromBus and in MakeCallback, or the last cast throws.
    /// </summary>
    private static void AddToBus(string type, Delegate callback)
    {
        if (callback is Callback none)
            Messenger.AddListener(type, none);
        else if (callback is Callback<object?> one)
            Messenger.AddListener(type, one);
        else if (callback is Callback<object?, object?> two)
            Messenger.AddListener(type, two);
        else
            Messenger.AddListener(type, (Callback<object?, object?, object?>)callback);
    }

    /// <summary>
    /// Has to mirror AddToBus, so that a callback leaves through the same overload by which it
    /// came.
    /// </summary>
    private static void RemoveFromBus(string type, Delegate callback)
    {
        if (callback is Callback none)
            Messenger.RemoveListener(type, none);
        else if (callback is Callback<object?> one)
            Messenger.RemoveListener(type, one);
        else if (callback is Callback<object?, object?> two)
            Messenger.RemoveListener(type, two);
        else
            Messenger.RemoveListener(type, (Callback<object?, object?, object?>)callback);
    }
}
