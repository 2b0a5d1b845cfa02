using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>
/// The clock of everything simulated. From a room's load to its stage's end it advances with the steps and stands still
/// between them, however long loading takes; elsewhere it follows the scaled game time. It never goes back.
/// </summary>
public static class RoomClock
{
    private static World? world;
    private static LFloat? roomTime;

    // How far the clock is ahead of the game's own time, since rooms pass at a pace of their own.
    private static LFloat lead;
    private static bool isNewStep;

    /// <summary>Whether a room's clock runs: all that happens then may belong to a fight.</summary>
    public static bool IsRunning => world != null && World.Exists && world == World.Current && roomTime != null;

    public static LFloat Time => IsRunning ? roomTime!.Value : World.Current.Clock.Time + Lead;

    private static LFloat Lead => world == World.Current ? lead : LFloat.zero;

    /// <summary>A room begins to load, before its first object is made.</summary>
    public static void Begin()
    {
        roomTime = Time;
        lead = Lead;
        world = World.Current;
        isNewStep = false;
    }

    /// <summary>Opens a simulated step by moving the clock on.</summary>
    public static void Advance()
    {
        roomTime += LockstepManager.DeltaTime;
        isNewStep = true;
    }

    /// <summary>At a stage's end the clock goes on with the game's time.</summary>
    public static void End()
    {
        if (!IsRunning)
            return;
        lead = Time - World.Current.Clock.Time;
        roomTime = null;
    }

    /// <summary>Whether timers on this clock may run now. In a room that is once a step, however many frames are drawn.</summary>
    internal static bool TakeTimerTurn()
    {
        bool mayRun = !IsRunning || isNewStep;
        isNewStep = false;
        return mayRun;
    }
}
