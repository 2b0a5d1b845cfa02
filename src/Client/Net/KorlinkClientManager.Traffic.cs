using System.Diagnostics;
using Engine;
using Korlink;

// Logging of sent and received messages, for debugging.
public sealed partial class KorlinkClientManager
{
    private const int SlowAnswer = 1000;

    // Not logged: these are sent again and again, and all requests to a relay contain the secret of the player's place.
    private static readonly string[] routeFilters =
    [
        RelayProtocol.Handler,
        RelayProtocol.FrameRoute,
        "heartBeat",
        "roomOnCurTime",
        "requestRemovingObject",
    ];

    /// <summary>Logs the contents of messages as well, passwords and tokens included; for debugging only.</summary>
    public static bool logsContent;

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
            Print($"[Korlink]{kind}:[{route}]", msg);
    }

    private static void TraceResponse(string route, int used, int networkElapsedTime, object? resp)
    {
        if (used > SlowAnswer)
            Log.Warning($"[Korlink]Responding time too long:{route}, used {used}ms");
        Print($"[Korlink]Received [{route}] in {used}ms, {networkElapsedTime}ms in network", resp);
    }

    private static void TracePush(string route, object? data)
    {
        if (RouteFilterForLog(route))
            Print($"[Korlink]Received:[{route}]", data);
    }

    private static void Print(string header, object? content) =>
        Texts.PrintJson(header, logsContent ? content as JsonObject : null);

    private static int MillisecondsSince(long start) => (int)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
}
