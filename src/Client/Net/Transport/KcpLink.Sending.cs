/*
 * Holds the sending half of the link. Send cuts data into segments that queue in waiting; Flush
 * lets FillWindow number them and move them to flying, and PutSegments sends them, again if
 * needed, until the other side confirms them. Put packs segments of all kinds into one datagram,
 * which EmitDatagram hands to output. The methods measure time against now, which Input and Flush
 * set before calling them.
 */
namespace Korlink;

public sealed partial class KcpLink
{
    /// <summary>
    /// 1400 - 24 = 1376 bytes, so a full segment exactly fills a datagram.
    /// </summary>
    internal const int LongestData = LongestDatagram - KcpHead.Size;

    private const int LongestDatagram = 1400;
    private const int ShortestPatience = 30;
    private const int LongestPatience = 60_000;
    private const int Interval = 10;
    private const int OvertakenTooOften = 2;
    private const int MaxEarlyResends = 5;
    private const int FirstProbe = 5_000;
    private const int LongestProbe = 120_000;

    private readonly byte[] datagram = new byte[LongestDatagram];
    private int datagramLength;

    private readonly Queue<KcpSegment> waiting = new();
    /// <summary>
    /// The segment queued last. It may be filled up only while it is still in waiting.
    /// </summary>
    private KcpSegment? newest;

    // Sent but not confirmed, in the order of their numbers.
    private readonly List<KcpSegment> flying = [];
    private uint nextNumber;

    private int patience = 200;
    /// <summary>
    /// 0 means that nothing has been measured yet.
    /// </summary>
    private int roundTrip;
    private int variation;

    private int otherWindow = Window;
    private int probePause;
    private uint probeAt;

    /// <summary>Segments that the other side hasn't confirmed.</summary>
    public int Unconfirmed => waiting.Count + flying.Count;

    /// <summary>Queues any amount of data. <see cref="Flush"/> sends it as soon as the other side has room.</summary>
    public void Send(ReadOnlySpan<byte> data)
    {
        while (!data.IsEmpty)
        {
            // An empty queue means that newest may already be flying, where its content must not
            // change. 3000 bytes make segments of 1376, 1376 and 248, and the last takes more data
            // while it waits.
            if (waiting.Count == 0 || newest!.Length == LongestData)
                waiting.Enqueue(newest = new());
            int count = Math.Min(LongestData - newest.Length, data.Length);
            data[..count].CopyTo(newest.Data.AsSpan(newest.Length));
            newest.Length += count;
            data = data[count..];
        }
    }

    private void ConfirmBefore(uint number)
    {
        // Ignores a number beyond those given out, which would confirm segments never sent.
        if (Distance(number, nextNumber) < 0)
            return;
        int count = 0;
        // The order of flying makes the confirmed segments a prefix. If 5, 6 and 7 are flying and
        // number is 7, then 5 and 6 go.
        while (count < flying.Count && Distance(flying[count].Number, number) > 0)
            count++;
        flying.RemoveRange(0, count);
    }

    private void Confirm(KcpHead acknowledgement)
    {
        // An acknowledgement returns the sending time of its segment, so the difference is the
        // round trip. A time ahead of the clock teaches nothing.
        int time = Distance(acknowledgement.Time, now);
        if (time >= 0)
            LearnPatience(time);
        int index = flying.FindIndex(segment => segment.Number == acknowledgement.Number);
        if (index >= 0)
            flying.RemoveAt(index);
    }

    private void LearnPatience(int time)
    {
        // Uses the old roundTrip, so it must come before the next line. A first time of 100 gives
        // variation 50 and patience 100 + 200 = 300; a following 60 gives 47, 95 and 95 + 188 =
        // 283.
        variation = roundTrip == 0 ? time / 2 : (3 * variation + Math.Abs(time - roundTrip)) / 4;
        roundTrip = roundTrip == 0 ? time : Math.Max(1, (7 * roundTrip + time) / 8);
        patience = Math.Clamp(roundTrip + Math.Max(Interval, 4 * variation), ShortestPatience, LongestPatience);
    }

