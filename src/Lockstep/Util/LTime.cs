namespace Lockstep.Util;

/// <summary>The framework's own frame clock, on real time.</summary>
public static class LTime
{
    private static long start;
    private static long lastFrame;

    /// <summary>The clock that is read; a test can replace it.</summary>
    public static TimeProvider Source { get; set; } = TimeProvider.System;

    public static int frameCount { get; private set; }

    /// <summary>Seconds between the last two updates.</summary>
    public static float deltaTime { get; private set; }

    /// <summary>Seconds from the start to the last update.</summary>
    public static float timeSinceLevelLoad { get; private set; }

    public static float realtimeSinceStartup => Seconds(start, Source.GetTimestamp());

    public static void DoStart() => start = lastFrame = Source.GetTimestamp();

    public static void DoUpdate()
    {
        long now = Source.GetTimestamp();
        deltaTime = Seconds(lastFrame, now);
        timeSinceLevelLoad = Seconds(start, now);
        frameCount++;
        lastFrame = now;
    }

    private static float Seconds(long from, long to) => (float)Source.GetElapsedTime(from, to).TotalSeconds;
}
