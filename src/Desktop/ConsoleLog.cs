using Engine;

namespace Desktop;

/// <summary>Shows the log on the console: trouble on the error stream, the rest on the ordinary one.</summary>
internal static class ConsoleLog
{
    public static void Write(LogEntry entry)
    {
        string text = entry.Exception == null ? entry.Text : $"{entry.Text}\n{entry.Exception.StackTrace}";
        (entry.Level == LogLevel.Info ? Console.Out : Console.Error).WriteLine($"{entry.Level}: {text}");
    }
}
