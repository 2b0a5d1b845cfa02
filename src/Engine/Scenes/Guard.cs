namespace Engine;

/// <summary>
/// Runs callbacks so that an exception is logged and ends only that one callback. <c>Tell</c> calls a delegate that others
/// have set, <c>Ask</c> one with a result, <c>TryTell</c> one that the caller must do without if it fails, and <c>Run</c>
/// any other code. Use static lambdas, which don't allocate.
/// </summary>
public static class Guard
{
    public static void Run<T>(T part, Action<T> call)
    {
        try
        {
            call(part);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{part}");
        }
    }

    /// <summary>Runs a callback with an argument; an exception is logged.</summary>
    public static void Run<T, TArgument>(T part, TArgument argument, Action<T, TArgument> call)
    {
        try
        {
            call(part, argument);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{part}");
        }
    }

    /// <summary>Runs each subscriber of an event that belongs to no component; exceptions are logged.</summary>
    public static void RunEach(Action? duties, string origin)
    {
        foreach (Action duty in Delegate.EnumerateInvocationList(duties))
        {
            try
            {
                duty();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, origin);
            }
        }
    }

    /// <summary>Calls each listener of an event. An exception in one is logged and doesn't affect the others.</summary>
    public static void Tell(Action? listeners) => Tell(listeners, 0, static (tell, _) => tell());

    /// <inheritdoc cref="Tell(Action)"/>
    public static void Tell<T>(Action<T>? listeners, T what) =>
        Tell(listeners, what, static (tell, what) => tell(what));

    /// <inheritdoc cref="Tell(Action)"/>
    public static void Tell<T, U>(Action<T, U>? listeners, T a, U b) =>
        Tell(listeners, (a, b), static (tell, what) => tell(what.a, what.b));

    /// <inheritdoc cref="Tell(Action)"/>
    public static void Tell<T, U, V>(Action<T, U, V>? listeners, T a, U b, V c) =>
        Tell(listeners, (a, b, c), static (tell, what) => tell(what.a, what.b, what.c));

    /// <summary>Calls each listener of an event with a delegate type of its own.</summary>
    public static void Tell<TListener, TWhat>(TListener? listeners, TWhat what, Action<TListener, TWhat> tell)
        where TListener : Delegate
    {
        foreach (TListener listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                tell(listener, what);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{listener.Target}, {what}");
            }
        }
    }

    /// <summary>Calls each listener. The log names only the origin of what they hear, which may be secret or long.</summary>
    public static void TellFrom<T>(string origin, Action<T>? listeners, T what)
    {
        foreach (Action<T> listener in Delegate.EnumerateInvocationList(listeners))
            Run(origin, (listener, what), static (_, call) => call.listener(call.what));
    }

    /// <summary>Calls a function that others go on without: false if there is none or if it fails, which is logged.</summary>
    public static bool TryTell<TListener>(TListener? listener, Action<TListener> tell)
        where TListener : Delegate =>
        Ask(
            listener,
            false,
            (listener, _) =>
            {
                tell(listener);
                return true;
            }
        );

    /// <summary>Passes a value through each listener in turn. One that throws leaves it unchanged.</summary>
    public static TValue Ask<TListener, TValue>(TListener? listeners, TValue value, Func<TListener, TValue, TValue> ask)
        where TListener : Delegate
    {
        foreach (TListener listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                value = ask(listener, value);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{listener.Target}, {value}");
            }
        }
        return value;
    }
}
