using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Lua;

/// <remarks>
/// All work of scripts costs steps, roughly in proportion to its time: the machine charges for loops and calls, library
/// functions for their own work. So a script ends at the same step on every machine. Clock and memory are checked every
/// so many steps.
/// </remarks>
public sealed partial class LuaState
{
    /// <summary>The steps that catching an error costs.</summary>
    internal const int StepsPerError = 3000;

    /// <summary>The number of steps between two checks of the limits.</summary>
    private const int StepsPerLook = 10_000;

    /// <summary>Smaller allocations, in bytes, aren't checked at once but with the next check of the limits.</summary>
    private const int LargeAllocation = 1 << 20;

    /// <summary>
    /// The machine that last checked its limits on this thread. Tables and strings, which don't know their machine,
    /// charge their work to it.
    /// </summary>
    [ThreadStatic]
    private static LuaState? working;

    /// <summary>
    /// How many steps one call from C# may take; a step is some nanoseconds of work. Beyond it the script ends with a
    /// <see cref="LuaLimitException"/>.
    /// </summary>
    public long StepLimit { get; set; } = 1_000_000_000;

    /// <summary>
    /// The processor time that one call from C# may take. Waiting doesn't count, as at a breakpoint or on a busy
    /// machine.
    /// </summary>
    public TimeSpan TimeLimit { get; set; } = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Returns whether scripts are doing work now that must end at the same step on every client. The time limit is
    /// then ignored; the step and memory limits still hold.
    /// </summary>
    public Func<bool>? MustEndAlike { get; set; }

    /// <summary>How large the process's managed memory may be while a script runs, in bytes.</summary>
    public long MemoryLimit { get; set; } = 3L << 30;

    /// <summary>The length of the longest string that a script can make.</summary>
    public int StringLimit { get; set; } = 1 << 27;

    /// <summary>The current depth of nested calls between scripts and C#.</summary>
    internal int HostCalls;

    /// <summary>The steps left until the limits are checked; checked when it falls below 0.</summary>
    internal int StepsUntilLook;

    /// <summary>The steps left after <see cref="StepsUntilLook"/> is used up.</summary>
    private long stepsLeft;

    /// <summary>The time of the first clock check in the present call from C#; 0 before it.</summary>
    private long firstLook;

    /// <summary>The processor time that the process had used by then.</summary>
    private TimeSpan firstUsage;

    /// <summary>The memory that was still in use after the last forced garbage collection.</summary>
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

    /// <summary>Charges steps for work that is done at once, and checks the limits if they are due.</summary>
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

    /// <summary>Charges steps where nothing may be thrown; the next step checks the limits.</summary>
    internal void Owe(long steps) => StepsUntilLook = (int)Math.Max(StepsUntilLook - steps, int.MinValue / 2);

    /// <summary>Charges the script that works on this thread, if there is one.</summary>
    internal static void Charge(long steps)
    {
        if (working is { HostCalls: > 0 } state)
            state.Spend(steps);
    }

    /// <summary>Charges for a large allocation and checks the memory limit. Call it before allocating.</summary>
    internal static void Reserve(long bytes)
    {
        const int BytesPerStep = 32;
        if (bytes < LargeAllocation || working is not { HostCalls: > 0 } state)
            return;
        state.Spend(bytes / BytesPerStep);
        state.CheckMemory(bytes);
    }

    /// <summary>Checks the clock after every few calls of C# members, whose duration is unknown.</summary>
    internal void CountMemberCall()
    {
        const int CallsPerLook = 8;
        if (++memberCalls % CallsPerLook == 0)
            CheckClock();
    }

    /// <summary>Charges for a string before it is created, and refuses one that is too long.</summary>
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
        else if (Stopwatch.GetElapsedTime(firstLook, now) > TimeLimit && !MayGoOn())
            throw EndNow("script ran too long");
    }

    private bool MayGoOn() => Environment.CpuUsage.TotalTime - firstUsage < TimeLimit || MustEndAlike?.Invoke() == true;

    internal void CheckMemory(long wanted)
    {
        long used = GC.GetTotalMemory(false);
        if (used + wanted <= MemoryLimit)
            return;
        // If most memory was still in use after the last collection, another one would take long and free little.
        if (used < usedAtLeast || used - usedAtLeast > MemoryLimit / 16)
        {
            GC.Collect();
            used = usedAtLeast = GC.GetTotalMemory(false);
        }
        if (used + wanted > MemoryLimit)
            throw EndNow("script uses too much memory");
    }

    /// <summary>Uses up all steps, so that the script ends even if C# code catches the exception.</summary>
    private LuaLimitException EndNow(string reason)
    {
        stepsLeft = 0;
        StepsUntilLook = -1;
        return new LuaLimitException(reason);
    }
}
