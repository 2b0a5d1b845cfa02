using Engine;

/// <summary>Shows the frame rate in a label.</summary>
public class CalcFPS : Component
{
    private const float PerformanceInterval = 5f;

    private float lastTime;
    private int frames;

    /// <summary>If it is null, the label on the same object is used.</summary>
    public Label? label;

    /// <summary>Seconds.</summary>
    public float updateInterval = 0.5f;

    protected override void OnStart()
    {
        label = label.OrNone() ?? GetComponent<Label>();
        if (label == null)
            Log.Warning("label is not set to show fps!");
        lastTime = World.Clock.RealTime;
        frames = -1; // The first frame only starts the measurement.
    }

    protected override void OnFrame()
    {
        float interval = Const.DebugPerformance ? MathF.Max(PerformanceInterval, updateInterval) : updateInterval;
        frames++;
        float passed = World.Clock.RealTime - lastTime;
        if (passed <= interval)
            return;
        int rate = (int)MathF.Round(frames / passed);
        label.OrNone()?.Text = Texts.Small(System.Math.Clamp(rate, 0, 100));
        lastTime = World.Clock.RealTime;
        frames = 0;
    }
}
