namespace Korlink;

/// <summary>
/// One end of a reliable stream over datagrams, in the published KCP format and tuned for low latency: late segments
/// are soon sent again, and there is no congestion control. Times are the milliseconds of any clock; they may wrap
/// around, as the numbers of segments do.
/// </summary>
public sealed partial class KcpLink(uint conversation, Action<ReadOnlySpan<byte>> output)
{
    private const int Window = 256;

    private uint now;

    /// <summary>Processes a datagram from the other side, up to the first segment that is invalid.</summary>
    public void Input(ReadOnlySpan<byte> datagram, uint time)
    {
        now = time;
        KcpHead? latest = null;
        while (datagram.Length >= KcpHead.Size)
        {
            KcpHead head = KcpHead.Read(datagram);
            datagram = datagram[KcpHead.Size..];
            if (head.Conversation != conversation || head.Length > datagram.Length || !Enum.IsDefined(head.Command))
                break;
            Handle(head, datagram[..(int)head.Length]);
            if (head.Command == KcpCommand.Acknowledge && Distance(latest?.Number ?? head.Number, head.Number) >= 0)
                latest = head;
            datagram = datagram[(int)head.Length..];
        }
        if (latest is { } acknowledgement)
            CountOvertaken(acknowledgement);
    }

    /// <summary>Sends the packages that are due.</summary>
    public void Flush(uint time)
    {
        now = time;
        PutAcknowledgements();
        PutWindowTalk();
        FillWindow();
        PutSegments();
        EmitDatagram();
    }

    private void Handle(KcpHead head, ReadOnlySpan<byte> data)
    {
        otherWindow = head.Window;
        ConfirmBefore(head.FirstMissing);
        if (head.Command == KcpCommand.Push)
            Keep(head, data);
        else if (head.Command == KcpCommand.Acknowledge)
            Confirm(head);
        else if (head.Command == KcpCommand.AskWindow)
            tellsWindow = true;
    }

    private static int Distance(uint from, uint to) => (int)(to - from);
}
