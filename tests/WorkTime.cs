/// <summary>Measures how long the processor works on something.</summary>
public static class WorkTime
{
    /// <summary>In seconds, without those in which other programs had the processor.</summary>
    public static double Of(Action work)
    {
        TimeSpan before = Environment.CpuUsage.TotalTime;
        work();
        return (Environment.CpuUsage.TotalTime - before).TotalSeconds;
    }
}
