/*
 * Puts a changeable prefix before messages and hands them to the static Logger, which drops
 * excluded severities and fills in arguments. Classes derived from BaseLogger log through an
 * instance set with SetLogger; until then, or after a null, their messages vanish silently.
 */
namespace Lockstep.Logging;

/// <summary>A logger that puts a prefix before every message.</summary>
public class DebugInstance(string prefix)
{
    private const int Sender = 0;

    public void SetPrefix(string value) => prefix = value;

    /// <summary>
    /// The prefix becomes part of the format string, so once arguments are given, braces in it
    /// count as placeholders too.
    /// </summary>
    public void Log(string format, params object?[]? args) => Logger.Info(Sender, prefix + format, args);

    public void LogFormat(string format, params object?[]? args) => Logger.Info(Sender, prefix + format, args);

    public void LogError(string format, params object?[]? args) => Logger.Err(Sender, prefix + format, args);

    /// <summary>
    /// Passes no arguments, so braces in the exception's text stay literal.
    /// </summary>
    public void LogError(Exception e) => Logger.Err(Sender, prefix + e);

    public void LogErrorFormat(string format, params object?[]? args) => Logger.Err(Sender, prefix + format, args);

    /// <summary>
    /// Logger puts its own marker first: prefix "[A] " and message "x" give "AssertFailed!!! [A]
    /// x".
    /// </summary>
    public void Assert(bool val, string msg = "") => Logger.Assert(Sender, val, prefix + msg);
}

/// <summary>A class that logs through the <see cref="DebugInstance"/> it was given, if any.</summary>
public class BaseLogger
{
    /// <summary>
    /// In derived classes the plain name Debug means this field, not the static class.
    /// </summary>
    protected DebugInstance? Debug;

    public void SetLogger(DebugInstance? logger) => Debug = logger;

    protected void Log(string format, params object?[]? args) => Debug?.Log(format, args);

    protected void LogFormat(string format, params object?[]? args) => Debug?.LogFormat(format, args);

    protected void LogError(string format, params object?[]? args) => Debug?.LogError(format, args);

    protected void LogError(Exception e) => Debug?.LogError(e);

    protected void LogErrorFormat(string format, params object?[]? args) => Debug?.LogErrorFormat(format, args);

    protected void Assert(bool val, string msg = "") => Debug?.Assert(val, msg);
}
