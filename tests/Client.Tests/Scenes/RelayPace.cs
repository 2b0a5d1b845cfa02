using Lockstep;
using Relay;

/// <summary>Lets a relay wait for the test's client.</summary>
internal static class RelayPace
{
    private const int MaxFramesAhead = 3;

    /// <summary>
    /// Adds a frame unless the client is behind. On a busy machine it would otherwise run many steps at once, and take
    /// itself for late.
    /// </summary>
    public static void MakeFrameInTime(this Battle battle)
    {
        if (battle.FrameCount < LockstepManager.Instance!.frameID + MaxFramesAhead)
            battle.MakeFrame();
    }
}
