using Desktop;

/// <summary>
/// Measures the parts of a drawn frame. Uses processor time, summed over all cores, since other programs affect it less
/// than real time.
/// </summary>
public static class PassTimes
{
    private static readonly int frames = Measure.IsTrial ? 1 : 100;

    internal static void Report(GameWindow window)
    {
        var best = new Dictionary<string, double>();
        var frame = new Dictionary<string, double>();
        TimeSpan last = default;
        window.Renderer.PassEnded = Take;
        for (int i = 0; i < frames; i++)
        {
            last = Environment.CpuUsage.TotalTime;
            window.Step(1f / 60f);
            Take("rest");
            foreach ((string pass, double time) in frame)
                best[pass] = Math.Min(time, best.GetValueOrDefault(pass, time));
            frame.Clear();
        }
        window.Renderer.PassEnded = null;
        Console.WriteLine(
            $"    processor {best.Values.Sum():F1} ms: "
                + string.Join(", ", best.Select(pass => $"{pass.Key} {pass.Value:F1}"))
        );

        void Take(string pass)
        {
            TimeSpan now = Environment.CpuUsage.TotalTime;
            frame[pass] = frame.GetValueOrDefault(pass) + (now - last).TotalMilliseconds;
            last = now;
        }
    }
}
