namespace Korlink;

/// <summary>Holds messages back as a slow net would. They still arrive in their order.</summary>
public sealed class SlowNet(TimeProvider time)
{
    private readonly Queue<(long Due, Action Deliver)> waiting = new();

    /// <param name="lag">In milliseconds; a fifth of it more or less.</param>
    public void Delay(int lag, Action deliver)
    {
        int jitter = lag / 5;
        TimeSpan delay = TimeSpan.FromMilliseconds(lag + Random.Shared.Next(-jitter, Math.Max(jitter, 1)));
        waiting.Enqueue((time.GetTimestamp() + (long)(delay.TotalSeconds * time.TimestampFrequency), deliver));
    }

    public void Update()
    {
        while (waiting.TryPeek(out (long Due, Action Deliver) next) && next.Due <= time.GetTimestamp())
            waiting.Dequeue().Deliver();
    }
}
