using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>
/// The simulation's clock. From a room's load to its stage's end it only advances with simulated steps, regardless of
/// loading times; otherwise it follows the scaled game time. It never goes back.
/// </summary>
public static class RoomClock
{
    private static LFloat? roomTime;

    // How far this clock is ahead of the game time. The difference arises in rooms.
    private static LFloat lead;
    private static bool isNewStep;

    static RoomClock() =>
        World.Changed += static () =>
        {
            roomTime = null;
            lead = LFloat.zero;
            isNewStep = false;
        };

    /// <summary>Whether a room's clock is running. If so, anything that happens may belong to a fight.</summary>
    public static bool IsRunning => roomTime != null;

    public static LFloat Time => IsRunning ? roomTime!.Value : World.Current.Clock.Time + lead;

    /// <summary>Called when a room begins to load, before its first object is created.</summary>
    public static void Begin()
    {
        roomTime = Time;
        isNewStep = false;
    }

    /// <summary>Advances the clock at the start of a simulated step.</summary>
    public static void Advance()
    {
        roomTime += LockstepManager.DeltaTime;
        isNewStep = true;
    }

    /// <summary>Called at a stage's end. The clock continues with the game time.</summary>
    public static void End()
    {
        if (!IsRunning)
            return;
        lead = Time - World.Current.Clock.Time;
        roomTime = null;
    }

    /// <summary>
    /// Whether timers on this clock may run now. In a room, true once per step, regardless of drawn frames.
    /// </summary>
    internal static bool TakeTimerTurn()
    {
        bool mayRun = !IsRunning || isNewStep;
        isNewStep = false;
        return mayRun;
    }
}
