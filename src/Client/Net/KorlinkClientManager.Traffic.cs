using System.Diagnostics;
using Engine;
using Korlink;

// The log of what goes out and comes in, for those who look for a fault.
public sealed partial class KorlinkClientManager
{
    private const int SlowAnswer = 1000;

    // These come many times a second.
    private static readonly string[] routeFilters =
    [
        "uploadCharState",
        "onCharStateChange",
        "fetchReplay",
        "heartBeat",
        "roomOnCurTime",
        "requestRemovingObject",
    ];

    /// <summary>Whether a route's messages are logged.</summary>
    public static bool RouteFilterForLog(string route) =>
        Log.Enabled && Log.Filter == LogLevel.Info && !routeFilters.Any(route.Contains);

    private static MessageHandler BuildCBFunc(string route, Action<object?, int>? callback)
    {
        long start = Stopwatch.GetTimestamp();
        return (data, _) =>
        {
            int elapsed = MillisecondsSince(start);
            DispatcherEx.RunOnMainThread(() => Answer(route, start, elapsed, data, callback));
        };
    }

    private static MessageHandler BuildCBFuncRaw(string route, Action<object?, int>? callback)
    {
        long start = Stopwatch.GetTimestamp();
        return (data, _) => Answer(route, start, MillisecondsSince(start), data, callback);
    }

    private static void Answer(string route, long start, int elapsed, object? data, Action<object?, int>? callback)
    {
        if (RouteFilterForLog(route))
            TraceResponse(route, MillisecondsSince(start), elapsed, data);
        callback?.Invoke(data, elapsed);
    }

    private static void TraceSending(string kind, string route, object? msg)
    {
        if (RouteFilterForLog(route))
            UtilEx.PrintJsonObject($"[Korlink]{kind}:[{route}]", msg as JsonObject);
    }

    private static void TraceResponse(string route, int used, int networkElapsedTime, object? resp)
    {
        if (used > SlowAnswer)
            Log.Warning($"[Korlink]Responding time too long:{route}, used {used}ms");
        string header = $"[Korlink]Received [{route}] in {used}ms, {networkElapsedTime}ms in network";
        UtilEx.PrintJsonObject(header, resp as JsonObject);
    }

    private static void TracePush(string route, object? data)
    {
        if (RouteFilterForLog(route))
            UtilEx.PrintJsonObject($"[Korlink]Received:[{route}]", data as JsonObject);
    }

    private static int MillisecondsSince(long start) => (int)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
}
