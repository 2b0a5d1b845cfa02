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
}
