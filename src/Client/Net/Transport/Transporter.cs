using Korlink.Common;

namespace Korlink;

/// <summary>
/// Carries packages to one server and back. They arrive on the main thread; only <see cref="Send"/> may be called from
/// others.
/// </summary>
public abstract class Transporter(PackageHandler messageProcesser)
{
    /// <summary>A server that hasn't answered by then counts as missing. The system itself would wait for minutes.</summary>
    public static readonly TimeSpan ConnectTime = TimeSpan.FromSeconds(10);

    private readonly PackageReader reader = new(messageProcesser);
    private volatile bool isClosed;

    /// <summary>Called once when the server or the net has ended the connection.</summary>
    public Action? OnDisconnect { get; set; }

    public abstract bool IsSocketConnected { get; }

    public bool IsClosed => isClosed;

    /// <summary>Starts to receive packages.</summary>
    public virtual void Start() { }

    /// <summary>Called each frame, for transports that poll their socket.</summary>
    public virtual void Update() { }

    /// <summary>Queues a package and takes over its buffer, which is freed once the package is sent.</summary>
    public void Send(Bytes package)
    {
        if (isClosed)
            return;
        MemoryPool.Instance.LeakFromFrame(package);
        SendInTurn(package);
    }

    /// <summary>Ends the connection: nothing leaves or arrives any more.</summary>
    public void Close()
    {
        isClosed = true;
        reader.Close();
        CloseSocket();
    }

    protected abstract void SendInTurn(Bytes package);

    protected abstract void CloseSocket();

    protected void ProcessBytes(ReadOnlySpan<byte> chunk) => reader.Read(chunk);

    protected void Disconnect()
    {
        if (!isClosed)
            OnDisconnect?.Invoke();
    }
}
