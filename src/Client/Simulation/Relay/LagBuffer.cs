using Engine;
using Lockstep;

/// <summary>
/// Lets more frames wait while some come late, so that the fight doesn't stop for them, and fewer after a quiet time. A
/// buffer that scripts have chosen stays.
/// </summary>
internal sealed class LagBuffer
{
    private const int Smallest = 1;

    // More would delay each key by more than it spares.
    private const int Largest = 3;

    private const float QuietSeconds = 10f;

    private int lastFrame;
    private int lastTicks;
    private int missing;
    private float quiet;

    public static void Begin()
    {
        if (!FrameSupply.IsBufferChosen)
            FrameSupply.Buffer = Smallest;
    }

    /// <summary>Looks at the last picture. Called once in each, when its frames have arrived and before its steps.</summary>
    public void Update(LockstepManager loop, float seconds)
    {
        // After a long picture its first tick runs all frames, and the other ones find none: those don't count. Nor do
        // those that wait for fetched frames.
        bool isStopped =
            loop.frameID == lastFrame && FrameSupply.Found == FrameSupply.Level.None && !LockstepManager.IsCatchingUp;
        missing = isStopped ? missing + FrameSupply.SlowTicks - lastTicks : 0;
        (lastFrame, lastTicks) = (loop.frameID, FrameSupply.SlowTicks);
        if (LockstepManager.IsCatchingUp || FrameSupply.IsBufferChosen)
            return;
        quiet = loop.frames.Count > 0 ? quiet + seconds : 0f;
        if (missing > FrameSupply.Buffer)
            FrameSupply.Buffer = Math.Min(missing, Largest);
        else if (quiet > QuietSeconds && FrameSupply.Buffer > Smallest)
            FrameSupply.Buffer--;
        else
            return;
        quiet = 0f;
    }
}
