using Engine;

namespace Korlink;

/// <summary>
/// Sends heartbeats to the server from a timer, so that they go on while the main thread is busy with loading, and
/// disconnects if the server stays silent for more than two intervals.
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

    /// <summary>To be called for every package from the server, which shows that it is alive.</summary>
    public void ResetTimeout() => Volatile.Write(ref lastSign, time.GetTimestamp());

    public void Dispose() => timer.Dispose();

    private void Beat()
    {
        protocol.SendHeartbeat();
        if (IsTooLong)
            main.Post(EndIfSilent);
    }

    /// <summary>Runs on the main thread, which has read by now what arrived while it was busy.</summary>
    private void EndIfSilent()
    {
        if (!IsTooLong || protocol.State == ProtocolState.closed)
            return;
        Log.Warning($"Heartbeat failed after {(int)Silence.TotalMilliseconds}ms");
        protocol.Disconnect();
    }
}