    /// <summary>A segment sent before an acknowledged one may be lost.</summary>
    private void CountOvertaken(KcpHead acknowledgement)
    {
        foreach (KcpSegment segment in flying)
        {
            // The second condition spares segments sent again after the acknowledged one. Input
            // calls this once per datagram, so several acknowledgements in one count once.
            if (
                Distance(segment.Number, acknowledgement.Number) > 0
                && Distance(segment.SentAt, acknowledgement.Time) >= 0
            )
                segment.Overtaken++;
        }
    }

    /// <summary>A full receiver tells when it has room again. Since that may get lost, the sender also asks.</summary>
    private void PutWindowTalk()
    {
        if (otherWindow > 0)
            probePause = 0;
        else if (probePause == 0 || Distance(probeAt, now) >= 0)
        {
            // The first sight of a closed window only starts the timer. The first question follows
            // after 5 seconds, the next after 7.5 more, up to pauses of 120.
            if (probePause > 0)
                Put(KcpCommand.AskWindow, 0, 0, []);
            probePause = probePause == 0 ? FirstProbe : Math.Min(LongestProbe, probePause + probePause / 2);
            probeAt = now + (uint)probePause;
        }
        if (tellsWindow)
            Put(KcpCommand.TellWindow, 0, 0, []);
        tellsWindow = false;
    }

    private void FillWindow()
    {
        uint first = flying.Count > 0 ? flying[0].Number : nextNumber;
        // Measures the span of numbers, not the count of segments: with 10 and 14 flying and 15
        // next, 5 places are taken. The receiver drops numbers too far ahead of its first gap. A
        // shrunken window can make room negative, which sends nothing new.
        int room = Math.Min(Window, otherWindow) - Distance(first, nextNumber);
        for (; room > 0 && waiting.TryDequeue(out KcpSegment? segment); room--)
        {
            segment.Number = nextNumber++;
            flying.Add(segment);
        }
    }

    private void PutSegments()
    {
        foreach (KcpSegment segment in flying)
        {
            bool isFirst = segment.Sendings == 0;
            bool isLate = !isFirst && Distance(segment.ResendAt, now) >= 0;
            // Sendings includes the first one, so being overtaken can cause the sixth sending at
            // most; later ones wait for the timeout.
            bool isOvertaken = segment.Overtaken >= OvertakenTooOften && segment.Sendings <= MaxEarlyResends;
            if (!isFirst && !isLate && !isOvertaken)
                continue;
            // Only a timeout lengthens the wait, by half: 300, 450, 675.
            segment.Patience =
                isFirst ? patience
                : isLate ? Math.Min(LongestPatience, segment.Patience + segment.Patience / 2)
                : segment.Patience;
            segment.Sendings++;
            segment.Overtaken = 0;
            segment.SentAt = now;
            segment.ResendAt = now + (uint)segment.Patience;
            Put(KcpCommand.Push, segment.Number, now, segment.Data.AsSpan(0, segment.Length));
        }
    }

    private void Put(KcpCommand command, uint number, uint time, ReadOnlySpan<byte> data)
    {
        if (datagramLength + KcpHead.Size + data.Length > LongestDatagram)
            EmitDatagram();
        // Whatever its command, a segment also reports our free window and confirms all numbers
        // before nextExpected.
        var head = new KcpHead(
            conversation,
            command,
            (ushort)FreeWindow,
            time,
            number,
            nextExpected,
            (uint)data.Length
        );
        head.Write(datagram.AsSpan(datagramLength));
        data.CopyTo(datagram.AsSpan(datagramLength + KcpHead.Size));
        datagramLength += KcpHead.Size + data.Length;
    }

    private void EmitDatagram()
    {
        // The array is filled anew afterwards, so output must be done with the bytes when it
        // returns.
        if (datagramLength > 0)
            output(datagram.AsSpan(0, datagramLength));
        datagramLength = 0;
    }
}
