namespace Korlink;

/// <summary>Delays messages like a slow network, keeping their order.</summary>
public sealed class SlowNet(TimeProvider time)
{
    private readonly Queue<(long Due, Action Deliver)> waiting = new();

    /// <param name="lag">In milliseconds; varied by up to a fifth.</param>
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
