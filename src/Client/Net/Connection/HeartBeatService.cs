using Engine;

namespace Korlink;

/// <summary>
/// Tells the server regularly that the client lives, even while the game loads and its main thread stands still, and
/// notices when the server doesn't.
/// </summary>
public sealed class HeartBeatService : IDisposable
{
    private readonly PostedWork main = World.Current.Posted;
    private readonly Protocol protocol;
    private readonly TimeProvider time;
    private readonly TimeSpan interval;
    private readonly ITimer timer;
    private long lastSign;

    public HeartBeatService(TimeSpan interval, Protocol protocol, TimeProvider time)
    {
        this.protocol = protocol;
        this.time = time;
        this.interval = interval;
        ResetTimeout();
        timer = time.CreateTimer(_ => Beat(), null, interval, interval);
    }

    private TimeSpan Silence => time.GetElapsedTime(Volatile.Read(ref lastSign));

    private bool IsTooLong => Silence > 2 * interval;

    /// <summary>The server has shown that it lives.</summary>
    public void ResetTimeout() => Volatile.Write(ref lastSign, time.GetTimestamp());

    public void Dispose() => timer.Dispose();

    private void Beat()
    {
        protocol.SendHeartbeat();
        if (IsTooLong)
            main.Post(EndIfSilent);
    }

    /// <summary>What came while the main thread was busy has been read by now.</summary>
    private void EndIfSilent()
    {
        if (!IsTooLong || protocol.State == ProtocolState.closed)
            return;
        Log.Warning($"Heartbeat failed after {(int)Silence.TotalMilliseconds}ms");
        protocol.Disconnect();
    }
}
