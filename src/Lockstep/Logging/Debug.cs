using System.Text;

namespace Lockstep.Logging;

/// <summary>The logger as the lockstep code calls it, and a separate trace for comparing clients.</summary>
public static class Debug
{
    /// <summary>The trace is written to the file when it is longer than this.</summary>
    private const int TraceDumpLength = 128 * 1024;

    private static readonly DebugInstance own = new("");
    private static readonly StringBuilder _traceSb = new();
    private static StreamWriter? _stream;

    public static string prefix
    {
        set => own.SetPrefix(value);
    }

    /// <summary>The file of the trace; without one the latest part stays in memory.</summary>
    public static string? TraceSavePath { get; set; }

    /// <summary>Whether a trace is being written. Check it before building an expensive trace text.</summary>
    public static bool IsTracing => !string.IsNullOrEmpty(TraceSavePath);

    public static void Log(string format, params object?[]? args) => own.Log(format, args);

    public static void LogFormat(string format, params object?[]? args) => own.LogFormat(format, args);

    public static void LogError(string format, params object?[]? args) => own.LogError(format, args);

    public static void LogError(Exception e) => own.LogError(e);

    public static void LogErrorFormat(string format, params object?[]? args) => own.LogErrorFormat(format, args);

    public static void Assert(bool val, string msg = "") => own.Assert(val, msg);

    public static void Trace(string msg, bool isNewLine = false, bool isNeedLogTrace = false)
    {
        _traceSb.Append(msg);
        if (isNewLine)
            _traceSb.AppendLine();
        if (isNeedLogTrace)
        {
            foreach (string caller in Logger.Callers(withLines: false))
                _traceSb.AppendLine(caller);
        }
        if (_traceSb.Length > TraceDumpLength)
            FlushTrace();
        if (_traceSb.Length > 2 * TraceDumpLength)
            _traceSb.Remove(0, TraceDumpLength);
    }

    public static void FlushTrace()
    {
        if (string.IsNullOrEmpty(TraceSavePath))
            return;
        if (_stream == null)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(TraceSavePath))!);
            _stream = new(TraceSavePath);
        }
        _stream.Write(_traceSb);
        _stream.Flush();
        _traceSb.Clear();
    }
}
