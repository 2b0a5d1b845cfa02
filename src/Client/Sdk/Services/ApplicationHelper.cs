using Engine;

/// <summary>Lets scripts end the program.</summary>
public static class ApplicationHelper
{
    public static void Quit() => World.Current.Quit();
}
