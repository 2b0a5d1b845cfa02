namespace Lua;

public sealed partial class LuaState
{
    /// <summary>Strings up to this length cost nothing on top of the call that uses them.</summary>
    internal const int LongText = 4096;

    /// <summary>Steps between two looks at the limits.</summary>
    private const int StepsPerLook = 100_000;

    /// <summary>
    /// How many steps one call from C# may take: loop rounds, calls and the like. Beyond it the script ends with a
    /// <see cref="LuaLimitException"/>.
    /// </summary>
    public long StepLimit { get; set; } = 2_000_000_000;

    /// <summary>How large the process's managed memory may be while a script runs, in bytes.</summary>
    public long MemoryLimit { get; set; } = 3L << 30;

    /// <summary>The length of the longest string that a script can make.</summary>
    public int StringLimit { get; set; } = 1 << 27;

    /// <summary>How deep scripts and C# are calling each other now.</summary>
    internal int HostCalls;

    /// <summary>Counts down with every step; below 0 it is time to look at the limits.</summary>
    internal int StepsUntilLook;

    private long stepsLeft;
    private uint outermostCalls;

    /// <summary>Before C# calls a script that isn't itself called by one.</summary>
    internal void BeginOutermostCall()
    {
        const int CallsBetweenClearings = 1000;
        stepsLeft = StepLimit;
        if (++outermostCalls % CallsBetweenClearings == 0)
            MainThread.ClearUnused();
        if (!unused.IsEmpty)
            RunFinalizers(wait: false);
    }

    /// <summary>Takes steps for work that a library function does in one go.</summary>
    internal void Spend(long steps)
    {
        long left = StepsUntilLook - steps;
        StepsUntilLook = (int)Math.Max(left, int.MinValue / 2);
        if (left < 0)
            CheckLimits();
    }

    /// <summary>To be called before a string is made: refuses giants, and lets size cost steps.</summary>
    internal void SpendOnString(long length)
    {
        CheckStringLength(length);
        if (length > LongText)
            Spend(length >> 4);
    }

    /// <summary>Going through a long text takes time too, even if the script does it in one step.</summary>
    internal void SpendOnReading(LuaString text) => Spend(text.Length >> 6);

    internal void CheckStringLength(long length)
    {
        if (length > StringLimit)
            throw new LuaException("resulting string too large");
    }

    internal void CheckLimits()
    {
        stepsLeft -= StepsPerLook - StepsUntilLook;
        StepsUntilLook = StepsPerLook;
        if (stepsLeft < 0)
            throw new LuaLimitException("script ran too long");
        if (GC.GetTotalMemory(false) > MemoryLimit && GC.GetTotalMemory(true) > MemoryLimit)
            throw new LuaLimitException("script uses too much memory");
    }
}
