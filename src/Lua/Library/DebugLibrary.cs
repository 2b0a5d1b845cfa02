/*
 * Gives scripts read-only views of the call stack. Both functions take an optional coroutine as
 * first argument, which moves the remaining arguments along by one, and then ask that thread about
 * its frames. GetInfo fills a new table with the groups of fields that its option letters select,
 * leaving the source fields to AddSource.
 */
namespace Lua;

/// <summary>The part of the table <c>debug</c> that can't change other functions: tracebacks and positions.</summary>
internal static class DebugLibrary
{
    public static void Open(LuaState state) =>
        state.AddLibrary("debug", ("getinfo", GetInfo), ("traceback", Traceback));

    private static int Traceback(LuaCall call)
    {
        var thread = call.Thread;
        int shift = 0;
        if (call[0].Content is LuaThread other)
        {
            thread = other;
            shift = 1;
        }
        LuaValue message = call[shift];
        // A message that is neither string nor number is returned untouched, without a traceback.
        // That includes an explicit nil, as the count shows that it was given.
        if (call.Count > shift && message.Kind is not (LuaKind.String or LuaKind.Number))
            return call.Return(message);
        // On its own thread the trace starts at level 1, leaving out level 0; another thread is
        // shown from level 0.
        int level = call.Integer(shift + 1, thread == call.Thread ? 1 : 0);
        string start = call.Count > shift ? message + "\n" : "";
        return call.Return(start + thread.Traceback(level));
    }

    private static int GetInfo(LuaCall call)
    {
        var thread = call.Thread;
        int shift = 0;
        if (call[0].Content is LuaThread other)
        {
            thread = other;
            shift = 1;
        }
        string wanted = call.Text(shift + 1, "flnSu");
        var info = new LuaTable();
        var function = call[shift].AsFunction;
        // Stays NoFrame if a function was passed instead of a level. The fields that need a
        // running call then get their neutral values: line -1 and no name.
        int frame = LuaThread.NoFrame;
        if (function == null)
        {
            frame = thread.FrameAt(call.Integer(shift));
            // A level beyond the stack gives nil, which lets scripts walk upwards until the end.
            if (frame == LuaThread.NoFrame)
                return call.ReturnNil();
            function = thread.FunctionOf(frame);
        }
        if (wanted.Contains('S'))
            AddSource(info, function, frame);
        if (wanted.Contains('l'))
            info["currentline"] = frame > 0 && function is ScriptFunction ? thread.LineOf(frame) : -1;
        if (wanted.Contains('u'))
            info["nups"] = function is ScriptFunction script ? script.Upvalues.Length : 0;
        if (wanted.Contains('f'))
            info["func"] = function;
        if (wanted.Contains('n'))
        {
            string kind = "";
            info["name"] = frame > 0 ? thread.NameOfCalled(frame, out kind) : null;
            info["namewhat"] = kind;
        }
        return call.Return(info);
    }

    private static void AddSource(LuaTable info, LuaFunction? function, int frame)
    {
        if (function is ScriptFunction { Prototype: var prototype })
        {
            info["source"] = prototype.Chunk.Source;
            info["short_src"] = prototype.Chunk.Display;
            info["linedefined"] = prototype.FirstLine;
            // A first line of 0 marks the main chunk, which has no defining lines, so its last
            // line is given as -1.
            info["lastlinedefined"] = prototype.FirstLine == 0 ? -1 : prototype.LastLine;
            info["what"] = prototype.FirstLine == 0 ? "main" : "Lua";
            return;
        }
        // A frame lost to a tail call is described as such; anything else that isn't a script
        // function counts as host code.
        bool isLost = frame == LuaThread.LostCall;
        info["source"] = isLost ? "=(tail call)" : "=[C]";
        info["short_src"] = isLost ? "(tail call)" : "[C]";
        info["linedefined"] = -1;
        info["lastlinedefined"] = -1;
        info["what"] = isLost ? "tail" : "C";
    }
}
