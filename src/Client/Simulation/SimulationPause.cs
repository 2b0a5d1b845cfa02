using Engine;
using Lockstep;

/// <summary>
/// Pauses the simulation until it is disposed. Only effective in the stage in which it was created: without a running
/// stage it does nothing, and a stage's end clears all pauses.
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

    /// <summary>Whether it currently pauses the simulation.</summary>
    private bool Counts => loop.IsAlive() && loop.isStarted && loop.stage == stage;

    public void Dispose()
    {
        if (Counts)
            loop!.IsPaused = false;
        loop = null;
    }
}
