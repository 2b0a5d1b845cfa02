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
    /// <summary>The event that tells of a connection's end, whoever ended it.</summary>
    public const string EVENT_DISCONNECT = "disconnect";

    /// <summary>Logs what every connection carries.</summary>
    public static bool enableNetworkStats;

    private readonly EventManager eventManager = new();
    private readonly Protocol protocol;
    private readonly SlowNet outcome;
    private readonly SlowNet income;
    private uint reqId = 1;
    private bool disposed;

    /// <summary>Begins to connect to a server.</summary>
    /// <param name="host">A numeric address.</param>
    /// <param name="callback">Called on the main thread, whether the connection has come about or not.</param>
    /// <param name="conv">The conversation over KCP; 0 is the usual one.</param>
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

    /// <summary>What messages of the log call it.</summary>
    public string debugName { get; set; }

    /// <summary>Counts when the connection begins; scripts may note another one here.</summary>
    public uint conv { get; set; }

    public bool IsSocketConnected => protocol.IsSocketConnected;

    /// <summary>Sends requests under numbers that are two too low, to try out what happens then.</summary>
    public bool simulateOutdatedRequest { get; set; }

    /// <summary>Milliseconds, more or less, that every message takes longer each way.</summary>
    public int simulatedLag { get; set; }

    /// <summary>Begins to talk. The fields of messages have to be known before.</summary>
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

    /// <summary>Hands a message to whom it concerns.</summary>
    public void processMessage(Message msg) => Pass(income, () => Dispatch(msg));

    public void initProtos(JsonObject clientProtos, JsonObject serverProtos, JsonObject dict) =>
        protocol.InitProtocol(clientProtos, serverProtos, dict);

    /// <summary>Listens to all that another connection listens to.</summary>
    public void copyEvents(KorlinkClient src)
    {
        Log.Info($"start copying events, count={src.eventManager.RouteCount}");
        eventManager.CopyEventMap(src.eventManager);
    }

    public void sendHeartbeat() => protocol.SendHeartbeat();

    /// <summary>Tells the listeners that a new connection is wanted.</summary>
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

    /// <summary>Runs the connection on, once a frame.</summary>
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
        // A slow net may still hold some when the connection ends.
        if (disposed)
            return;
        if (message.Type == MessageType.MSG_PUSH)
            eventManager.InvokeOnEvent(message.Route, message.Data);
        else if (message.Type == MessageType.MSG_RESPONSE)
            eventManager.InvokeCallBack(message.ID, message.Data);
    }
}
