using System.Text;

namespace Lua;

public sealed partial class LuaThread
{
    private const string ErrorInHandler = "error in error handling";

    /// <summary>Runs script code until the call from C# is over, whatever errors are caught in it.</summary>
    private int Run(int firstFrame)
    {
        while (true)
        {
            Exception failure;
            try
            {
                return Execute();
            }
            catch (Exception exception) when (CanBeCaught(exception) && FindGuard(firstFrame) > 0)
            {
                failure = exception;
            }
            // Behind the catch block, as in CallAt.
            int results = ReturnError(FindGuard(firstFrame), failure);
            if (results >= 0)
                return results;
        }
    }

    /// <summary>
    /// Whether an exception reaches C# code for the first time and still needs its traceback. Later calls pass it on
    /// unchanged.
    /// </summary>
    private static bool IsNew(Exception exception) =>
        exception is not (OperationCanceledException or LuaException { IsComplete: true });

    private static bool CanBeCaught(Exception exception) =>
        exception is not (LuaLimitException or OperationCanceledException);

    /// <summary>The innermost <c>pcall</c> or <c>xpcall</c>; 0 if there is none from the given frame on.</summary>
    private int FindGuard(int firstFrame)
    {
        for (int i = frameCount - 1; i >= firstFrame; i--)
        {
            if (frames[i].Kind is FrameKind.Guard or FrameKind.GuardWithHandler)
                return i;
        }
        return 0;
    }

    /// <summary>Lets a <c>pcall</c> return false and the error.</summary>
    private int ReturnError(int guard, Exception exception)
    {
        var error = WithPosition(exception);
        if (!error.IsComplete && frames[guard].Kind == FrameKind.GuardWithHandler)
            AskHandler(error, guard);
        frameCount = guard + 1;
        int slot = frames[guard].Function;
        Stack[slot] = false;
        Stack[slot + 1] = error.Value;
        return Finish(slot, 2);
    }

    /// <summary>Completes an error that leaves script code for C#, while all calls are still on the stack.</summary>
    private LuaException ForHost(Exception exception)
    {
        var error = WithPosition(exception);
        int guard = FindGuard(1);
        if (CanBeCaught(error) && guard > 0 && frames[guard].Kind == FrameKind.GuardWithHandler)
            AskHandler(error, guard);
        if (error.Traceback == "")
            error.Traceback = Traceback(0);
        error.IsComplete = true;
        State.Owe((long)State.HostCalls * LuaState.StepsPerError); // Charged in advance for passing them all.
        return error;
    }

    /// <summary>Converts an exception to a script error with position. Every caught error passes here.</summary>
    internal LuaException WithPosition(Exception exception)
    {
        State.Owe(LuaState.StepsPerError);
        var error = exception as LuaException ?? new LuaException(Describe(exception), exception);
        if (error.WantsPosition)
        {
            error.WantsPosition = false;
            bool inScript = frames[frameCount - 1].Kind == FrameKind.Script;
            if (inScript || !error.IsOperatorFault)
                error.Value = Position(inScript ? 0 : 1) + error.Value;
        }
        return error;
    }

    private static string Describe(Exception exception) =>
        exception switch
        {
            InsufficientExecutionStackException => "stack overflow",
            OutOfMemoryException => "not enough memory",
            _ => $"{exception.GetType().Name}: {exception.Message}",
        };

    private void AskHandler(LuaException error, int guard)
    {
        LuaValue handler = Stack[frames[guard].Function + 1];
        bool wasHandlingError = isHandlingError;
        isHandlingError = true;
        try
        {
            error.Value = Call(handler, [error.Value]) > 0 ? Stack[ResultStart] : default;
        }
        catch (LuaException failure) when (CanBeCaught(failure))
        {
            // An error that the handler itself handled is used; one from endless recursion gets a fixed text.
            error.Value = failure.IsComplete ? failure.Value : ErrorInHandler;
        }
        finally
        {
            isHandlingError = wasHandlingError;
        }
    }

    /// <summary>"file:line: " of a calling function; 0 is the topmost one. Empty where that isn't script code.</summary>
    internal string Position(int level)
    {
        int frame = FrameAt(level);
        return frame > 0 && frames[frame].Kind == FrameKind.Script
            ? $"{PrototypeOf(frame).Chunk.Display}:{LineOf(frame)}: "
            : "";
    }

