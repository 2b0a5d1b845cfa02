/*
 * Gives scripts the coroutine table on top of LuaThread, which does the actual switching. Resume
 * and Wrap run a coroutine through the same method but differ on failure: Resume returns false and
 * the error, while a wrapped function throws it in the resuming script. Yielding is left to the
 * machine by a BuiltIn mark, set after the functions are registered.
 */
namespace Lua;

internal static class CoroutineLibrary
{
    public static void Open(LuaState state)
    {
        var library = state.AddLibrary(
            "coroutine",
            ("create", call => call.Return(LuaValue.FromObject(Create(call)))),
            ("resume", Resume),
            ("running", Running),
            ("status", call => call.Return(Coroutine(call).StatusName)),
            ("wrap", Wrap),
            ("yield", _ => 0)
        );
        BaseLibrary.Mark(library, "yield", BuiltIn.Yield);
    }

    private static LuaThread Coroutine(LuaCall call) =>
        call[0].Content as LuaThread ?? throw call.ArgumentError(0, "coroutine expected");

    /// <summary>
    /// Only script functions can be a body; host functions are refused.
    /// </summary>
    private static LuaThread Create(LuaCall call) =>
        call[0].Content is ScriptFunction body
            ? new LuaThread(call.State, body)
            : throw call.ArgumentError(0, "Lua function expected");

    /// <summary>
    /// The main thread is reported as nil.
    /// </summary>
    private static int Running(LuaCall call) =>
        call.Return(call.Thread == call.State.MainThread ? default : LuaValue.FromObject(call.Thread));

    private static int Resume(LuaCall call)
    {
        // The first argument is the coroutine itself, so only the rest is passed on.
        var results = Coroutine(call).Resume(call.Arguments[1..], out var error);
        if (error != null)
            return call.Return(false, error.Value);
        // One extra slot holds the true that precedes the coroutine's results.
        var target = call.ReserveResults(results.Length + 1);
        target[0] = true;
        results.CopyTo(target[1..]);
        return target.Length;
    }

    private static int Wrap(LuaCall call)
    {
        var coroutine = Create(call);
        // The closure keeps the coroutine, so the script never gets the thread itself and all
        // arguments go to the body.
        return call.Return(new HostFunction(inner => ResumeWrapped(inner, coroutine)));
    }

    private static int ResumeWrapped(LuaCall call, LuaThread coroutine)
    {
        var results = coroutine.Resume(call.Arguments, out var error);
        if (error != null)
            throw Forward(call, coroutine, error);
        var target = call.ReserveResults(results.Length);
        results.CopyTo(target);
        return target.Length;
    }

    /// <summary>An error text gets the position of the resuming script in front of its own.</summary>
    private static LuaException Forward(LuaCall call, LuaThread coroutine, LuaException error)
    {
        LuaValue value = error.Value;
        // Other error values, such as tables, pass through unchanged.
        if (value.TryGetString(out var text))
            value = new LuaString(LuaString.ToBytes(call.Thread.Position(1)) + text.Bytes);
        // The failed coroutine's stack comes first, then that of the resuming thread.
        string traceback = $"{coroutine.Traceback(0)}\nresumed from\n{call.Thread.Traceback(1)}";
        return new LuaException(value) { Traceback = traceback };
    }
}
