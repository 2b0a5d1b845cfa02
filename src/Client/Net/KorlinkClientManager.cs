using System.Globalization;
using Engine;
using Korlink;

/// <summary>
/// The network as the game and its scripts use it: connections to servers, requests, notifications and pushes. All
/// callbacks run on the main thread.
/// </summary>
[FrameOrder(FrameOrder.Network)]
public sealed partial class KorlinkClientManager : Component, IQuitListener, IPauseListener
{
    internal const int Connected = 200;
    private const int NotConnected = 400;

    private static uint nextCallbackID = 1;

    private readonly List<KorlinkClient> clients = [];

    /// <summary>The KCP conversation id of new connections; 0 stands for the default one.</summary>
    public static uint conv { get; set; }

    public static KorlinkClientManager? Instance => Living<KorlinkClientManager>.Instance;

    /// <summary>The connection to the game's server.</summary>
    public KorlinkClient? korlinkClient { get; private set; }

    public KorlinkClientSocketIO? korlinkClientSocketIO { get; private set; }

    /// <summary>The connection to the relay, which gives all players of a battle the same frames.</summary>
    public KorlinkClient? replicatorClient { get; private set; }

    /// <summary>The number by which the relay knows this client.</summary>
    public int clientGuid { get; private set; }

    /// <summary>
    /// Starts to connect to "10.0.0.1:3010" or "[::1]:3010". The callback gets 200, or 400 on failure.
    /// </summary>
    /// <exception cref="FormatException">The address is invalid.</exception>
    public KorlinkClient NewClient(string address, NetworkProtocol protocolType, Action<int>? func)
    {
        int colon = address.LastIndexOf(':');
        if (colon < 0)
            throw new FormatException($"\"{address}\" has no port");
        string host = address[..colon].TrimStart('[').TrimEnd(']');
        int port = int.Parse(address[(colon + 1)..], CultureInfo.InvariantCulture);
        KorlinkClient client = null!;
        client = new(
            host,
            port,
            protocolType,
            () => func?.Invoke(client.IsSocketConnected ? Connected : NotConnected),
            conv
        );
        clients.RemoveAll(each => each.getProtocol().State == ProtocolState.closed);
        clients.Add(client);
        return client;
    }

    /// <summary>Makes a connection over socket.io, to a URL.</summary>
    public KorlinkClientSocketIO NewClient(string address, Action<int>? func) =>
        new(address, isConnected => func?.Invoke(isConnected ? Connected : NotConnected));

    /// <summary>Has to come before <see cref="Connect"/>.</summary>
    public void SetEncrypt(KorlinkClient pc, byte[] encryptKeys, string encryptType)
    {
        pc.getProtocol().encryptKeys = encryptKeys;
        pc.getProtocol().encryptType = encryptType;
    }

    /// <summary>Has to come before <see cref="Connect"/>.</summary>
    /// <param name="dict">Whether routes travel as numbers.</param>
    public void InitProtos(KorlinkClient pc, bool dict) =>
        pc.initProtos(ProtoManager.clientProtos, ProtoManager.serverProtos, dict ? ProtoManager.dict : []);

    /// <summary>Starts the handshake. The callback gets the server's data about the user, or a code above 0.</summary>
    public int Connect(KorlinkClient pc, Action<object?>? func)
    {
        pc.connect(BuildCBFunc("Korlink client connect", (data, _) => func?.Invoke(data)));
        return 0;
    }

    /// <summary>Ends all connections.</summary>
    public void Disconnect()
    {
        Disconnect(korlinkClient);
        Disconnect(korlinkClientSocketIO);
        Disconnect(replicatorClient);
    }

    public void Disconnect(KorlinkClient? pc) => pc?.Dispose();

    public void Disconnect(KorlinkClientSocketIO? pc)
    {
        if (pc == null)
            return;
        Log.Info("[Korlink]disconnect");
        pc.disconnect();
    }

    /// <summary>The function gets the answer and the milliseconds that it took.</summary>
    public void Request(KorlinkClient pc, string route, object? msg, Action<object?, int>? func)
    {
        TraceSending("Send", route, msg);
        pc.request(route, msg, BuildCBFunc(route, func));
    }

