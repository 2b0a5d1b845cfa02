using Engine;

namespace Desktop;

/// <summary>Writes the log to the console, with warnings and errors on the error stream.</summary>
internal static class ConsoleLog
{
    public static void Write(LogEntry entry)
    {
        string text = entry.Exception == null ? entry.Text : $"{entry.Text}\n{entry.Exception.StackTrace}";
        (entry.Level == LogLevel.Info ? Console.Out : Console.Error).WriteLine($"{entry.Level}: {text}");
    }
}
