namespace Desktop;

/// <summary>Ends the program when no window can be opened.</summary>
internal static class NoWindow
{
    private const int ExitCode = 3;

    /// <summary>Tells the player the reason and returns the exit code.</summary>
    public static int Tell(string reason)
    {
        StartConsole.Complain(reason);
        return ExitCode;
    }

    /// <summary>Ends the process at once, for use in callbacks of a library that would crash otherwise.</summary>
    public static void End(string reason) => Environment.Exit(Tell(reason));
}
