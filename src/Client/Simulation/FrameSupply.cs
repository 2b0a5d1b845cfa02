using Engine;

namespace Lockstep;

/// <summary>The settings and state of the frame buffer. Scripts set the first half and display the second.</summary>
public static class FrameSupply
{
    /// <summary>The number of waiting frames in a tick.</summary>
    public enum Level
    {
        Excess,
        Some,
        None,
    }

    static FrameSupply() => World.Changed += ForgetBuffer;

    /// <summary>How many frames may wait before the loop runs faster. Local play sets it to 0.</summary>
    public static int Buffer { get; internal set; }

    /// <summary>Whether scripts have chosen the buffer, so that it no longer adapts to the line.</summary>
    internal static bool IsBufferChosen { get; private set; }

    /// <summary>Uses the relay even with a single player.</summary>
    public static bool AlwaysUsesRelay { get; set; }

    /// <summary>Whether the next stage start joins a running battle.</summary>
    public static bool JoinsRunningBattle { get; set; }

    /// <summary>1 and 3 log each tick with too few frames.</summary>
    public static int LogMode { get; set; }

    /// <summary>The number of waiting frames in the last tick.</summary>
    public static Level Found { get; set; }

    /// <summary>The number of ticks in this stage without an excess of frames.</summary>
    public static int SlowTicks { get; set; }

    /// <summary>The number of ticks without a frame that followed another such tick.</summary>
    public static int StarvedTicks { get; set; }

    /// <summary>The frame at which catching up ends.</summary>
    public static int CatchUpEnd { get; set; }

    /// <summary>Called for scripts. Their choice stays until a fight without others begins.</summary>
    internal static void ChooseBuffer(int frames) => (Buffer, IsBufferChosen) = (frames, true);

    internal static void ForgetBuffer() => (Buffer, IsBufferChosen) = (0, false);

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
