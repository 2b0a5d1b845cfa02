namespace Lua;

/// <summary>One running call. All positions are slots of the thread's stack.</summary>
internal struct Frame
{
    public FrameKind Kind;
    public ReturnTo ReturnTo;

    /// <summary>How many results the caller wants; -1 for all.</summary>
    public short Wanted;

    /// <summary>The number of calls that this frame replaced by tail calls; shown in tracebacks.</summary>
    public int LostCalls;

    /// <summary>Holds the called function.</summary>
    public int Function;

    /// <summary>The first register, or the first argument.</summary>
    public int Base;

    /// <summary>The end of the frame's slots: further calls use the stack from here on.</summary>
    public int Top;

    /// <summary>Where the results go.</summary>
    public int ResultSlot;

    /// <summary>The next instruction.</summary>
    public int Next;

    /// <summary>Arguments beyond the named ones; they lie right before <see cref="Base"/>.</summary>
    public int VarargCount;
}

internal enum FrameKind : byte
{
    Script,
    Host,

    /// <summary>A <c>pcall</c>: errors above end here.</summary>
    Guard,

    /// <summary>An <c>xpcall</c>: the same, and its handler lies in the slot behind the function.</summary>
    GuardWithHandler,
}

internal enum ReturnTo : byte
{
    /// <summary>A script function, which goes on with its next instruction.</summary>
    Script,

    /// <summary>The guard frame below, which adds "true" to the results.</summary>
    Guard,

    /// <summary>C# code.</summary>
    Host,
}
