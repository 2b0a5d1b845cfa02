using Engine;
using Lockstep;

/// <summary>The timers of one world, on real time and on the simulation's clock.</summary>
public sealed class TimerScheduler
{
    // Jobs that fall due within this many milliseconds run together.
    private const int Accuracy = 10;

    private static long lastId;

    private readonly TimerQueue realTime = new();
    private readonly Action runRealTime;
    private bool isWatching;
    private long passEnd;

    private readonly TimerQueue simulated = new();
    private readonly List<TimerJob> due = [];
    private readonly List<long> stopped = [];
    private bool isUpdating;

    public TimerScheduler(World world)
    {
        World = world;
        runRealTime = RunRealTime;
    }

    public World World { get; }

    public long StartTimer(int delayMs, int periodMs, Action action)
    {
        if (delayMs < 1 && periodMs < 1)
        {
            Guard.Tell(action);
            return 0;
        }
        var job = new TimerJob(++lastId, action, delayMs, periodMs);
        realTime.Start(job, Now);
        Watch();
        return job.Id;
    }

    public void StopTimer(long id) => realTime.Stop(id);

    public void PauseTimer(long id, bool pause)
    {
        if (pause)
            realTime.Pause(id, Now);
        else
            realTime.Resume(id, Now);
        Watch();
    }

    public long StartLTimer(long delay, long period, Action action)
    {
        if (delay <= 0 && period <= 0)
        {
            Guard.Tell(action);
            return 0;
        }
        SimulatedState.Touch("A timer");
        var job = new TimerJob(++lastId, action, delay, period);
        simulated.Start(job, LockstepManager.Time.RawValue);
        return job.Id;
    }

    public void StopLTimer(long id)
    {
        SimulatedState.Touch("A timer");
        stopped.Add(id);
    }

    /// <summary>
    /// Runs each simulated job that is due once, in the order of ids; a job that is several periods late catches up
    /// over the next passes. Timers that an action starts wait for the next pass as well.
    /// </summary>
    public void DoUpdate()
    {
        if (isUpdating || !RoomClock.TakeTimerTurn())
            return;
        isUpdating = true;
        long now = LockstepManager.Time.RawValue;
        while (simulated.TakeDue(now) is { } job)
            due.Add(job);
        due.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        foreach (TimerJob job in due)
        {
            simulated.Renew(job);
            Run(job);
        }
        due.Clear();
        foreach (long id in stopped)
            simulated.Stop(id);
        stopped.Clear();
        isUpdating = false;
    }

    // Timers started during a pass count from its end, or a short one that restarts itself would keep it going.
    private long Now => Math.Max(passEnd, World.Clock.Milliseconds);

    /// <summary>Checks for due timers whenever posted work runs, as long as a job is waiting.</summary>
    private void Watch()
    {
        if (isWatching || !realTime.IsWaiting)
            return;
        isWatching = true;
        World.Posted.Post(runRealTime);
    }

    private void RunRealTime()
    {
        passEnd = World.Clock.Milliseconds + Accuracy;
        while (realTime.TakeDue(passEnd - 1) is { } job)
        {
            realTime.Renew(job);
            Run(job);
        }
        passEnd = 0;
        isWatching = false;
        Watch();
    }

    private static void Run(TimerJob job)
    {
        try
        {
            job.Action();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"Timer {job.Id}");
        }
    }
}
