namespace Engine;

/// <summary>Keeps an exception of one component from the others: it is logged with its place, and the frame goes on.</summary>
internal static class Guard
{
    public static void Run(Component component, Action<Component> call)
    {
        try
        {
            call(component);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, component.ToString());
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

    /// <summary>The same for a call with an argument; a static lambda keeps it free of allocation.</summary>
    public static void Run<T>(Component component, T argument, Action<Component, T> call)
    {
        try
        {
            call(component, argument);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, component.ToString());
        }
    }
}
