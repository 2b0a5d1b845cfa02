using Engine;
using Lockstep.Math;

/// <summary>
/// Lets simulated steps do what panels, cameras and drawn frames bring about, so that it never falls between two steps. It is
/// forgotten when its owner goes.
/// </summary>
public static class SimulatedWork
{
    public static void InNextStep(this Component owner, Action work) => owner.InStepAfter(0f, work);

    /// <summary>So many seconds later on the room's clock, but not before the next step.</summary>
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
