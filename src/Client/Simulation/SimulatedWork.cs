using Engine;
using Lockstep.Math;

/// <summary>
/// Runs changes caused by panels, cameras and drawn frames within a simulated step instead of between two steps. They
/// are dropped if their owner is destroyed.
/// </summary>
public static class SimulatedWork
{
    public static void InNextStep(this Component owner, Action work) => owner.InStepAfter(0f, work);

    /// <summary>Runs a function after some seconds of the room's clock, at the earliest in the next step.</summary>
    public static void InStepAfter(this Component owner, float seconds, Action work) =>
        TimeInfoManager.StartLTimer(
            Math.Max(((LFloat)seconds).RawValue, 1),
            0,
            () =>
            {
                if (owner.IsAlive())
                    work();
            }
        );
}
