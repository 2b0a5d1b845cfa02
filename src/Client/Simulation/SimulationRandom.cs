using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text;
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>
/// Debug options of the lockstep loop, which registers itself in <see cref="SimulationRandom.Dump"/>.
/// </summary>
public interface IRandomDump
{
    bool dumpRndDetails { get; }
    void CloseLogFile();
}

/// <summary>
/// The simulation's random numbers. All clients of a room start with the same seed and draw the same numbers in the
/// same order, so draw only inside simulated steps.
/// </summary>
public static class SimulationRandom
{
    internal const ulong FirstSeed = 1;
    private const int RatioSteps = 10000;

    /// <summary>The largest number of the generator: 15 bits.</summary>
    private const int MaxNumber = 0x7FFF;

    private static ulong seed = FirstSeed;
    private static ulong roomSeed = FirstSeed;

    static SimulationRandom() => World.Changed += Reset;

    /// <summary>Setting it also sets the seed for the next room, regardless of numbers drawn until then.</summary>
    public static ulong Seed
    {
        get => seed;
        set => seed = roomSeed = value;
    }

    /// <summary>The number of draws since the first seed, for comparing clients.</summary>
    public static int Draws;

    /// <summary>The call stack of each draw, recorded while the lockstep loop asks for it.</summary>
    public static readonly StringBuilder CallStacks = new();

    public static IRandomDump? Dump;

    /// <summary>
    /// Returns a number from <paramref name="min"/> to below <paramref name="max"/>. If the bounds are reversed, the
    /// range extends upwards from <paramref name="min"/>. Equal bounds draw a number, too.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)] // LogCallers counts on its frame
    public static int Range(int min, int max)
    {
        SimulatedState.Touch("The chance");
        bool dumps = Dump is { dumpRndDetails: true };
        if (seed == FirstSeed)
            BeginLog(dumps);

        ulong previousSeed = seed;
        seed = NextSeed;
        Draws++;
        if (dumps)
            LogCallers(previousSeed);

        if (max == min)
            return min;
        return min + (int)(NumberOf(seed) % (max - min));
    }

    /// <summary>Includes <paramref name="max"/>.</summary>
    public static int RangeInclusive(int min, int max) => Range(min, max + 1);

    /// <summary>
    /// Returns a number from <paramref name="min"/> to below <paramref name="max"/>. Equal bounds don't draw a number.
    /// </summary>
    public static LFloat Range(LFloat min, LFloat max)
    {
        if (min == max)
            return min;
        LFloat share = (LFloat)Range(0, MaxNumber) / MaxNumber;
        return min + share * (max - min);
    }

    public static LFloat Value() => Range(LFloat.zero, LFloat.one);

    /// <summary>The next result of <see cref="Value"/>, for dumps. Doesn't draw a number.</summary>
    public static LFloat PeekValue() => (LFloat)(NumberOf(NextSeed) % MaxNumber) / MaxNumber;

    /// <summary>Resets the seed at a stage's end, also for the next room.</summary>
    public static void Reset()
    {
        Seed = FirstSeed;
        BeginRoom();
    }

    /// <summary>The seed with which the current room began.</summary>
    internal static ulong RoomSeed => roomSeed;

    /// <summary>
    /// Sets the seed of a recorded battle. Returns false if this room has another seed and has already drawn numbers.
    /// </summary>
    internal static bool TryBeginWith(ulong recorded)
    {
        if (recorded == roomSeed)
            return true;
        if (Draws > 0)
            return false;
        Seed = recorded;
        return true;
    }

    /// <summary>Resets seed and count for a new room. Menus, for example, may have drawn numbers.</summary>
    internal static void BeginRoom()
    {
        seed = roomSeed;
        Draws = 0;
        CallStacks.Clear();
    }

    /// <summary>Undoes all draws since a given state.</summary>
    internal static void ReturnTo((ulong Seed, int Calls) moment) => (seed, Draws) = moment;

    public static LFloat Ratio() => Ratio(LFloat.one);

    public static LFloat Ratio(LFloat max) => (LFloat)Range(0, RatioSteps) / RatioSteps * max;

    /// <summary>True with the given probability. Only a ratio above zero draws a number.</summary>
    public static bool TestRatio(LFloat ratio) => ratio > 0 && Ratio() < ratio;

    private static ulong NextSeed => seed * 214013 + 2531011;

    private static long NumberOf(ulong seed) => (long)(seed >> 16) & MaxNumber;

    private static void BeginLog(bool dumps)
    {
        Draws = 0;
        CallStacks.Clear();
        if (dumps)
            Dump?.CloseLogFile();
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void LogCallers(ulong previousSeed)
    {
        // Skips this method, the draw and its caller, which are always the same.
        foreach (StackFrame frame in new StackTrace(skipFrames: 3, fNeedFileInfo: true).GetFrames())
        {
            var method = frame.GetMethod();
            int line = frame.GetFileLineNumber();
            CallStacks.AppendLine($"{method?.DeclaringType?.FullName}::{method?.Name}:{line}:{Draws}:{previousSeed}");
        }
    }
}
