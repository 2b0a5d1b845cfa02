namespace Lockstep;

/// <summary>How far away the relay is, and what time it has there.</summary>
internal sealed class RelayPing
{
    private const string HeartRoute = "replicator.replicationHandler.heartBeat";
    private const int MaxPings = 6;

    private readonly List<int> pings = [];
    private long sendTime;

    /// <summary>When the relay made frame 0, on our clock.</summary>
    private long startTime;

    /// <summary>Milliseconds to the relay and back, on average.</summary>
    public int Average { get; private set; }

    /// <summary>Milliseconds since the relay made frame 0.</summary>
    public long RelayTime => Now - startTime;

    /// <summary>Milliseconds since 1970.</summary>
    public static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public void Send(KorlinkClientManager net, KorlinkClient client)
    {
        sendTime = Now;
        var message = new JsonObject { ["uid"] = net.clientGuid, ["latencyMs"] = Average };
        net.RequestRaw(client, HeartRoute, message, TakeAnswer);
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