    /// <summary>The frame of a level of calls; 0 for a call that was replaced by another, -1 beyond the last one.</summary>
    internal int FrameAt(int level)
    {
        State.Owe(Math.Clamp(level, 0, frameCount));
        // The main thread's first frame stands for the C# code that called the script.
        int last = State.MainThread == this ? 0 : 1;
        for (int i = frameCount - 1; i >= last; i--)
        {
            if (level == 0)
                return i == 0 ? HostCaller : i;
            level--;
            if (frames[i].Kind != FrameKind.Script)
                continue;
            level -= frames[i].LostCalls;
            if (level < 0)
                return LostCall;
        }
        return NoFrame;
    }

    internal const int NoFrame = -1;
    internal const int LostCall = -2;
    internal const int HostCaller = -3;

    /// <summary>The function of a frame; null for the C# code that called the first script.</summary>
    internal LuaFunction? FunctionOf(int frame) => frame > 0 ? Stack[frames[frame].Function].AsFunction : null;

    internal int LineOf(int frame) => PrototypeOf(frame).Lines[Math.Max(0, frames[frame].Next - 1)];

    private Prototype PrototypeOf(int frame) => ((ScriptFunction)Stack[frames[frame].Function].Content!).Prototype;

    /// <summary>The calls that led here, as the script function <c>debug.traceback</c> lists them.</summary>
    internal string Traceback(int level)
    {
        const int FirstPart = 12;
        const int LastPart = 10;
        const int StepsPerLine = 100;
        int count = CountLevels();
        level = Math.Max(level, 0);
        State.Owe(count);
        int skipFrom = Math.Max(level, FirstPart);
        int skipTo = count - LastPart;
        var text = new StringBuilder("stack traceback:");
        for (; level < count; level++)
        {
            if (level == skipFrom && skipTo > skipFrom + 1)
            {
                text.Append("\n\t...");
                level = skipTo;
            }
            State.Owe(StepsPerLine);
            text.Append("\n\t").Append(DescribeCall(FrameAt(level)));
        }
        return text.ToString();
    }

    private int CountLevels()
    {
        int count = State.MainThread == this ? 1 : 0;
        for (int i = 1; i < frameCount; i++)
            count += 1 + (frames[i].Kind == FrameKind.Script ? frames[i].LostCalls : 0);
        return count;
    }

    private string DescribeCall(int frame)
    {
        if (frame == LostCall)
            return "(tail call): ?";
        if (frame == HostCaller)
            return "[C]: ?";
        string? name = NameOfCalled(frame, out _);
        if (frames[frame].Kind != FrameKind.Script)
            return name == null ? "[C]: ?" : $"[C]: in function '{name}'";
        var prototype = PrototypeOf(frame);
        string place = $"{prototype.Chunk.Display}:{LineOf(frame)}:";
        if (name != null)
            return $"{place} in function '{name}'";
        return prototype.FirstLine == 0
            ? $"{place} in main chunk"
            : $"{place} in function <{prototype.Chunk.Display}:{prototype.FirstLine}>";
    }

    /// <summary>What the calling script calls the function of a frame; null if that can't be told.</summary>
    internal string? NameOfCalled(int frame, out string kind)
    {
        kind = "";
        if (frame <= 1 || frames[frame - 1].Kind != FrameKind.Script)
            return null;
        if (frames[frame].Kind == FrameKind.Script && frames[frame].LostCalls > 0)
            return null;
        var caller = PrototypeOf(frame - 1);
        int at = frames[frame - 1].Next - 1;
        Instruction call = caller.Code[at];
        if (call.Code is not (Opcode.Call or Opcode.TailCall or Opcode.CallIterator))
            return null;
        return VariableNames.Find(caller, at, call.A, out kind);
    }

    internal LuaException ArgumentError(int index, string reason)
    {
        int number = index + 1;
        string? name = NameOfCalled(frameCount - 1, out string kind);
        if (kind == "method" && --number == 0)
            return new LuaException($"calling '{name}' on bad self ({reason})");
        return new LuaException($"bad argument #{number} to '{name ?? "?"}' ({reason})");
    }

    /// <summary>The error for a value that doesn't support an operation, with the name of the variable it came from.</summary>
    private LuaException TypeError(string operation, in LuaValue value, int slot)
    {
        ref Frame frame = ref frames[frameCount - 1];
        int register = slot - frame.Base;
        if (frame.Kind == FrameKind.Script && register >= 0 && slot < frame.Top)
        {
            string? name = VariableNames.Find(PrototypeOf(frameCount - 1), frame.Next - 1, register, out string kind);
            if (name != null)
                return LuaException.ByOperator($"attempt to {operation} {kind} '{name}' (a {value.KindName} value)");
        }
        return LuaException.ByOperator($"attempt to {operation} a {value.KindName} value");
    }
}
