using Engine;

namespace Desktop;

/// <summary>Writes the log to the console, with warnings and errors on the error stream.</summary>
internal static class ConsoleLog
{
    public static void Write(LogEntry entry)
    {
        string text = entry.Exception == null ? entry.Text : $"{entry.Text}\n{entry.Exception.StackTrace}";
        try
        {
            (entry.Level == LogLevel.Info ? Console.Out : Console.Error).WriteLine($"{entry.Level}: {text}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The terminal was closed, or the disk with the log is full. The game goes on without it.
        }
    }
}
