namespace Engine;

/// <summary>
/// Keeps an exception where it was thrown: it is logged with its place and costs that one call, and all others go on.
/// Static lambdas keep these calls free of allocation.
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

    /// <summary>The same for a call with an argument.</summary>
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

    /// <summary>The same for duties that belong to no component.</summary>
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

    /// <summary>Tells each listener of a callback or event, so that one that fails harms nobody else.</summary>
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

    /// <summary>The same for callbacks of a type of their own.</summary>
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

    /// <summary>Lets each listener change a value in turn. One that throws leaves it as it was.</summary>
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
