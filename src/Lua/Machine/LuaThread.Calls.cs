using System.Runtime.CompilerServices;

namespace Lua;

public sealed partial class LuaThread
{
    /// <summary>Scripts and C# may call each other this deep; each level takes stack of the process.</summary>
    private const int MostHostCalls = 190;

    private enum Outcome
    {
        /// <summary>The call is over and its results are in place.</summary>
        Done,

        /// <summary>A script function has a new frame and wants to run.</summary>
        Entered,

        /// <summary>The coroutine pauses.</summary>
        Yielded,
    }

    /// <summary>Calls a value from C#. Its results begin at <see cref="ResultStart"/>; gives their number.</summary>
    internal int Call(in LuaValue function, ReadOnlySpan<LuaValue> arguments)
    {
        if (State.HostCalls == 0)
            State.BeginOutermostCall();
        int slot = frames[frameCount - 1].Top;
        EnsureStack(slot + 1 + arguments.Length);
        Stack[slot] = function;
        arguments.CopyTo(Stack.AsSpan(slot + 1));
        return CallAt(slot, arguments.Length);
    }

    /// <summary>The same for a function and arguments that are on the stack already.</summary>
    private int CallAt(int function, int count)
    {
        int frameCountBefore = frameCount;
        if (++State.HostCalls > MostHostCalls || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
        {
            State.HostCalls--;
            throw LuaException.ByOperator("C stack overflow");
        }
        hostCallsHere++;
        try
        {
            if (Begin(function, count, function, -1, ReturnTo.Host) == Outcome.Entered)
                return Run(frameCountBefore);
            ResultStart = function;
            return openEnd - function;
        }
        catch (Exception exception)
        {
            var error = ForHost(exception);
            if (error == exception)
                throw;
            throw error;
        }
        finally
        {
            frameCount = frameCountBefore;
            hostCallsHere--;
            State.HostCalls--;
        }
    }

    /// <summary>Starts a call of whatever lies in the slot <paramref name="function"/>, its arguments behind it.</summary>
    private Outcome Begin(int function, int count, int resultSlot, int wanted, ReturnTo returnTo)
    {
        switch (Stack[function].Content)
        {
            case ScriptFunction script:
                PushScriptFrame(script, function, count, resultSlot, wanted, returnTo);
                return Outcome.Entered;
            case HostFunction { BuiltIn: BuiltIn.ProtectedCall or BuiltIn.HandledCall } guard:
                return BeginGuarded(guard, function, count, resultSlot, wanted, returnTo);
            case HostFunction { BuiltIn: BuiltIn.Yield }:
                return BeginYield(function, count, resultSlot, wanted, returnTo);
            case HostFunction host:
                int results = CallHost(host, function, count);
                Deliver(ResultStart, results, resultSlot, wanted);
                return Outcome.Done;
            default:
                InsertCallHandler(function, count);
                return Begin(function, count + 1, resultSlot, wanted, returnTo);
        }
    }

    /// <summary>Runs a C# function; its results begin at <see cref="ResultStart"/>.</summary>
    private int CallHost(HostFunction host, int function, int count)
    {
        EnsureStack(function + count + HostSlots);
        if (count > 0 && Stack[function + 1].Content is LuaString { Length: > LuaState.LongText } text)
            State.SpendOnReading(text);
        PushHostFrame(function, count);
        int results = host.Code(new LuaCall(this, function + 1, count));
        frameCount--;
        return results;
    }

    /// <summary>Starts what a <c>pcall</c> or <c>xpcall</c> protects, above a frame at which errors stop.</summary>
    private Outcome BeginGuarded(
        HostFunction guard,
        int function,
        int count,
        int resultSlot,
        int wanted,
        ReturnTo returnTo
    )
    {
        bool hasHandler = guard.BuiltIn == BuiltIn.HandledCall;
        PushHostFrame(function, count);
        int needed = hasHandler ? 2 : 1;
        if (count < needed)
            throw ArgumentError(needed - 1, "value expected");

        int called = function + 1;
        if (hasHandler)
        {
            // The handler stays behind the guard's own slot; the function goes above it, without arguments.
            (Stack[called], Stack[called + 1]) = (Stack[called + 1], Stack[called]);
            called++;
            count = 2;
        }
        ref Frame frame = ref frames[frameCount - 1];
        frame.Kind = hasHandler ? FrameKind.GuardWithHandler : FrameKind.Guard;
        frame.ReturnTo = returnTo;
        frame.Wanted = (short)wanted;
        frame.ResultSlot = resultSlot;

        var outcome = Begin(called, count - needed, function + 1, -1, ReturnTo.Guard);
        if (outcome != Outcome.Done)
            return outcome;
        frameCount--;
        Stack[function] = true;
        Deliver(function, openEnd - function, resultSlot, wanted);
        return Outcome.Done;
    }

    private void InsertCallHandler(int function, int count)
    {
        LuaValue called = Stack[function];
        LuaValue handler = Handler(called, Names.Call);
        if (handler.Content is not LuaFunction)
            throw TypeError("call", called, function);
        EnsureStack(function + count + 2);
        Stack.AsSpan(function, count + 1).CopyTo(Stack.AsSpan(function + 1));
        Stack[function] = handler;
    }

    private void PushScriptFrame(
        ScriptFunction script,
        int function,
        int count,
        int resultSlot,
        int wanted,
        ReturnTo returnTo
    )
    {
        var prototype = script.Prototype;
        int first = function + 1;
        int extra = 0;
        if (prototype.IsVararg)
        {
            extra = Math.Max(0, count - prototype.ParameterCount);
            if (extra > 0)
                first = MoveParameters(first, count, prototype.ParameterCount);
        }
        int top = first + prototype.RegisterCount;
        EnsureStack(top);
        for (int i = count; i < prototype.ParameterCount; i++)
            Stack[first + i] = default;
        if (frameCount == frames.Length)
            GrowFrames();
        ref Frame frame = ref frames[frameCount++];
        frame.Kind = FrameKind.Script;
        frame.ReturnTo = returnTo;
        frame.Wanted = (short)wanted;
        frame.LostCalls = 0;
        frame.Function = function;
        frame.Base = first;
        frame.Top = top;
        frame.ResultSlot = resultSlot;
        frame.Next = 0;
        frame.VarargCount = extra;
    }

    /// <summary>Repeats the named parameters behind all arguments, so that the extra ones lie right before them.</summary>
    private int MoveParameters(int first, int count, int parameterCount)
    {
        int moved = first + count;
        EnsureStack(moved + parameterCount);
        // The extra arguments must touch the new base: what is named lies before them.
        Stack.AsSpan(first, parameterCount).CopyTo(Stack.AsSpan(moved));
        return moved;
    }

    /// <summary>Puts results where the caller wants them, as many as it wants.</summary>
    private void Deliver(int source, int count, int target, int wanted)
    {
        if (source != target)
            Stack.AsSpan(source, wanted < 0 ? count : Math.Min(count, wanted)).CopyTo(Stack.AsSpan(target));
        if (wanted < 0)
            openEnd = target + count;
        else if (count < wanted)
            Stack.AsSpan(target + count, wanted - count).Clear();
    }

    /// <summary>
    /// Ends the topmost frame with the given results. Gives -1 if a script function goes on below it, otherwise the
    /// number of results for C#.
    /// </summary>
    private int Finish(int source, int count)
    {
        while (true)
        {
            ref Frame finished = ref frames[--frameCount];
            switch (finished.ReturnTo)
            {
                case ReturnTo.Script:
                    Deliver(source, count, finished.ResultSlot, finished.Wanted);
                    return -1;
                case ReturnTo.Host:
                    ResultStart = source;
                    return count;
                default:
                    int guard = frames[frameCount - 1].Function;
                    Stack.AsSpan(source, count).CopyTo(Stack.AsSpan(guard + 1));
                    Stack[guard] = true;
                    source = guard;
                    count++;
                    break;
            }
        }
    }
}
