using Engine;

/// <summary>Writes into a label how many pictures a second the game shows.</summary>
public class CalcFPS : Component
{
    private const float PerformanceInterval = 5f;

    private float lastTime;
    private int frames;

    /// <summary>Null for the one beside this.</summary>
    public Label? label;

    /// <summary>Seconds.</summary>
    public float updateInterval = 0.5f;

    protected override void OnStart()
    {
        label = label.OrNone() ?? GetComponent<Label>();
        if (label == null)
            Log.Warning("label is not set to show fps!");
        lastTime = World.Clock.RealTime;
        frames = -1; // This one only starts the clock.
    }

    protected override void OnFrame()
    {
        float interval = Const.DebugPerformance ? MathF.Max(PerformanceInterval, updateInterval) : updateInterval;
        frames++;
        float passed = World.Clock.RealTime - lastTime;
        if (passed <= interval)
            return;
        int rate = (int)MathF.Ceiling(frames / passed);
        label.OrNone()?.Text = Texts.Small(System.Math.Clamp(rate, 0, 100));
        lastTime = World.Clock.RealTime;
        frames = 0;
    }
}
