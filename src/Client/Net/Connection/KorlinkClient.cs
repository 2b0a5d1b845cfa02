using Engine;
using Korlink;

public enum NetworkProtocol
{
    Tcp,
    Kcp,

    /// <summary>UDP, which has no transport yet.</summary>
    Udp,
}

/// <summary>A connection to one server: requests with answers, notifications, and what the server pushes.</summary>
public sealed class KorlinkClient : IDisposable
{
    /// <summary>The event that is raised when the connection ends, whichever side closed it.</summary>
    public const string EVENT_DISCONNECT = "disconnect";

    /// <summary>Logs the data rates of all connections.</summary>
    public static bool enableNetworkStats;

    private readonly EventManager eventManager = new();
    private readonly Protocol protocol;
    private readonly SlowNet outcome;
    private readonly SlowNet income;
    private uint reqId = 1;
    private bool disposed;

    /// <summary>Begins to connect to a server.</summary>
    /// <param name="host">A numeric address.</param>
    /// <param name="callback">Called on the main thread when connecting has succeeded or failed.</param>
    /// <param name="conv">The KCP conversation id; 0 stands for the default one.</param>
    /// <param name="time">Another clock than the system's, for tests.</param>
    public KorlinkClient(
        string host,
        int port,
        NetworkProtocol protocolType,
        Action callback,
        uint conv = 0,
        TimeProvider? time = null
    )
    {
        time ??= TimeProvider.System;
        debugName = $"{protocolType}://{host}:{port}";
        this.conv = conv;
        outcome = new(time);
        income = new(time);
        protocol = new(this, host, port, callback, protocolType, time);
    }

    /// <summary>The connection's name in the log.</summary>
    public string debugName { get; set; }

    /// <summary>The KCP conversation id, which is read on creation; scripts may store another one later.</summary>
    public uint conv { get; set; }

    public bool IsSocketConnected => protocol.IsSocketConnected;

    /// <summary>Sends requests with ids that are two too low, to test how servers treat outdated ones.</summary>
    public bool simulateOutdatedRequest { get; set; }

    /// <summary>Delays every message by about this many milliseconds, in both directions.</summary>
    public int simulatedLag { get; set; }

    /// <summary>Starts to exchange messages; <see cref="initProtos"/> has to be called before.</summary>
    public bool connect(JsonObject? user = null, MessageHandler? handshakeCallback = null)
    {
        protocol.Start(user, handshakeCallback);
        return true;
    }

    public bool connect(MessageHandler handshakeCallback) => connect(null, handshakeCallback);

    public void request(string route, MessageHandler? action) => request(route, new JsonObject(), action);

    public void request(string route, object? msg, MessageHandler? action) =>
        Pass(outcome, () => SendRequest(route, msg, action));

    public void notify(string route, object? msg) => Pass(outcome, () => protocol.Send(route, 0, msg));

    /// <summary>Listens to what the server pushes.</summary>
    public void on(string eventName, uint actionID, MessageHandler action) =>
        eventManager.AddOnEvent(eventName, actionID, action);

    public void cancel(string eventName, uint actionID) => eventManager.RemoveOnEvent(eventName, actionID);

    /// <summary>Passes a message to the callback of its request, or to the listeners of its route.</summary>
    public void processMessage(Message msg) => Pass(income, () => Dispatch(msg));

    public void initProtos(JsonObject clientProtos, JsonObject serverProtos, JsonObject dict) =>
        protocol.InitProtocol(clientProtos, serverProtos, dict);

    /// <summary>Replaces the listeners with those of another connection.</summary>
    public void copyEvents(KorlinkClient src)
    {
        Log.Info($"start copying events, count={src.eventManager.RouteCount}");
        eventManager.CopyEventMap(src.eventManager);
    }

    public void sendHeartbeat() => protocol.SendHeartbeat();

    /// <summary>Only raises the event "onReconnect"; its listeners make the new connection.</summary>
    public void reconnect() => eventManager.InvokeOnEvent("onReconnect", null);

    public void disconnect() => Dispose();

    public void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        Log.Info($"[Korlink]disconnect from {debugName}, stack:{Environment.StackTrace}\n");
        protocol.Close();
        eventManager.InvokeOnEvent(EVENT_DISCONNECT, new JsonObject());
    }

    /// <summary>Processes what was received and sends what is due; called once a frame.</summary>
    public void Update()
    {
        protocol.Update();
        outcome.Update();
        income.Update();
    }

    public Protocol getProtocol() => protocol;

    public EventManager getEventManager() => eventManager;

    private void Pass(SlowNet net, Action deliver)
    {
        if (simulatedLag > 0)
            net.Delay(simulatedLag, deliver);
        else
            deliver();
    }

    private void SendRequest(string route, object? msg, MessageHandler? action)
    {
        uint id = simulateOutdatedRequest ? reqId - 2 : reqId;
        reqId++;
        if (protocol.Send(route, id, msg))
            eventManager.AddCallBack(id, action);
    }

    private void Dispatch(Message message)
    {
        // A simulated lag may deliver messages after the connection has ended.
        if (disposed)
            return;
        if (message.Type == MessageType.MSG_PUSH)
            eventManager.InvokeOnEvent(message.Route, message.Data);
        else if (message.Type == MessageType.MSG_RESPONSE)
            eventManager.InvokeCallBack(message.ID, message.Data);
    }
}
