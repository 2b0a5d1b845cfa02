using System.Net;
using System.Net.Sockets;
using Korlink;

namespace Relay;

/// <summary>Where all clients' datagrams arrive. Who sends the first one gets a stream of its own.</summary>
internal sealed class KcpEntrance : IDisposable
{
    // However many come, the game goes on in between.
    private const int MaxDatagrams = 1000;

    private readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
    private readonly Dictionary<EndPoint, Guest> guests = [];
    private readonly Action<Func<PackageHandler, Transporter>> admit;
    private readonly byte[] datagram = new byte[ushort.MaxValue];

    public KcpEntrance(int port, Action<Func<PackageHandler, Transporter>> admit)
    {
        this.admit = admit;
        socket.Blocking = false;
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
    }

    public int Port => ((IPEndPoint)socket.LocalEndPoint!).Port;

    public void Update()
    {
        // An empty datagram waits too, though no bytes are available.
        for (int i = 0; i < MaxDatagrams && socket.Poll(0, SelectMode.SelectRead); i++)
            TakeNext();
    }

    public void Dispose() => socket.Dispose();

    private void TakeNext()
    {
        EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
        int length;
        try
        {
            length = socket.ReceiveFrom(datagram, ref sender);
        }
        catch (SocketException)
        {
            return; // Some systems tell here that a guest is gone. His silence ends him.
        }
        if (!guests.ContainsKey(sender))
            admit(handle => guests[sender] = new(this, sender, handle));
        guests.GetValueOrDefault(sender)?.Take(datagram.AsSpan(0, length));
    }

    private sealed class Guest(KcpEntrance entrance, EndPoint address, PackageHandler handle) : KcpEnd(handle, conv: 0)
    {
        public void Take(ReadOnlySpan<byte> datagram) => TakeDatagram(datagram);

        protected override void SendDatagram(ReadOnlySpan<byte> datagram)
        {
            try
            {
                entrance.socket.SendTo(datagram, address);
            }
            catch (SocketException)
            {
                // Lost, as some are; it is sent again.
            }
        }

        protected override void CloseSocket() => entrance.guests.Remove(address);
    }
}
