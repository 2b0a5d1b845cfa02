using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Lua;

/// <remarks>
/// Whatever a script does costs steps, in proportion to the time that it takes: the machine charges for loops and calls,
/// library functions for what else they do. So the same script ends at the same step on every machine, and a look at the
/// clock every so many steps comes in time.
/// </remarks>
public sealed partial class LuaState
{
    /// <summary>What catching an error takes.</summary>
    internal const int StepsPerError = 3000;

    /// <summary>Steps between two looks at the clock and the memory.</summary>
    private const int StepsPerLook = 10_000;

    /// <summary>What takes less memory than this may wait for the next look.</summary>
    private const int LargeAllocation = 1 << 20;

    /// <summary>
    /// The machine at work on this thread, as its looks tell. Tables and strings, which belong to no machine, charge it
    /// for what they do.
    /// </summary>
    [ThreadStatic]
    private static LuaState? working;

    /// <summary>
    /// How many steps one call from C# may take; a step is some nanoseconds of work. Beyond it the script ends with a
    /// <see cref="LuaLimitException"/>.
    /// </summary>
    public long StepLimit { get; set; } = 1_000_000_000;

    /// <summary>How long one call from C# may take; three times as long while a busy machine keeps the process waiting.</summary>
    public TimeSpan TimeLimit { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Tells whether scripts now do work that has to end at the same place on every machine. Then the steps count, but
    /// not the clock. The limit of memory holds even so: the process couldn't go on without.
    /// </summary>
    public Func<bool>? MustEndAlike { get; set; }

    /// <summary>How large the process's managed memory may be while a script runs, in bytes.</summary>
    public long MemoryLimit { get; set; } = 3L << 30;

    /// <summary>The length of the longest string that a script can make.</summary>
    public int StringLimit { get; set; } = 1 << 27;

    /// <summary>How deep scripts and C# are calling each other now.</summary>
    internal int HostCalls;

    /// <summary>Counts down with every step; below 0 it is time to look at the limits.</summary>
    internal int StepsUntilLook;

    /// <summary>The steps left after the next look.</summary>
    private long stepsLeft;

    /// <summary>When the present call from C# had its first look at the clock; 0 before.</summary>
    private long firstLook;

    /// <summary>The processor time that the process had used by then.</summary>
    private TimeSpan firstUsage;

    /// <summary>The memory in use after the last collection for the sake of the limit.</summary>
    private long usedAtLeast;

    private uint outermostCalls;
    private uint memberCalls;

    /// <summary>Called before C# runs a script that isn't itself called by one.</summary>
    internal void BeginOutermostCall()
    {
        const int CallsBetweenClearings = 1000;
        bool wasEnded = StepsUntilLook < 0;
        if (wasEnded || ++outermostCalls % CallsBetweenClearings == 0)
            MainThread.ClearUnused();
        RenewLimits();
        if (hasUnused)
            RunFinalizersBetweenCalls();
    }

    private void RenewLimits()
    {
        if (StepsUntilLook < 0)
            StepsUntilLook = StepsPerLook;
        stepsLeft = StepLimit - StepsUntilLook;
        firstLook = 0;
    }

    /// <summary>Takes steps for work that is done in one go.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal void Spend(long steps)
    {
        long left = StepsUntilLook - steps;
        if (left >= 0)
            StepsUntilLook = (int)left;
        else
            SpendAndLook(steps);
    }

    private void SpendAndLook(long steps)
    {
        Owe(steps);
        CheckLimits();
    }

    /// <summary>The same where no error can be thrown: the next step will look at the limits.</summary>
    internal void Owe(long steps) => StepsUntilLook = (int)Math.Max(StepsUntilLook - steps, int.MinValue / 2);

    /// <summary>Charges the script that works on this thread, if there is one.</summary>
    internal static void Charge(long steps)
    {
        if (working is { HostCalls: > 0 } state)
            state.Spend(steps);
    }

    /// <summary>To be called before much memory is taken at once.</summary>
    internal static void Reserve(long bytes)
    {
        const int BytesPerStep = 32;
        if (bytes < LargeAllocation || working is not { HostCalls: > 0 } state)
            return;
        state.Spend(bytes / BytesPerStep);
        state.CheckMemory(bytes);
    }

    /// <summary>To be called after a member of a C# type was used: nobody knows how long those take.</summary>
    internal void CountMemberCall()
    {
        const int CallsPerLook = 8;
        if (++memberCalls % CallsPerLook == 0)
            CheckClock();
    }

    /// <summary>To be called before a string is made: refuses giants, and lets size cost steps.</summary>
    internal void SpendOnString(long length, int stepsBesides = 0)
    {
        const int CharactersPerStep = 8;
        CheckStringLength(length);
        Spend(stepsBesides + length / CharactersPerStep);
        if (length >= LargeAllocation / sizeof(char))
            Reserve(length * sizeof(char));
    }

    internal void CheckStringLength(long length)
    {
        if (length > StringLimit)
            throw new LuaException("resulting string too large");
    }

    internal void CheckLimits()
    {
        long left = stepsLeft + StepsUntilLook;
        if (left < 0)
            throw new LuaLimitException("script ran too long");
        StepsUntilLook = (int)Math.Min(StepsPerLook, left);
        stepsLeft = left - StepsUntilLook;
        working = this;
        CheckClock();
        CheckMemory(0);
    }

    private void CheckClock()
    {
        long now = Stopwatch.GetTimestamp();
        if (firstLook == 0)
            (firstLook, firstUsage) = (now, Environment.CpuUsage.TotalTime);
        else if (Stopwatch.GetElapsedTime(firstLook, now) is var time && time > TimeLimit && !MayWait(time))
            throw EndNow("script ran too long");
    }

    private bool MayWait(TimeSpan time) =>
        (time < 3 * TimeLimit && Environment.CpuUsage.TotalTime - firstUsage < TimeLimit)
        || MustEndAlike?.Invoke() == true;

    internal void CheckMemory(long wanted)
    {
        long used = GC.GetTotalMemory(false);
        if (used + wanted <= MemoryLimit)
            return;
        // Collecting again would take long and free little, if all but a small part was in use the last time.
        if (used < usedAtLeast || used - usedAtLeast > MemoryLimit / 16)
        {
            GC.Collect();
            used = usedAtLeast = GC.GetTotalMemory(false);
        }
        if (used + wanted > MemoryLimit)
            throw EndNow("script uses too much memory");
    }

    /// <summary>Leaves no steps, so that a script ends even if C# code in between swallows the error.</summary>
    private LuaLimitException EndNow(string reason)
    {
        stepsLeft = 0;
        StepsUntilLook = -1;
        return new LuaLimitException(reason);
    }
}
