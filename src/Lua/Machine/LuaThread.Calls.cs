using System.Runtime.CompilerServices;

namespace Lua;

public sealed partial class LuaThread
{
    /// <summary>The deepest nesting of calls between scripts and C#, each of which uses the process's stack.</summary>
    private const int MaxHostCalls = 190;

    private const int StepsPerCall = 4;

    /// <summary>Passing on results costs one step for this many values.</summary>
    private const int ValuesPerStep = 64;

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
        if (State.HostCalls >= MaxHostCalls || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw LuaException.ByOperator("C stack overflow");
        State.HostCalls++;
        hostCallsHere++;
        try
        {
            Exception failure;
            try
            {
                if (Begin(function, count, function, -1, ReturnTo.Host) == Outcome.Entered)
                    return Run(frameCountBefore);
                ResultStart = function;
                return openEnd - function;
            }
            catch (Exception exception) when (IsNew(exception))
            {
                failure = exception;
            }
            // Behind the catch block, which would keep the stack of the failed code in use.
            throw ForHost(failure);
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
        while (true)
        {
            switch (Stack[function].Content)
            {
                case ScriptFunction script:
                    PushScriptFrame(script, function, count, resultSlot, wanted, returnTo);
                    return Outcome.Entered;
                case HostFunction { BuiltIn: BuiltIn.ProtectedCall or BuiltIn.HandledCall } guard:
                    PushGuard(guard, ref function, ref count, resultSlot, wanted, returnTo);
                    returnTo = ReturnTo.Guard;
                    break;
                case HostFunction { BuiltIn: BuiltIn.Yield }:
                    return BeginYield(function, count, resultSlot, wanted, returnTo);
                case HostFunction { BuiltIn: BuiltIn.Error }:
                    // Thrown here and not in a function of its own, since an exception is slower for every C# method
                    // that it passes.
                    PushHostFrame(function, count);
                    throw BaseLibrary.MakeError(new LuaCall(this, function + 1, count));
                case HostFunction host:
                    int results = CallHost(host, function, count);
                    int source = results > 0 ? ResultStart : function;
                    if (returnTo == ReturnTo.Guard)
                    {
                        ref Frame last = ref PopGuards(ref source, ref results);
                        (resultSlot, wanted) = (last.ResultSlot, last.Wanted);
                    }
                    Deliver(source, results, resultSlot, wanted);
                    return Outcome.Done;
                default:
                    InsertCallHandler(function, count++);
                    break;
            }
        }
    }

    /// <summary>Runs a C# function; its results begin at <see cref="ResultStart"/>.</summary>
    private int CallHost(HostFunction host, int function, int count)
    {
        EnsureStack(function + count + HostSlots);
        PushHostFrame(function, count);
        if ((State.StepsUntilLook -= StepsPerCall) < 0)
            State.CheckLimits();
        int results = host.Code(new LuaCall(this, function + 1, count));
        frameCount--;
        return results;
    }

    /// <summary>
    /// Pushes the frame of a <c>pcall</c> or <c>xpcall</c>, at which errors stop, and goes on to what it protects.
    /// </summary>
    private void PushGuard(
        HostFunction guard,
        ref int function,
        ref int count,
        int resultSlot,
        int wanted,
        ReturnTo returnTo
    )
    {
        bool hasHandler = guard.BuiltIn == BuiltIn.HandledCall;
        PushHostFrame(function, count);
        State.Spend(StepsPerCall);
        int needed = hasHandler ? 2 : 1;
        if (count < needed)
            throw ArgumentError(needed - 1, "value expected");

        ref Frame frame = ref frames[frameCount - 1];
        frame.Kind = hasHandler ? FrameKind.GuardWithHandler : FrameKind.Guard;
        frame.ReturnTo = returnTo;
        frame.Wanted = (short)wanted;
        frame.ResultSlot = resultSlot;

        function++;
        count--;
        if (hasHandler)
        {
            // The handler goes into the slot after the guard; the function goes above it and is called without
            // arguments.
            (Stack[function], Stack[function + 1]) = (Stack[function + 1], Stack[function]);
            function++;
            count = 0;
        }
    }

    /// <summary>
    /// Ends the guards on top, whose protected call went well: each puts "true" in front of the results. Gives the last
    /// one.
    /// </summary>
    private ref Frame PopGuards(scoped ref int source, scoped ref int count)
    {
        while (true)
        {
            ref Frame guard = ref frames[--frameCount];
            Stack[--source] = true; // a slot of the finished call
            count++;
            if (guard.ReturnTo != ReturnTo.Guard)
                return ref guard;
        }
    }

    private void InsertCallHandler(int function, int count)
    {
        LuaValue called = Stack[function];
        LuaValue handler = Handler(called, Names.Call);
        if (handler.Content is not LuaFunction)
            throw TypeError("call", called, function);
        EnsureStack(function + count + 2);
        State.Spend(count);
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
        if ((State.StepsUntilLook -= prototype.Steps) < 0)
            State.CheckLimits();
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
        {
            openEnd = target + count;
            State.Spend(count / ValuesPerStep);
        }
        else if (count < wanted)
            Stack.AsSpan(target + count, wanted - count).Clear();
    }

    /// <summary>
    /// Ends the topmost frame with the given results. Gives -1 if a script function goes on below it, otherwise the
    /// number of results for C#.
    /// </summary>
    private int Finish(int source, int count)
    {
        ref Frame finished = ref frames[--frameCount];
        if (finished.ReturnTo == ReturnTo.Guard)
            finished = ref PopGuards(ref source, ref count);
        if (finished.ReturnTo == ReturnTo.Host)
        {
            ResultStart = source;
            return count;
        }
        Deliver(source, count, finished.ResultSlot, finished.Wanted);
        return -1;
    }
}
