using System.Runtime.CompilerServices;

namespace Lua;

/// <summary>
/// A line of script execution with a stack of its own: the main one or a coroutine.
/// </summary>
/// <remarks>
/// Script functions, <c>pcall</c> and iterators are frames on this stack, not calls of C#. A coroutine can therefore
/// pause inside them, and deep recursion of scripts doesn't use up the stack of the process.
/// </remarks>
public sealed partial class LuaThread
{
    private const int MaxSlots = 1_000_000;
    private const int MaxFrames = 200_000;

    /// <summary>A stack that has grown beyond this size is shrunk to it when idle.</summary>
    private const int CommonSlots = 4096;

    /// <summary>Free slots that a called C# function finds above its arguments.</summary>
    private const int HostSlots = 20;

    internal readonly LuaState State;
    internal LuaValue[] Stack = new LuaValue[64];

    /// <summary>Where the results of the last finished call begin.</summary>
    internal int ResultStart;

    /// <summary>The end of the last list of results or arguments of variable length.</summary>
    private int openEnd;

    private Frame[] frames = new Frame[8];
    private int frameCount;

    private bool isHandlingError;

    internal LuaThread(LuaState state)
    {
        State = state;
        PushHostFrame(0, 0); // the C# code that starts the thread
    }

    /// <summary>Makes room for slots below <paramref name="end"/>.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal void EnsureStack(int end)
    {
        if (end > Stack.Length)
            GrowStack(end);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void GrowStack(int end)
    {
        if (end > Limit(MaxSlots))
            throw LuaException.ByOperator("stack overflow");
        // Growing costs no steps, since it depends on earlier calls and would differ between clients.
        if (end > CommonSlots)
            State.CheckMemory(2L * end * Unsafe.SizeOf<LuaValue>());
        Array.Resize(ref Stack, Math.Max(end, Stack.Length * 2));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private void GrowFrames()
    {
        if (frameCount >= Limit(MaxFrames))
            throw LuaException.ByOperator("stack overflow");
        Array.Resize(ref frames, frames.Length * 2);
    }

    /// <summary>
    /// A limit, doubled while the handler of an <c>xpcall</c> runs, since that may be called when the stack is full.
    /// </summary>
    private int Limit(int common) => isHandlingError ? common * 2 : common;

    private void PushHostFrame(int function, int count)
    {
        if (frameCount == frames.Length)
            GrowFrames();
        ref Frame frame = ref frames[frameCount++];
        frame.Kind = FrameKind.Host;
        frame.LostCalls = 0;
        frame.Function = function;
        frame.Base = function + 1;
        frame.Top = function + 1 + count;
    }

    /// <summary>Clears stack slots that finished calls have left behind, and shrinks a large stack.</summary>
    internal void ClearUnused()
    {
        bool isIdle = frameCount == 1;
        if (isIdle && Stack.Length > CommonSlots)
            Stack = new LuaValue[CommonSlots];
        Stack.AsSpan(frames[frameCount - 1].Top).Clear();
    }
}
