using System.Runtime;
using Engine;

/// <summary>Lets scripts keep the collection of memory out of moments that must run smoothly.</summary>
public static class GCHelper
{
    private static int lastFrame;

    public static void EnableGC()
    {
        GCSettings.LatencyMode = GCLatencyMode.Interactive;
        GC.Collect();
    }

    /// <summary>Full collections, the long ones, wait until <see cref="EnableGC"/> unless memory runs out.</summary>
    public static void DisableGC() => GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;

    /// <summary>Frees memory in the background, once however much has gone in a frame.</summary>
    public static void CollectSoon()
    {
        int frame = World.Current.Clock.FrameCount;
        if (frame == lastFrame)
            return;
        lastFrame = frame;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
    }
}
