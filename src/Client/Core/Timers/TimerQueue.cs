/// <summary>A timer's callback and schedule. All times are in the units of its clock.</summary>
internal sealed class TimerJob(long id, Action action, long delay, long period)
{
    public long Id => id;
    public Action Action => action;
    public long Period => period;

    /// <summary>The delay that remains when the job is started or resumed.</summary>
    public long Delay { get; set; } = delay;
    public long Due { get; set; }
}

/// <summary>The timers of one clock, in the order of their due times, then of their ids.</summary>
internal sealed class TimerQueue
{
    private readonly Dictionary<long, TimerJob> jobs = [];
    private readonly PriorityQueue<TimerJob, (long Due, long Id)> waiting = new();

    public bool IsWaiting => waiting.Count > 0;

    public void Start(TimerJob job, long now)
    {
        jobs.Add(job.Id, job);
        Wait(job, now + job.Delay);
    }

    public void Stop(long id)
    {
        if (jobs.Remove(id, out TimerJob? job))
            waiting.Remove(job, out _, out _);
    }

    public void Pause(long id, long now)
    {
        if (jobs.TryGetValue(id, out TimerJob? job) && waiting.Remove(job, out _, out _))
            job.Delay = Math.Max(0, job.Due - now);
    }

    /// <summary>A job that wasn't paused begins its delay again.</summary>
    public void Resume(long id, long now)
    {
        if (!jobs.TryGetValue(id, out TimerJob? job))
            return;
        waiting.Remove(job, out _, out _);
        Wait(job, now + job.Delay);
    }

    /// <summary>Dequeues the next job that is due, or null. <see cref="Renew"/> schedules it again.</summary>
    public TimerJob? TakeDue(long now) =>
        waiting.TryPeek(out _, out (long Due, long Id) next) && next.Due <= now ? waiting.Dequeue() : null;

    /// <summary>Schedules a periodic job's next run, or removes a job that has none.</summary>
    public void Renew(TimerJob job)
    {
        if (job.Period > 0)
            Wait(job, job.Due + job.Period);
        else
            jobs.Remove(job.Id);
    }

    private void Wait(TimerJob job, long due)
    {
        job.Due = due;
        waiting.Enqueue(job, (due, job.Id));
    }
}
