using Engine;
using Lockstep;

/// <summary>
/// A request that no simulated step runs until it is disposed. It counts only in the stage in which it was made: before a
/// stage nobody counts, and its end clears all requests.
/// </summary>
public sealed class SimulationPause : IDisposable
{
    private readonly int stage;
    private LockstepManager? loop;

    public SimulationPause()
    {
        if (LockstepManager.Instance is not { isStarted: true } started)
            return;
        loop = started;
        stage = started.stage;
        started.IsPaused = true;
    }

    /// <summary>Whether steps wait for it.</summary>
    public bool Counts => loop.IsAlive() && loop.isStarted && loop.stage == stage;

    public void Dispose()
    {
        if (Counts)
            loop!.IsPaused = false;
        loop = null;
    }
}