    /// <summary>Asks the game's server, over both kinds of connection if there are two.</summary>
    public void Request(string route, object? msg, Action<object?, int>? cb)
    {
        JsonObject? json = korlinkClientSocketIO == null ? null : JsonText.RefuseTable(msg) as JsonObject;
        if (korlinkClient != null)
            Request(korlinkClient, route, msg, cb);
        if (korlinkClientSocketIO != null)
            Request(korlinkClientSocketIO, route, json, data => cb?.Invoke(data, 0));
    }

    public void Request(KorlinkClientSocketIO pc, string route, JsonObject? msg, Action<object?>? func)
    {
        TraceSending("Send", route, msg);
        MessageHandler answer = BuildCBFunc(route, (data, _) => func?.Invoke(data));
        pc.request(route, msg, data => answer(data, 0));
    }

    /// <summary>Calls back before the frame's steps, instead of queueing the answer as posted work.</summary>
    public void RequestRaw(KorlinkClient pc, string route, object? msg, Action<object?, int>? func)
    {
        TraceSending("Send", route, msg);
        pc.request(route, msg, BuildCBFuncRaw(route, func));
    }

    public void Notify(KorlinkClient pc, string route, object? msg)
    {
        TraceSending("Notify", route, msg);
        pc.notify(route, msg);
    }

    public void Notify(KorlinkClientSocketIO pc, string route, JsonObject? msg)
    {
        TraceSending("Send", route, msg);
        pc.notify(route, msg);
    }

    /// <summary>Listens to a pushed event. <see cref="UnregisterNetEvent"/> takes the returned id.</summary>
    public uint RegisterNetEvent(KorlinkClient? pc, string eventName, Action<object?> func) =>
        Listen(pc, eventName, data => DispatcherEx.RunOnMainThread(() => func(data)));

    /// <summary>Calls back before the frame's steps, instead of queueing the event as posted work.</summary>
    public uint RegisterNetEventRaw(KorlinkClient? pc, string eventName, Action<object?> cb) =>
        Listen(pc, eventName, cb);

    public int RegisterNetEvent(KorlinkClientSocketIO pc, string eventName, Action<object?> cb)
    {
        Log.Info($"[Korlink]RegistNetEvent:{eventName}");
        pc.on(
            eventName,
            data =>
            {
                TracePush(eventName, data);
                cb(data);
            }
        );
        return 0;
    }

    public void UnregisterNetEvent(KorlinkClient pc, string eventName, uint callbackID) =>
        pc.cancel(eventName, callbackID);

    /// <summary>Makes a new connection use the listeners of an old one.</summary>
    public void CopyEvents(KorlinkClient dest, KorlinkClient src) => dest.copyEvents(src);

    public int SetMainClient(KorlinkClient pc)
    {
        korlinkClient = pc;
        return 0;
    }

    public int SetMainClient(KorlinkClientSocketIO pc)
    {
        korlinkClientSocketIO = pc;
        return 0;
    }

    /// <summary>Closes the previous relay connection.</summary>
    public int SetReplicatorClient(KorlinkClient? replicatorClient, int clientGuid)
    {
        if (this.replicatorClient != replicatorClient)
            this.replicatorClient?.Dispose();
        this.replicatorClient = replicatorClient;
        this.clientGuid = clientGuid;
        return 0;
    }

    void IQuitListener.OnQuit() => Disconnect();

    void IPauseListener.OnPaused(bool paused)
    {
        Log.Info($"On application pause, paused={paused}");
        Messenger.Broadcast(MessengerEvents.ON_APPLICATION_PAUSE, paused);
    }

    protected override void OnCreated() => Living<KorlinkClientManager>.Instance = this;

    /// <summary>Closes all connections, even those that never became the main or the relay connection.</summary>
    protected override void OnDestroyed()
    {
        foreach (KorlinkClient client in clients.ToArray())
            client.Dispose();
        Disconnect(korlinkClientSocketIO);
    }

    protected override void OnFrame()
    {
        korlinkClient?.Update();
        if (replicatorClient != korlinkClient)
            replicatorClient?.Update();
    }

    private static uint Listen(KorlinkClient? pc, string eventName, Action<object?> handle)
    {
        if (pc == null)
            return 0;
        uint id = nextCallbackID++;
        pc.on(
            eventName,
            id,
            (data, _) =>
            {
                TracePush(eventName, data);
                handle(data);
            }
        );
        return id;
    }
}
