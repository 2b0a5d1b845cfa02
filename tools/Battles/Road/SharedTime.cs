namespace Battles;

/// <summary>
/// A clock shared by all processes of a fight, as fast as the slowest of them. The process that runs the test advances
/// it tick by tick, over this process's standard streams.
/// </summary>
internal sealed class SharedTime
{
    public const string Sign = "tick";

    private const float TickSeconds = 0.05f;

    /// <summary>The speed of game time relative to real time while waiting for another thread or process.</summary>
    private const float LoadingSpeed = 10f;

    private bool isShared;
    private float left;

    /// <summary>From now on time passes together with the other processes.</summary>
    public void Begin() => isShared = true;

    public void Pass(float seconds)
    {
        if (!isShared)
            return;
        for (left -= seconds; left < 0f; left += TickSeconds)
        {
            Console.WriteLine(Sign);
            if (Console.ReadLine() == null)
                Environment.Exit(1); // The process that runs the test has ended.
        }
    }

    public static void WaitForOutside(float seconds) =>
        Thread.Sleep((int)MathF.Ceiling(seconds * 1000f / LoadingSpeed));
}
