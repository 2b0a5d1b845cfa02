using Engine;

/// <summary>
/// Runs callbacks later, on the main thread: after real time (<see cref="StartTimer(int, int, Action)"/>, in
/// milliseconds) or on the simulation's clock (<see cref="StartLTimer"/>, in raw fixed-point seconds).
/// </summary>
public static class TimeInfoManager
{
    private static TimerScheduler? scheduler;

    // Timers end with the world that they were started in.
    static TimeInfoManager() => World.Changed += static () => scheduler = null;

    private static TimerScheduler Scheduler => scheduler ??= new(World.Current);

    /// <summary>
    /// Runs the action after a delay, then again after each period if there is one. Without either it runs inside this
    /// call, and the id is 0.
    /// </summary>
    public static long StartTimer(int delayMs, int periodMs, Action action) =>
        Scheduler.StartTimer(delayMs, periodMs, action);

    public static long StartTimer(int periodMs, Action action) => Scheduler.StartTimer(periodMs, periodMs, action);

    public static void StopTimer(long id) => Scheduler.StopTimer(id);

    /// <summary>Pauses the timer, or resumes it with the rest of its delay.</summary>
    public static void PauseTimer(long id, bool pause) => Scheduler.PauseTimer(id, pause);

    public static void NextTick(Action action) => DispatcherEx.RunOnMainThread(action);

    /// <summary>
    /// Gives a callback that runs the action once. Without a call within the timeout, it runs by itself.
    /// </summary>
    public static Action WithTimeout(Action action, float seconds)
    {
        bool hasRun = false;
        long timer = 0;
        timer = StartTimer((int)(seconds * 1000), 0, RunOnce);
        return RunOnce;

        void RunOnce()
        {
            if (hasRun)
                return;
            hasRun = true;
            StopTimer(timer);
            action();
        }
    }

    /// <summary>As <see cref="StartTimer(int, int, Action)"/>, in units of 1/10000 s of <see cref="Lockstep.LockstepManager.Time"/>.</summary>
    public static long StartLTimer(long delay, long period, Action action) =>
        Scheduler.StartLTimer(delay, period, action);

    /// <summary>Takes effect at the end of the next <see cref="DoUpdate"/>: a timer that is due there still runs.</summary>
    public static void StopLTimer(long id) => Scheduler.StopLTimer(id);

    /// <summary>Runs what is due on the simulation's clock: once a simulated step, and once a frame outside rooms.</summary>
    public static void DoUpdate() => Scheduler.DoUpdate();
}
