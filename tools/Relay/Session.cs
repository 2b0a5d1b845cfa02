/*
 * Turns the packages of one client into requests, and sends it answers, pushes and heartbeats. A
 * received package goes from the transport to Guard, which notes the time and passes it to Handle;
 * a data package is decoded there and given to the handler that the server holds for its route.
 * Whatever is sent goes through SendRaw, where the server's NetConditions may delay it or cut it
 * up. Update has to be called regularly, as it moves the transport and the delayed sends on and
 * closes a session that was silent for too long.
 */
using System.Text;
using Engine;
using Korlink;
using Korlink.Common;

namespace Relay;

/// <summary>Handles a message. Returns the response to a request, or null for a notification.</summary>
public delegate JsonObject? RequestHandler(Session session, JsonObject message);

/// <summary>The server's side of one client's connection. Any invalid message closes it.</summary>
public sealed class Session
{
    private const int HeartbeatSeconds = 3;

    /// <summary>
    /// Three heartbeats of 3 seconds fit into this time, so a single late one doesn't end the
    /// session.
    /// </summary>
    private static readonly TimeSpan longestSilence = TimeSpan.FromSeconds(10);

    private readonly MessageProtocol messages;
    private readonly Transporter transport;
    private readonly RelayServer server;
    private readonly SlowNet slowNet;
    private long lastSign;
    private int answers;

    internal Session(RelayServer server, Func<PackageHandler, Transporter> open)
    {
        this.server = server;
        slowNet = new(server.Time);
        lastSign = server.Time.GetTimestamp();
        messages = new(
            ProtoManager.dict,
            receivedProtos: ProtoManager.clientProtos,
            sentProtos: ProtoManager.serverProtos,
            server.Cipher
        );
        // Guard uses the fields set above, so they have to be ready before the transport can
        // deliver a package.
        transport = open(Guard);
        transport.OnDisconnect = Close;
        transport.Start();
    }

    public bool IsOpen => !transport.IsClosed;

    /// <summary>True after the first complete package was received.</summary>
    public bool HasSpoken { get; private set; }

    /// <summary>The id of the client's player in the battle; 0 for none yet.</summary>
    public int PlayerID { get; set; }

    public void Push(string route, JsonObject message) => Send(route, 0, MessageType.MSG_PUSH, message);

    /// <summary>Sends bytes unchanged, even invalid ones.</summary>
    public void SendRaw(ReadOnlySpan<byte> bytes)
    {
        // A span can't be captured by the delayed action, and its memory may change before that
        // runs, hence the copy.
        byte[] kept = bytes.ToArray();
        if (server.Net.Delay > 0)
            slowNet.Delay(server.Net.Delay, () => SendPieces(kept));
        else
            SendPieces(kept);
    }

    /// <summary>Tells the client that it has to go, and doesn't wait for it.</summary>
    public void Kick()
    {
        SendPackage(PackageType.PKG_KICK, []);
        Close();
    }

    public void Close() => transport.Close();

    internal void Update()
    {
        transport.Update();
        slowNet.Update();
        if (server.Time.GetElapsedTime(lastSign) > longestSilence)
            Close();
    }

    private void Guard(Span<byte> package)
    {
        // Set before the package is examined, so any type counts as a sign of life, not just
        // heartbeats.
        lastSign = server.Time.GetTimestamp();
        HasSpoken = true;
        try
        {
            // The first byte is the type; the body begins after the header.
            Handle((PackageType)package[0], package[PackageProtocol.HEADER_LENGTH..]);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, "A client was sent away");
            // An exception from a battle's handler ends up here too, so it costs this client its
            // connection but doesn't stop the relay's loop.
            Close();
        }
    }

    private void Handle(PackageType type, Span<byte> body)
    {
        switch (type)
        {
            case PackageType.PKG_HANDSHAKE:
                SendPackage(PackageType.PKG_HANDSHAKE, Encoding.UTF8.GetBytes($"{Welcome()}"));
                break;
            case PackageType.PKG_HANDSHAKE_ACK:
                break;
            case PackageType.PKG_HEARTBEAT:
                SendPackage(PackageType.PKG_HEARTBEAT, []);
                break;
            case PackageType.PKG_DATA:
                Handle(messages.Decode(body));
                break;
            default:
                throw new FormatException($"packages of type {type} come from servers only");
        }
    }

    private static JsonObject Welcome() =>
        new()
        {
            ["code"] = 200,
            ["sys"] = new JsonObject { ["heartbeat"] = HeartbeatSeconds },
            ["user"] = new JsonObject(),
        };

    private void Handle(Message message)
    {
        if (!server.Requests.TryGetValue(message.Route, out RequestHandler? handle))
            throw new FormatException($"nobody here knows {message.Route}");
        JsonObject? answer = handle(this, (JsonObject)message.Data);
        // With DropEvery at 3, the answers to messages 3, 6 and 9 are lost. The handler has
        // already run by then, so its effects remain. Messages without an answer are counted too.
        bool isLost = server.Net.DropEvery > 0 && ++answers % server.Net.DropEvery == 0;
        if (message.ID != 0 && answer != null && !isLost)
            Send(message.Route, message.ID, MessageType.MSG_RESPONSE, answer);
    }

    private void Send(string route, uint id, MessageType type, JsonObject message) =>
        SendPackage(PackageType.PKG_DATA, messages.Encode(route, id, type, message).Span);

    private void SendPackage(PackageType type, ReadOnlySpan<byte> body) =>
        SendRaw(PackageProtocol.Encode(type, body).Span);

    private void SendPieces(byte[] bytes)
    {
        // 25 bytes with a PieceSize of 10 go out as 10, 10 and 5.
        int size = server.Net.PieceSize > 0 ? server.Net.PieceSize : bytes.Length;
        foreach (byte[] piece in bytes.Chunk(size))
            transport.Send(Bytes.Attach(piece));
    }
}
