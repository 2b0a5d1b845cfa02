using System.Net;
using System.Net.Sockets;
using Korlink;

namespace Relay;

/// <summary>Receives the datagrams of all KCP clients. The first datagram from an address opens a session.</summary>
internal sealed class KcpEntrance : IDisposable
{
    // Limits the datagrams per update, so that the game isn't blocked by a flood of them.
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
        // Checked with Poll, because an empty datagram has no available bytes.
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
            return; // Some systems report here that a client has disconnected. It is removed by its timeout.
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
                // The datagram is lost; KCP sends it again.
            }
        }

        protected override void CloseSocket() => entrance.guests.Remove(address);
    }
}
