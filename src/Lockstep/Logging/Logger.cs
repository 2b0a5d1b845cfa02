using System.Diagnostics;
using Engine;

namespace Lockstep.Logging;

[Flags]
public enum LogSeverity
{
    Exception = 1,
    Error = 2,
    Warn = 4,
    Info = 8,
    Trace = 16,
}

public class LogEventArgs(LogSeverity logSeverity, string message) : EventArgs
{
    public LogSeverity LogSeverity => logSeverity;
    public string Message => message;
}

/// <summary>
/// The log of the lockstep framework. Messages go to all handlers; the first one forwards them to the engine's log.
/// Severities that the mask excludes aren't even formatted.
/// </summary>
public static class Logger
{
    private const LogSeverity AllSeverities = (LogSeverity)31;

    public static LogSeverity LogSeverityLevel = AllSeverities & ~LogSeverity.Trace;

    public static event EventHandler<LogEventArgs>? OnMessage = DefaultServerLogHandler;

    public static void SetLogAllSeverities() => LogSeverityLevel = AllSeverities;

    public static void Err(object sender, string message, params object?[]? args) =>
        LogMessage(sender, LogSeverity.Error, message, args);

    public static void Warn(object sender, string message, params object?[]? args) =>
        LogMessage(sender, LogSeverity.Warn, message, args);

    public static void Info(object sender, string message, params object?[]? args) =>
        LogMessage(sender, LogSeverity.Info, message, args);

    public static void Trace(object sender, string message, params object?[]? args) =>
        LogMessage(sender, LogSeverity.Trace, message, args);

    public static void Assert(object sender, bool val, string message)
    {
        if (!val)
            LogMessage(sender, LogSeverity.Error, "AssertFailed!!! " + message, []);
    }

    /// <summary>Writes to the engine's log, with the call stack for errors.</summary>
    public static void DefaultServerLogHandler(object? sender, LogEventArgs logArgs)
    {
        if ((logArgs.LogSeverity & (LogSeverity.Exception | LogSeverity.Error)) != 0)
            Log.Error(string.Join('\n', [logArgs.Message, .. Callers(withLines: true)]));
        else if (logArgs.LogSeverity == LogSeverity.Warn)
            Log.Warning(logArgs.Message);
        else
            Log.Info(logArgs.Message);
    }

    /// <summary>The methods on the call stack outside the logger, innermost first.</summary>
    internal static IEnumerable<string> Callers(bool withLines) =>
        new StackTrace(withLines)
            .GetFrames()
            .Select(frame => (Method: frame.GetMethod(), Line: frame.GetFileLineNumber()))
            .SkipWhile(static frame => frame.Method?.DeclaringType?.Namespace == typeof(Logger).Namespace)
            .Select(frame =>
                $"{frame.Method?.DeclaringType?.FullName}::{frame.Method?.Name}"
                + (withLines ? $" Line={frame.Line}" : "")
            );

    // Without arguments braces are ordinary characters.
    private static void LogMessage(object sender, LogSeverity severity, string format, object?[]? args)
    {
        if (OnMessage != null && (severity & LogSeverityLevel) != 0)
            OnMessage(sender, new(severity, args is { Length: > 0 } ? string.Format(format, args) : format));
    }
}
