/// <summary>A clock with timers that only the test advances.</summary>
public sealed class ManualTime : TimeProvider
{
    /// <summary>
    /// Holds the timers in the order of their creation, until they are disposed.
    /// </summary>
    private readonly List<Timer> timers = [];
    private long now;

    /// <summary>
    /// One timestamp unit is one TimeSpan tick, so elapsed times come out exact.
    /// </summary>
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => now;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        timer.Change(dueTime, period);
        timers.Add(timer);
        return timer;
    }

    public void Pass(double seconds)
    {
        long end = now + TimeSpan.FromSeconds(seconds).Ticks;
        // The search starts afresh after each ring, because a callback may change, add or dispose
        // timers. A period of 3 seconds rings at 3, 6 and 9 during Pass(9).
        while (timers.Where(timer => timer.Due <= end).MinBy(timer => timer.Due) is { } next)
        {
            // The callback sees the moment at which it was due, not the end of the whole step.
            now = next.Due;
            next.Ring();
        }
        now = end;
    }

    private sealed class Timer(ManualTime time, TimerCallback callback, object? state) : ITimer
    {
        private TimeSpan period;

        public long Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            // The largest value is never reached, so the timer rests.
            Due = dueTime == Timeout.InfiniteTimeSpan ? long.MaxValue : time.now + dueTime.Ticks;
            this.period = period;
            return true;
        }

        public void Ring()
        {
            // Sets the next ring before the callback, which may then override it.
            Change(period, period);
            callback(state);
        }

        public void Dispose() => time.timers.Remove(this);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
