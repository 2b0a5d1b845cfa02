using Engine;

public static class ApplicationHelper
{
    public static void Quit() => World.Current.Quit();
}
