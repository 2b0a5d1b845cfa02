namespace Engine;

public enum LogLevel
{
    Error,
    Warning,
    Info,
}

/// <summary>One line of the log.</summary>
public readonly record struct LogEntry(LogLevel Level, string Text, Exception? Exception = null)
{
    /// <summary>The stack trace; only filled for listeners of <see cref="Log.WrittenOnMainThread"/>.</summary>
    public string Trace { get; init; } = "";
}

/// <summary>
/// The log of everything that runs. Scripts hear the entries of the main thread: <c>add_WrittenOnMainThread</c>.
/// </summary>
public static class Log
{
    /// <summary>
    /// Raised for each entry that passes the filter, on the thread that wrote it. The program adds the console, a test a
    /// list.
    /// </summary>
    public static event Action<LogEntry>? Written;

    /// <summary>
    /// Raised with a stack trace for entries of the main thread, for display inside the game. Traces are taken only
    /// while there are listeners. These don't hear what they write themselves, or a script that prints what it hears would
    /// never end.
    /// </summary>
    public static event Action<LogEntry>? WrittenOnMainThread;

    private static bool isHeardOnMainThread;

    public static bool Enabled { get; set; } = true;

    /// <summary>The least important level that is still written.</summary>
    public static LogLevel Filter { get; set; } = LogLevel.Info;

    public static void Info(string text) => Write(new(LogLevel.Info, text));

    public static void Warning(string text) => Write(new(LogLevel.Warning, text));

    public static void Error(string text, Exception? cause = null) => Write(new(LogLevel.Error, text, cause));

    /// <summary>
    /// An exception that harmed only the piece of work named by <paramref name="origin"/>. That comes last, since authors
    /// look for the error, which names their file.
    /// </summary>
    public static void Exception(Exception exception, string origin) =>
        Write(new(LogLevel.Error, $"{exception.GetType().Name}: {exception.Message}\n({origin})", exception));

    private static void Write(LogEntry entry)
    {
        if (!Enabled || entry.Level > Filter)
            return;
        Tell(Written, entry);
        if (WrittenOnMainThread == null || !World.IsOnMainThread || isHeardOnMainThread)
            return;
        isHeardOnMainThread = true;
        Tell(WrittenOnMainThread, entry with { Trace = entry.Exception?.StackTrace ?? Environment.StackTrace });
        isHeardOnMainThread = false;
    }

    /// <summary>
    /// A listener that fails, such as a script's, hears no more: its error would reach it as well, and everybody who logs.
    /// </summary>
    private static void Tell(Action<LogEntry>? listeners, LogEntry entry)
    {
        foreach (Action<LogEntry> listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(entry);
            }
            catch (Exception exception)
            {
                Written -= listener;
                WrittenOnMainThread -= listener;
                Exception(exception, "A listener of the log, which hears no more");
            }
        }
    }
}
