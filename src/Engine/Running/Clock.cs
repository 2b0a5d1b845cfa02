using System.Diagnostics;

namespace Engine;

/// <summary>The game's time. It advances by what each frame is given, so a test can step it by hand.</summary>
public sealed class Clock
{
    public const float FixedDelta = 0.05f;

    // The scaled time of a single frame is capped, so that a long stall doesn't cause a burst of fixed steps.
    private const double LongestDelta = 0.5;

    private readonly List<EngineObject> holders = [];
    private double time;
    private double realTime;
    private double fixedTime;
    private long frameStart = Stopwatch.GetTimestamp();

    /// <summary>Scaled seconds since the start.</summary>
    public float Time => (float)time;

    /// <summary>Unscaled seconds since the start.</summary>
    public float RealTime => (float)realTime;

    /// <summary>
    /// Unscaled milliseconds since the start. With <see cref="IsMeasured"/> it also advances within a frame, so that a
    /// wait that begins late in a long frame isn't too short.
    /// </summary>
    public long Milliseconds =>
        (long)(realTime * 1000 + (IsMeasured ? Stopwatch.GetElapsedTime(frameStart).TotalMilliseconds : 0));

    /// <summary>True when frames are given the time that they really take.</summary>
    public bool IsMeasured { get; set; }

    /// <summary>Scaled length of this frame.</summary>
    public float Delta { get; private set; }

    public float RealDelta { get; private set; }

    public int FrameCount { get; private set; }

    /// <summary>
    /// 0 stops everything that runs on scaled time. It reads 0 while anybody holds the time, too; a value that is set
    /// meanwhile counts afterwards.
    /// </summary>
    public float TimeScale
    {
        get => IsHeld ? 0f : field;
        set;
    } = 1f;

    private bool IsHeld
    {
        get
        {
            holders.RemoveAll(static holder => holder.IsDestroyed);
            return holders.Count > 0;
        }
    }

    /// <summary>Stops scaled time until everybody who holds it has let go or was destroyed.</summary>
    public void Hold(EngineObject holder, bool isHeld)
    {
        if (!isHeld)
            holders.Remove(holder);
        else if (!holders.Contains(holder))
            holders.Add(holder);
    }

    internal void BeginFrame(double seconds)
    {
        double scaled = System.Math.Min(seconds, LongestDelta) * TimeScale;
        time += scaled;
        realTime += seconds;
        Delta = (float)scaled;
        RealDelta = (float)seconds;
        FrameCount++;
        frameStart = Stopwatch.GetTimestamp();
    }

    /// <summary>Advances the fixed time by one step if one is due; false if none is.</summary>
    internal bool TakeFixedStep()
    {
        // The tolerance keeps rounding errors from delaying a step: three frames of 1/60 s always make one.
        if (time - fixedTime < FixedDelta - 1e-4)
            return false;
        fixedTime += FixedDelta;
        return true;
    }
}
