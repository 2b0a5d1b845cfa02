using System.Net;
using System.Net.Sockets;
using Engine;
using Korlink;

namespace Relay;

/// <summary>
/// A small game server for a few clients on this machine, over TCP and KCP on one port. It lives on the thread of the
/// current <see cref="World"/>, and moves on with <see cref="Update"/> and the world's posted work.
/// </summary>
public sealed class RelayServer : IDisposable
{
    private const int MaxSessions = 64;

    private readonly Socket listener = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
    private readonly KcpEntrance entrance;
    private readonly List<Session> sessions = [];
    private volatile bool hasEnded;

    /// <param name="port">0 for any that is free.</param>
    public RelayServer(int port = 0, TimeProvider? time = null)
    {
        Time = time ?? TimeProvider.System;
        listener.Bind(new IPEndPoint(IPAddress.Loopback, port));
        listener.Listen();
        Port = ((IPEndPoint)listener.LocalEndPoint!).Port;
        entrance = new(port, Admit);
        Task.Run(Accept);
    }

    public int Port { get; }

    /// <summary>The UDP port for KCP; the same as the TCP port if that was given.</summary>
    public int KcpPort => entrance.Port;

    public TimeProvider Time { get; }

    public NetConditions Net { get; set; } = new();

    /// <summary>Encrypts the messages of sessions that begin from now on; null for none.</summary>
    public Rc4Encrypt? Cipher { get; set; }

    /// <summary>The handlers of requests, by route.</summary>
    public Dictionary<string, RequestHandler> Requests { get; } = [];

    public IReadOnlyList<Session> Sessions => sessions;

    public void Update()
    {
        entrance.Update();
        foreach (Session session in sessions.ToArray())
            session.Update();
        sessions.RemoveAll(session => !session.IsOpen);
    }

    public void Dispose()
    {
        hasEnded = true;
        listener.Dispose();
        entrance.Dispose();
        sessions.ForEach(session => session.Close());
    }

    private async Task Accept()
    {
        while (!hasEnded)
        {
            try
            {
                Socket socket = await listener.AcceptAsync();
                socket.NoDelay = true;
                await World.Current.Posted.PostAndWait(() => Admit(handle => new TcpTransporter(socket, handle)));
            }
            catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
            {
                // A client gave up, or the server has ended.
            }
        }
    }

    /// <summary>Opens a session. If there are too many, one that hasn't sent anything yet is closed.</summary>
    private void Admit(Func<PackageHandler, Transporter> open)
    {
        if (sessions.Count == MaxSessions && sessions.Find(each => !each.HasSpoken) is { } silent)
        {
            silent.Close();
            sessions.Remove(silent);
        }
        var session = new Session(this, open);
        if (sessions.Count < MaxSessions)
            sessions.Add(session);
        else
            session.Close();
    }
}
