using Engine;
using Lockstep.Math;

namespace Lockstep;

/// <summary>Runs the simulation, which all players of a room share, step by step.</summary>
public partial class LockstepManager : Component
{
    private static LFloat? roomTime;

    // How far the clock is ahead of the game's own time, since rooms pass at a pace of their own.
    private static LFloat lead;
    private static World? leadWorld;
    private static bool isNewStep;

    /// <summary>Seconds that one simulated step lasts.</summary>
    public static LFloat DeltaTime => LFloat.FromRaw(500);

    /// <summary>
    /// Seconds on the clock of everything simulated. In a room it advances with the steps and stands still between
    /// them, so that all clients read the same; elsewhere it follows the scaled game time. It never goes back.
    /// </summary>
    public static LFloat Time =>
        roomTime ?? World.Current.Clock.Time + (leadWorld == World.Current ? lead : LFloat.zero);

    /// <summary>From a room's load on, the clock belongs to the steps.</summary>
    public static void BeginRoomTime()
    {
        roomTime = Time;
        isNewStep = false;
    }

    /// <summary>Opens a simulated step.</summary>
    public static void AdvanceRoomTime()
    {
        roomTime += DeltaTime;
        isNewStep = true;
    }

    /// <summary>At a stage's end the clock goes on with the game's time.</summary>
    public static void EndRoomTime()
    {
        lead = Time - World.Current.Clock.Time;
        leadWorld = World.Current;
        roomTime = null;
    }

    /// <summary>Whether timers on this clock may run now. In a room that is once a step, however many frames are drawn.</summary>
    internal static bool TakeTimerTurn()
    {
        bool mayRun = roomTime == null || isNewStep;
        isNewStep = false;
        return mayRun;
    }
}
