using Engine;
using Korlink.Common;

namespace Korlink;

/// <summary>One end of a KCP connection. Only silence shows that the other side has gone.</summary>
public abstract class KcpEnd : Transporter
{
    private const uint UsualConversation = 123;

    // In segments, about 30 MB. With more unconfirmed, the connection is ended.
    private const int MaxUnconfirmed = 20_000;

    private readonly KcpLink link;

    /// <param name="conv">Both ends need the same; 0 stands for 123.</param>
    protected KcpEnd(PackageHandler messageProcesser, uint conv)
        : base(messageProcesser) => link = new(conv == 0 ? UsualConversation : conv, SendDatagram);

    public override bool IsSocketConnected => !IsClosed;

    private static uint Now => (uint)Environment.TickCount64;

    /// <summary>Sends the packages that are due.</summary>
    public override void Update()
    {
        if (!IsClosed)
            link.Flush(Now);
    }

    /// <summary>May lose the datagram: KCP sends its segments again.</summary>
    protected abstract void SendDatagram(ReadOnlySpan<byte> datagram);

    protected void TakeDatagram(ReadOnlySpan<byte> datagram)
    {
        link.Input(datagram, Now);
        while (link.Read() is { IsEmpty: false } data)
            ProcessBytes(data);
    }

    protected override void SendInTurn(Bytes package)
    {
        link.Send(package.Span);
        MemoryPool.Instance.Free(package);
        link.Flush(Now);
        if (link.Unconfirmed <= MaxUnconfirmed)
            return;
        Log.Warning("[Korlink] the other side takes nothing any more");
        Disconnect();
    }
}
