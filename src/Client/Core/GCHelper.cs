using System.Runtime;
using Engine;

/// <summary>Lets scripts avoid garbage collections in moments that must run smoothly.</summary>
public static class GCHelper
{
    private static int lastFrame;

    public static void EnableGC()
    {
        GCSettings.LatencyMode = GCLatencyMode.Interactive;
        GC.Collect();
    }

    /// <summary>Puts off blocking full collections until <see cref="EnableGC"/> unless memory runs out.</summary>
    public static void DisableGC() => GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;

    /// <summary>Requests a garbage collection in the background, at most one per frame.</summary>
    public static void CollectSoon()
    {
        int frame = World.Current.Clock.FrameCount;
        if (frame == lastFrame)
            return;
        lastFrame = frame;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
    }
}
