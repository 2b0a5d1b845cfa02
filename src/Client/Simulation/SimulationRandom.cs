using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text;
using Lockstep;
using Lockstep.Math;

/// <summary>What the random numbers need of the lockstep loop, which registers itself in <see cref="SimulationRandom.Dump"/>.</summary>
public interface IRandomDump
{
    bool dumpRndDetails { get; }
    void CloseLogFile();
}

/// <summary>
/// The chance of the simulation. All clients of a room start from one seed and draw the same numbers in the same order:
/// draw inside simulated steps only.
/// </summary>
public static class SimulationRandom
{
    internal const ulong FirstSeed = 1;
    private const int LargestDraw = 10000;
    private const int DrawLimit = 32767;

    private static ulong seed = FirstSeed;
    private static ulong roomSeed = FirstSeed;

    /// <summary>Whoever sets it decides with which seed the next room begins, whatever is drawn until then.</summary>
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
    /// From <paramref name="min"/> to below <paramref name="max"/>. Bounds in the wrong order reach upwards from
    /// <paramref name="min"/>; equal ones use up a number too.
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

    /// <summary>From <paramref name="min"/> to short of <paramref name="max"/>. Equal bounds use up no number.</summary>
    public static LFloat Range(LFloat min, LFloat max)
    {
        if (min == max)
            return min;
        LFloat share = (LFloat)Range(0, DrawLimit) / DrawLimit;
        return min + share * (max - min);
    }

    public static LFloat Value() => Range(LFloat.zero, LFloat.one);

    /// <summary>What <see cref="Value"/> will give next. It uses up nothing, so that dumps can show it.</summary>
    public static LFloat PeekValue() => (LFloat)(NumberOf(NextSeed) % DrawLimit) / DrawLimit;

    /// <summary>A stage is over: the next draw is the first one again, and so is the next room's.</summary>
    public static void Reset()
    {
        Seed = FirstSeed;
        BeginRoom();
    }

    /// <summary>The seed with which the present room began.</summary>
    internal static ulong RoomSeed => roomSeed;

    /// <summary>
    /// Lets a room draw what another one drew that began with the given seed. False if it is too late for that: this one has
    /// begun with another seed, and drawn.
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

    /// <summary>What was drawn before, such as by figures in menus, doesn't count for a room.</summary>
    internal static void BeginRoom()
    {
        seed = roomSeed;
        Draws = 0;
        CallStacks.Clear();
    }

    /// <summary>Takes back what was drawn since.</summary>
    internal static void ReturnTo((ulong Seed, int Calls) moment) => (seed, Draws) = moment;

    public static LFloat Ratio() => Ratio(LFloat.one);

    public static LFloat Ratio(LFloat max) => (LFloat)Range(0, LargestDraw) / LargestDraw * max;

    /// <summary>True with the given probability. Only a ratio above zero uses up a number.</summary>
    public static bool TestRatio(LFloat ratio) => ratio > 0 && Ratio() < ratio;

    private static ulong NextSeed => seed * 214013 + 2531011;

    private static long NumberOf(ulong seed) => (long)(seed >> 16) & DrawLimit;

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
        // The draw itself, its caller and this method say nothing that differs between clients.
        foreach (StackFrame frame in new StackTrace(skipFrames: 3, fNeedFileInfo: true).GetFrames())
        {
            var method = frame.GetMethod();
            int line = frame.GetFileLineNumber();
            CallStacks.AppendLine($"{method?.DeclaringType?.FullName}::{method?.Name}:{line}:{Draws}:{previousSeed}");
        }
    }
}
