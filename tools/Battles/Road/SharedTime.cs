namespace Battles;

/// <summary>
/// The time of all who share a fight, which passes as fast as the slowest can follow. Whoever runs the fight lets it pass tick
/// by tick, over the standard streams of this process.
/// </summary>
internal sealed class SharedTime
{
    public const string Sign = "tick";

    private const float TickSeconds = 0.05f;

    /// <summary>Against the clock on the wall, while something comes from another thread or process.</summary>
    private const float LoadingSpeed = 10f;

    private bool isShared;
    private float left;

    /// <summary>From now on the others' time is ours.</summary>
    public void Begin() => isShared = true;

    public void Pass(float seconds)
    {
        if (!isShared)
            return;
        for (left -= seconds; left < 0f; left += TickSeconds)
        {
            Console.WriteLine(Sign);
            if (Console.ReadLine() == null)
                Environment.Exit(1); // Nobody waits for us any more.
        }
    }

    public static void WaitForOutside(float seconds) =>
        Thread.Sleep((int)MathF.Ceiling(seconds * 1000f / LoadingSpeed));
}
