using System.Net;
using System.Net.Sockets;
using Engine;

namespace Korlink;

/// <summary>Packages to a server over KCP.</summary>
public sealed class KcpTransporter : KcpEnd
{
    // Per frame, so that a flood of datagrams can't stop the game.
    private const int MaxDatagrams = 1000;

    private readonly byte[] datagram = new byte[ushort.MaxValue];
    private readonly Socket socket;

    /// <param name="callback">Called with the next posted work, since UDP has no connection to wait for.</param>
    /// <exception cref="FormatException">The host is no numeric address.</exception>
    public KcpTransporter(string host, int port, Action callback, PackageHandler messageProcesser, uint conv)
        : base(messageProcesser, conv)
    {
        var server = new IPEndPoint(IPAddress.Parse(host), port);
        socket = new(server.AddressFamily, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
        try
        {
            socket.Connect(server);
        }
        catch (SocketException exception)
        {
            // Without a network, for one.
            Log.Warning($"unable to connect to server: {exception.Message}");
            Close();
        }
        DispatcherEx.RunOnMainThread(callback);
    }

    public override void Update()
    {
        for (int i = 0; i < MaxDatagrams && !IsClosed; i++)
        {
            int length = socket.Receive(datagram, SocketFlags.None, out SocketError error);
            if (error != SocketError.Success)
                break;
            TakeDatagram(datagram.AsSpan(0, length));
        }
        base.Update();
    }

    protected override void SendDatagram(ReadOnlySpan<byte> datagram) => socket.Send(datagram, SocketFlags.None, out _);

    protected override void CloseSocket() => socket.Close();
}
