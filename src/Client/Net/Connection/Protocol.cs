/*
 * Drives one connection through its states and joins the transport, the handshake, the heartbeats
 * and the encoding of messages. The constructor picks the transport; InitProtocol has to come
 * before Start, which goes through a handshake over TCP and straight to work over KCP. Outgoing
 * messages are encoded, wrapped into a package and handed to the transport. Incoming packages
 * arrive in ProcessPackage, where type and state together decide what happens. An end noticed here
 * or by the transport goes through the client, which calls Close.
 */
using System.Text;
using Engine;
using Korlink.Common;

namespace Korlink;

/// <summary>
/// TCP passes through all four states in order, and KCP skips handshaking. Close may come in any
/// state, and Start doesn't leave closed again.
/// </summary>
public enum ProtocolState
{
    start = 1,
    handshaking,
    working,
    closed,
}

/// <summary>The state of one connection, from handshake to end. Sends and receives its packages and messages.</summary>
public sealed class Protocol
{
    /// <summary>
    /// Required as the code of the server's handshake, and passed to the callback of Start over
    /// KCP.
    /// </summary>
    private const int Accepted = 200;

    // In seconds. Longer heartbeat intervals are ignored.
    private const int LongestInterval = 3600;

    private readonly KorlinkClient client;
    private readonly TimeProvider time;
    private readonly Transporter transporter;
    /// <summary>
    /// Null over KCP, which makes Start skip the handshake.
    /// </summary>
    private readonly HandShakeService? handshake;
    private readonly PackageStats stats;

    private JsonObject? clientProtos;
    private JsonObject? serverProtos;
    private JsonObject? dict;
    private MessageProtocol? messageProtocol;
    /// <summary>
    /// Stays null over KCP, and over TCP until a handshake has brought a usable interval.
    /// </summary>
    private HeartBeatService? heartBeatService;

    /// <summary>Begins to connect to a server.</summary>
    /// <param name="callback">Called on the main thread when the transport has connected or failed to.</param>
    public Protocol(
        KorlinkClient client,
        string host,
        int port,
        Action callback,
        NetworkProtocol protocolType,
        TimeProvider time
    )
    {
        this.client = client;
        this.time = time;
        // Reads the client's name here, as the KCP case does with conv, so the client has to set
        // both before it creates this object.
        stats = new(client.debugName, time);
        switch (protocolType)
        {
            case NetworkProtocol.Tcp:
                transporter = new TcpTransporter(host, port, callback, ProcessPackage, time);
                handshake = new(this, time);
                break;
            case NetworkProtocol.Kcp:
                transporter = new KcpTransporter(host, port, callback, ProcessPackage, client.conv);
                break;
            default:
                throw new NotSupportedException($"There is no transport {protocolType}");
        }
        // Leads back to Close through the client's Dispose, whose flag stops a second round and
        // which also raises the disconnect event.
        transporter.OnDisconnect = client.disconnect;
    }

    public ProtocolState State { get; private set; } = ProtocolState.start;

    public bool IsSocketConnected => transporter.IsSocketConnected;

    /// <summary>The key that the server gave. It is read at the end of the handshake.</summary>
    public byte[] encryptKeys { get; set; } = [];

    /// <summary>"rc4", or anything else for messages in the clear.</summary>
    public string? encryptType { get; set; }

    /// <summary>Sets the schemas of messages and the numbers of routes, before <see cref="Start"/>.</summary>
    public void InitProtocol(JsonObject clientProtos, JsonObject serverProtos, JsonObject dict)
    {
        this.clientProtos = clientProtos;
        this.serverProtos = serverProtos;
        this.dict = dict;
    }

    /// <summary>Over TCP, the callback gets the server's handshake. KCP has none, so it is called at once.</summary>
    public void Start(JsonObject? user, MessageHandler? callback)
    {
        if (State == ProtocolState.closed)
        {
            callback?.Invoke(new JsonObject { ["code"] = HandShakeService.NoAnswer }, 0);
            return;
        }
        transporter.Start();
        if (handshake != null)
        {
            // Set before the request goes out, because a reply is accepted only in this state.
            State = ProtocolState.handshaking;
            handshake.Request(user, callback);
            return;
        }
        BeginMessages();
        callback?.Invoke(new JsonObject { ["code"] = (long)Accepted }, 0);
    }

