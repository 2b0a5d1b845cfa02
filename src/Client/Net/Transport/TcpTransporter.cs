/*
 * Runs one TCP connection on background tasks and hands results to the main thread as posted work.
 * The receive loop and the first package wait for the connecting task, and each later package
 * waits for the one before it. A failed connect or send closes the socket instead of throwing,
 * which makes the receive loop fail in turn and report the end. That loop runs only after Start,
 * so without it no disconnect is reported.
 */
using System.Net;
using System.Net.Sockets;
using Engine;
using Korlink.Common;

namespace Korlink;

/// <summary>Packages over TCP.</summary>
public sealed class TcpTransporter : Transporter
{
    private const int ChunkSize = 64 * 1024;

    // In bytes. If the server leaves more unread, the connection is ended.
    private const int MaxWaiting = 32 * 1024 * 1024;

    private readonly Lock gate = new();
    private readonly PostedWork main = World.Current.Posted;
    private readonly Socket socket;
    private readonly Task connecting;
    private Task sending;
    /// <summary>
    /// Bytes queued but not yet sent. Changed with Interlocked because sends can finish outside the
    /// gate.
    /// </summary>
    private int waiting;

    /// <param name="callback">Called once, when connecting has succeeded or failed.</param>
    /// <exception cref="FormatException">The host is no numeric address.</exception>
    public TcpTransporter(string host, int port, Action callback, PackageHandler messageProcesser, TimeProvider time)
        : base(messageProcesser)
    {
        var server = new IPEndPoint(IPAddress.Parse(host), port);
        socket = new(server.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        var limit = new CancellationTokenSource(ConnectTime, time);
        sending = connecting = Task.Run(() => Connect(server, callback, limit));
    }

    /// <summary>Takes over an open connection.</summary>
    public TcpTransporter(Socket socket, PackageHandler messageProcesser)
        : base(messageProcesser)
    {
        this.socket = socket;
        sending = connecting = Task.CompletedTask;
    }

    public override bool IsSocketConnected => socket.Connected;

    public override void Start() => Task.Run(Receive);

    protected override void SendInTurn(Bytes package)
    {
        // Reading the last task and replacing it must be one step: two threads that saw the same
        // one would send at once and mix their bytes.
        lock (gate)
            sending = SendAfter(sending, package);
    }

    protected override void CloseSocket() => socket.Close();

    private async Task Connect(IPEndPoint server, Action callback, CancellationTokenSource limit)
    {
        try
        {
            await socket.ConnectAsync(server, limit.Token);
        }
        catch (Exception exception)
            when (exception is SocketException or ObjectDisposedException or OperationCanceledException)
        {
            socket.Close();
            main.Post(() => Log.Warning($"unable to connect to server: {exception.Message}"));
        }
        limit.Dispose();
        // Posted after a failure too, and before this task completes, so it is queued ahead of
        // whatever Receive posts.
        main.Post(callback);
    }

    /// <summary>Reads on only when the main thread has processed the last chunk, so that no server floods it.</summary>
    private async Task Receive()
    {
        await connecting;
        byte[] chunk = new byte[ChunkSize];
        string? problem = null;
        try
        {
            // Zero bytes mean that the server has ended its side. Waiting also protects the chunk,
            // which the next receive overwrites.
            while (!IsClosed && await socket.ReceiveAsync(chunk) is > 0 and var count)
                await main.PostAndWait(() => ProcessBytes(chunk.AsSpan(0, count)));
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            problem = exception.Message;
        }
        main.Post(() => EndReceiving(problem));
    }

    private void EndReceiving(string? problem)
    {
        // The problem is null after an orderly end. After our own Close, the error is just its
        // result and isn't logged.
        if (problem != null && !IsClosed)
            Log.Warning($"endReceive exception: {problem}");
        Disconnect();
    }

    /// <summary>A failure closes the socket, which ends <see cref="Receive"/> and so informs the main thread.</summary>
    private async Task SendAfter(Task previous, Bytes package)
    {
        Memory<byte> rest = package.Memory;
        try
        {
            // Counted before the check: with 30 MiB waiting, a package of 3 MiB makes 33 and
            // fails, while exactly 32 passes.
            if (Interlocked.Add(ref waiting, package.Length) > MaxWaiting)
                throw new SocketException((int)SocketError.NoBufferSpaceAvailable);
            await previous.ConfigureAwait(false);
            // One send may take only a part: if 600 of 1000 bytes went, the last 400 follow in the
            // next round.
            while (!rest.IsEmpty)
                rest = rest[await socket.SendAsync(rest).ConfigureAwait(false)..];
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            socket.Dispose();
        }
        Interlocked.Add(ref waiting, -package.Length);
        MemoryPool.Instance.Free(package);
    }
}
