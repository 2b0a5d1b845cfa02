using Engine;

/// <summary>Kinds of log entries, by the numbers that scripts know.</summary>
public enum LogType
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
}

internal static class LogTypes
{
    /// <summary>The least important entries that a filter of this kind lets through.</summary>
    public static LogLevel ToLevel(this LogType type) =>
        type switch
        {
            LogType.Log => LogLevel.Info,
            LogType.Warning => LogLevel.Warning,
            _ => LogLevel.Error,
        };
}