    /// <summary>Logs a warning and returns false unless the connection is working.</summary>
    public bool Send(string route, uint id, object? msg)
    {
        // After false, the client registers no callback for the request, so that callback won't be
        // called.
        if (State != ProtocolState.working)
        {
            Log.Warning($"[Korlink] {route} isn't sent in the state {State}");
            return false;
        }
        // The frame frees the pooled buffers that this thread allocates while encoding and
        // sending. Closing it in the finally block keeps the thread's stack of frames balanced
        // even if encoding throws.
        MemoryPool.Instance.BeginFrame();
        try
        {
            Send(PackageType.PKG_DATA, messageProtocol!.Encode(route, id, MessageType.MSG_REQUEST, msg).Span);
            return true;
        }
        finally
        {
            MemoryPool.Instance.CollectFrame();
        }
    }

    public void Send(PackageType type, JsonObject body) => Send(type, Encoding.UTF8.GetBytes($"{body}"));

    /// <summary>Callable from any thread, unlike the other members, and therefore not in the statistics.</summary>
    public void SendHeartbeat() => transporter.Send(PackageProtocol.Encode(PackageType.PKG_HEARTBEAT));

    public void Update() => transporter.Update();

    public void Disconnect() => client.disconnect();

    public void Close()
    {
        // The state changes first, so that a handshake callback called by GiveUp below already
        // finds the connection closed and can't send messages. GiveUp does nothing unless the
        // handshake is still waiting.
        State = ProtocolState.closed;
        transporter.Close();
        heartBeatService?.Dispose();
        handshake?.GiveUp();
    }

    private void Send(PackageType type, ReadOnlySpan<byte> body = default)
    {
        Bytes package = PackageProtocol.Encode(type, body);
        // Counts the whole package with its header, as the receiving side does.
        stats.OnSend(package.Length);
        transporter.Send(package);
    }

    private void ProcessPackage(Span<byte> package)
    {
        stats.OnReceive(package.Length);
        // Any package proves that the server is alive, even one that is rejected below.
        heartBeatService?.ResetTimeout();
        var type = (PackageType)package[0];
        Span<byte> body = package[PackageProtocol.HEADER_LENGTH..];
        switch (type)
        {
            case PackageType.PKG_HANDSHAKE when State == ProtocolState.handshaking:
                ProcessHandshake(JsonText.Parse(body) as JsonObject ?? []);
                break;
            case PackageType.PKG_DATA when State == ProtocolState.working:
                client.processMessage(messageProtocol!.Decode(body));
                break;
            // Needs no work beyond the reset above; without this case it would be logged as
            // invalid.
            case PackageType.PKG_HEARTBEAT when State == ProtocolState.working:
                break;
            case PackageType.PKG_KICK when State == ProtocolState.working:
                Log.Info("[Korlink] kick by server");
                Disconnect();
                break;
            default:
                Log.Warning($"[Korlink] invalid type of package {type} for state: {State}");
                break;
        }
    }

    private void ProcessHandshake(JsonObject reply)
    {
        // Throwing leaves the handshake's timer running, so its callback still gets NoAnswer, when
        // the time is up or the connection closes.
        if (reply.GetValueOrDefault("sys") is not JsonObject sys || reply.GetIntLoosely("code") != Accepted)
            throw new InvalidDataException("Handshake error! Please check your handshake config.");
        BeginMessages();
        // With 30, a heartbeat goes out every 30 seconds, and more than 60 seconds of silence end
        // the connection. With 0, or with 3600 and above, there are no heartbeats.
        if (sys.GetIntLoosely("heartbeat") is > 0 and < LongestInterval and var seconds)
            heartBeatService = new(TimeSpan.FromSeconds(seconds), this, time);
        // Goes out before the callback runs, so that requests made in the callback follow the
        // acknowledgement.
        Send(PackageType.PKG_HANDSHAKE_ACK);
        handshake!.InvokeCallback(reply.GetValueOrDefault("user") as JsonObject ?? []);
    }

    private void BeginMessages()
    {
        // Over KCP this surfaces in Start, but over TCP only when the server's reply arrives.
        if (clientProtos == null || serverProtos == null || dict == null)
            throw new InvalidOperationException("The messages' fields have to be known before the connection starts");
        Rc4Encrypt? cipher = encryptType == "rc4" ? new(encryptKeys) : null;
        if (cipher == null)
            Log.Info("[Korlink] encryption is disabled");
        messageProtocol = new(dict, serverProtos, clientProtos, cipher);
        // Comes last, because sending and receiving in this state rely on messageProtocol being
        // set.
        State = ProtocolState.working;
    }
}
