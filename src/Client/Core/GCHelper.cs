using System.Runtime;

/// <summary>Lets scripts keep the collection of memory out of moments that must run smoothly.</summary>
public static class GCHelper
{
    public static void EnableGC()
    {
        GCSettings.LatencyMode = GCLatencyMode.Interactive;
        GC.Collect();
    }

    /// <summary>Full collections, the long ones, wait until <see cref="EnableGC"/> unless memory runs out.</summary>
    public static void DisableGC() => GCSettings.LatencyMode = GCLatencyMode.SustainedLowLatency;
}
