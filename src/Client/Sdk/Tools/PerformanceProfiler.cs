using System.Diagnostics;
using System.Text;
using Engine;

/// <summary>Adds up the time that named pieces of code take, for developers.</summary>
public class PerformanceProfiler
{
    private const int MaxShown = 20;

    private static readonly OrderedDictionary<string, Info> times = [];

    private readonly Stopwatch sw = Stopwatch.StartNew();
    private readonly string tag;

    private class Info
    {
        public float Time;
        public int Calls;
    }

    public PerformanceProfiler(string tag)
    {
        this.tag = tag;
        times.TryAdd(tag, new());
    }

    /// <summary>Records the time since the construction, unless everything was reset meanwhile.</summary>
    public void Stop() => Record(tag, sw.ElapsedMilliseconds);

    public static void ResetAll() => times.Clear();

    /// <summary>Logs the pieces of code that took the longest.</summary>
    public static void DumpTops() => DumpImp();

    /// <inheritdoc cref="DumpTops"/>
    public static void DumpImp()
    {
        var text = new StringBuilder("===========[Porfilers]============");
        foreach ((string tag, Info info) in times.OrderByDescending(static entry => entry.Value.Time).Take(MaxShown))
            text.Append($"\n{tag, -40} took {info.Time:F2}, called {info.Calls}");
        text.Append("\n================================");
        Log.Info(text.ToString());
    }

    /// <param name="time">Milliseconds.</param>
    internal static void Record(string tag, float time)
    {
        if (!times.TryGetValue(tag, out Info? info))
            return;
        info.Time += time;
        info.Calls++;
    }
}
