namespace Lua;

public sealed partial class LuaThread
{
    /// <summary>What <see cref="Execute"/> gives instead of a number of results when the coroutine pauses.</summary>
    private const int Paused = -2;

    private const int BodySlot = 1;

    internal enum CoroutineStatus
    {
        Suspended,
        Running,

        /// <summary>It waits for another coroutine that it resumed.</summary>
        Normal,
        Dead,
    }

    internal CoroutineStatus Status { get; private set; }

    internal string StatusName => Status.ToString().ToLowerInvariant();

    private bool isStarted;
    private int yieldedCount;

    /// <summary>How many calls from C# are running on this stack; a coroutine can't pause across them.</summary>
    private int hostCallsHere;

    internal LuaThread(LuaState state, ScriptFunction body)
        : this(state) => Stack[BodySlot] = body;

    /// <summary>
    /// Runs the coroutine until it pauses or ends. Gives what it yields or returns, or its error; the results lie on its
    /// stack and must be copied before it runs again.
    /// </summary>
    internal ReadOnlySpan<LuaValue> Resume(ReadOnlySpan<LuaValue> arguments, out LuaException? error)
    {
        error = null;
        if (Status != CoroutineStatus.Suspended)
        {
            error = new LuaException((LuaValue)$"cannot resume {StatusName} coroutine");
            return default;
        }
        if (State.HostCalls >= MaxHostCalls)
        {
            error = new LuaException((LuaValue)"C stack overflow");
            return default;
        }

        var resumer = State.Running;
        resumer.Status = CoroutineStatus.Normal;
        State.Running = this;
        State.HostCalls++;
        Status = CoroutineStatus.Running;
        bool pauses = false;
        try
        {
            int count = Continue(arguments);
            pauses = count == Paused;
            return Stack.AsSpan(ResultStart, pauses ? yieldedCount : count);
        }
        catch (Exception exception) when (CanBeCaught(exception))
        {
            error = WithPosition(exception);
            return default;
        }
        finally
        {
            Status = pauses ? CoroutineStatus.Suspended : CoroutineStatus.Dead;
            State.HostCalls--;
            State.Running = resumer;
            resumer.Status = CoroutineStatus.Running;
        }
    }

    private int Continue(ReadOnlySpan<LuaValue> arguments)
    {
        if (isStarted)
        {
            // The frame of "yield" is still there: the arguments are the results of that call.
            int slot = frames[frameCount - 1].Function;
            EnsureStack(slot + arguments.Length);
            arguments.CopyTo(Stack.AsSpan(slot));
            int results = Finish(slot, arguments.Length);
            return results >= 0 ? results : Run(1);
        }
        isStarted = true;
        EnsureStack(BodySlot + 1 + arguments.Length);
        arguments.CopyTo(Stack.AsSpan(BodySlot + 1));
        Begin(BodySlot, arguments.Length, BodySlot, -1, ReturnTo.Host);
        return Run(1);
    }

    private Outcome BeginYield(int function, int count, int resultSlot, int wanted, ReturnTo returnTo)
    {
        PushHostFrame(function, count);
        if (hostCallsHere > 0 || this == State.MainThread)
            throw LuaException.ByOperator("attempt to yield across metamethod/C-call boundary");
        ref Frame frame = ref frames[frameCount - 1];
        frame.ReturnTo = returnTo;
        frame.Wanted = (short)wanted;
        frame.ResultSlot = resultSlot;
        ResultStart = function + 1;
        yieldedCount = count;
        return Outcome.Yielded;
    }
}
