namespace Desktop;

/// <summary>The program's end where there is nothing to draw on.</summary>
internal static class NoWindow
{
    private const int ExitCode = 3;

    /// <summary>Returns how the program ends.</summary>
    public static int Tell(string reason)
    {
        Console.Error.WriteLine(reason);
        return ExitCode;
    }

    /// <summary>Ends it at once, from inside a library that can't go back.</summary>
    public static void End(string reason) => Environment.Exit(Tell(reason));
}
