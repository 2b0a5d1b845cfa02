// Places to measure from. Callers hand back what they get; nothing is measured in this build.
public static partial class UtilEx
{
    /// <summary>
    /// The handle is null for every tag, so callers must accept null and can pass it straight to
    /// StopProfiler, which ignores it.
    /// </summary>
    public static object? StartProfiler(string tag) => null;

    public static void StopProfiler(object? profiler) { }

    public static object? StartSimpleProfiler(string label) => null;

    public static object? StartSimpleProfilerFormat(string label, params object?[] args) => null;

    public static void RecordSimpleProfiler(object? profiler, string label) { }

    public static void StopSimpleProfiler(object? profiler) { }

    public static void DumpProfilersAndReset() { }

    public static void ResetAllProfilers() { }

    /// <summary>
    /// Returns the very delegate it was given, not a wrapper, so the result still equals the
    /// original callback when a caller compares or unsubscribes it.
    /// </summary>
    public static Action ProfiledCb(string tag, Action callback) => callback;

    public static Action<T> ProfiledCb<T>(string tag, Action<T> callback) => callback;

    public static Action<T1, T2> ProfiledCb<T1, T2>(string tag, Action<T1, T2> callback) => callback;
}
