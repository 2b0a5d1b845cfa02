using Engine;

namespace Lockstep;

/// <summary>How frames reach the loop, and how well. Scripts set the first half and show the second.</summary>
public static class FrameSupply
{
    /// <summary>What a tick may find.</summary>
    public enum Level
    {
        Excess,
        Some,
        None,
    }

    /// <summary>How many frames may wait before the loop hurries. Local play sets it to 0.</summary>
    public static int Buffer { get; set; }

    /// <summary>Plays through the relay even when alone.</summary>
    public static bool AlwaysUsesRelay { get; set; }

    /// <summary>The next stage start joins a battle that already runs.</summary>
    public static bool JoinsRunningBattle { get; set; }

    /// <summary>1 and 3 log each tick that finds few frames.</summary>
    public static int LogMode { get; set; }

    /// <summary>What the last tick found among the frames.</summary>
    public static Level Found { get; set; }

    /// <summary>Ticks of this stage without an excess of frames.</summary>
    public static int SlowTicks { get; set; }

    /// <summary>Ticks without a frame that followed another one.</summary>
    public static int StarvedTicks { get; set; }

    /// <summary>The frame at which catching up ends.</summary>
    public static int CatchUpEnd { get; set; }

    internal static void BeginStage() => SlowTicks = StarvedTicks = 0;

    internal static void CountShortage(int waiting, int framesLeft)
    {
        Level before = Found;
        Found = waiting == 0 ? Level.None : Level.Some;
        SlowTicks++;
        if (waiting == 0 && before == Level.None)
            StarvedTicks++;
        if (LogMode is 1 or 3)
            Log.Warning($"framesLeft1 {framesLeft} count {waiting} delayNetwork {(int)before}");
    }
}
