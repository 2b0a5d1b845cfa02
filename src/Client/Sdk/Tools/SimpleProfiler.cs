using System.Text;
using Engine;

/// <summary>Logs how far a run had come at each of its points, in seconds from its beginning, for developers.</summary>
public class SimpleProfiler(string label)
{
    private readonly List<(string Label, float Time)> records = [];
    private float startTime;

    public SimpleProfiler Begin()
    {
        startTime = World.Current.Clock.RealTime;
        return this;
    }

    public SimpleProfiler Record(string point)
    {
        records.Add((point, World.Current.Clock.RealTime));
        return this;
    }

    public SimpleProfiler End()
    {
        Record("Total");
        var text = new StringBuilder($"[Profiling] {label} : ");
        foreach ((string point, float time) in records)
            text.Append($"{point} - {time - startTime:0.000}; ");
        records.Clear();
        Log.Info(text.ToString());
        return this;
    }
}
