namespace Engine;

/// <summary>The game's time. It advances by what each frame is given, so a test can step it by hand.</summary>
public sealed class Clock
{
    public const float FixedDelta = 0.05f;

    // After a long stall the fixed steps catch up this much and let the rest go.
    private const double LongestDelta = 0.5;

    private double time;
    private double realTime;
    private double fixedTime;

    /// <summary>Scaled seconds since the start.</summary>
    public float Time => (float)time;

    /// <summary>Unscaled seconds since the start.</summary>
    public float RealTime => (float)realTime;

    /// <summary>Scaled length of this frame.</summary>
    public float Delta { get; private set; }

    public float RealDelta { get; private set; }

    public int FrameCount { get; private set; }

    /// <summary>0 stops everything that runs on scaled time.</summary>
    public float TimeScale { get; set; } = 1f;

    internal void BeginFrame(double seconds)
    {
        double scaled = System.Math.Min(seconds, LongestDelta) * TimeScale;
        time += scaled;
        realTime += seconds;
        Delta = (float)scaled;
        RealDelta = (float)seconds;
        FrameCount++;
    }

    /// <summary>True as long as another fixed step is due.</summary>
    internal bool TakeFixedStep()
    {
        // The small allowance makes three frames of 1/60 s one step, not now and then none.
        if (time - fixedTime < FixedDelta - 1e-4)
            return false;
        fixedTime += FixedDelta;
        return true;
    }
}
