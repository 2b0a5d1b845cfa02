namespace Lockstep;

/// <summary>Measures the round-trip time to the relay and the relay's time.</summary>
internal sealed class RelayPing
{
    private const int MaxPings = 6;

    private readonly List<int> pings = [];
    private long sendTime;

    /// <summary>When the relay created frame 0, by our clock.</summary>
    private long startTime;

    /// <summary>The average round-trip time in milliseconds.</summary>
    public int Average { get; private set; }

    /// <summary>Milliseconds since the relay created frame 0.</summary>
    public long RelayTime => Now - startTime;

    /// <summary>Milliseconds since 1970.</summary>
    public static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public void Send(KorlinkClientManager net, KorlinkClient client)
    {
        sendTime = Now;
        var message = new JsonObject { ["uid"] = net.clientGuid, ["latencyMs"] = Average };
        net.RequestRaw(client, RelayProtocol.HeartRoute, message, TakeAnswer);
    }

    public void NoteFirstFrame() => startTime = Now;

    public void Clear()
    {
        pings.Clear();
        startTime = 0;
        Average = 0;
    }

    private void TakeAnswer(object? reply, int milliseconds)
    {
        long now = Now;
        pings.Add(milliseconds);
        Average = pings.Sum() / pings.Count;
        if (pings.Count > MaxPings)
            pings.Clear();
        if (reply is JsonObject json)
            startTime = now - (now - sendTime) / 2 - json.NeedLong("sendTime");
    }
}
