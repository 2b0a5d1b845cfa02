namespace Korlink;

public sealed partial class KcpLink
{
    // Limits the pending acknowledgements when the other side floods us. It sends unacknowledged segments again.
    private const int MaxUnanswered = 4 * Window;

    // Complete and in order, ready to be read.
    private readonly Queue<byte[]> arrived = new();

    // Segments that arrived before their predecessors.
    private readonly Dictionary<uint, byte[]> early = [];
    private readonly List<KcpHead> unanswered = [];
    private uint nextExpected;
    private bool tellsWindow;

    private int FreeWindow => Math.Max(0, Window - arrived.Count);

    /// <summary>The next piece of the stream; empty when there is none yet.</summary>
    public ReadOnlySpan<byte> Read()
    {
        tellsWindow |= FreeWindow == 0;
        arrived.TryDequeue(out byte[]? data);
        TakeSuccessors();
        return data;
    }

    private void Keep(KcpHead head, ReadOnlySpan<byte> data)
    {
        int ahead = Distance(nextExpected, head.Number);
        if (ahead >= Window || unanswered.Count == MaxUnanswered)
            return;
        unanswered.Add(head);
        if (ahead < 0 || early.ContainsKey(head.Number))
            return;
        early.Add(head.Number, data.ToArray());
        TakeSuccessors();
    }

    private void TakeSuccessors()
    {
        while (FreeWindow > 0 && early.Remove(nextExpected, out byte[]? data))
        {
            nextExpected++;
            if (data.Length > 0)
                arrived.Enqueue(data);
        }
    }

    private void PutAcknowledgements()
    {
        foreach (KcpHead head in unanswered)
            Put(KcpCommand.Acknowledge, head.Number, head.Time, []);
        unanswered.Clear();
    }
}
