/*
 * Fills a state's globals with the functions that scripts call without a table name. Open
 * registers each one as host code that takes a LuaCall, reads its arguments by index from 0 and
 * returns the number of its results. A few functions also carry a BuiltIn mark, by which the
 * machine runs them itself, so their registered bodies don't tell the whole story. The loading
 * functions meet in CompileOrExplain, which turns script errors into results, and the environment
 * functions share FunctionAt to find their target. Work that a script can make large is charged
 * through Spend.
 */
namespace Lua;

/// <summary>The global functions that belong to no table.</summary>
internal static class BaseLibrary
{
    private const int MaxUnpacked = 200_000;
    private const int LargestBase = 36;
    private const int StepsPerCollection = 10_000_000;

    public static void Open(LuaState state)
    {
        var globals = state.Globals;
        globals.Set(state.Intern("_G"), globals);
        globals.Set(state.Intern("_VERSION"), "Lua 5.1");
        state.LoadedModules.Set(state.Intern("_G"), globals);
        // The function "type" indexes this array by the numeric value of LuaKind, so KindNames
        // must keep the order of that enum. The names are interned once here, and each call then
        // only picks a ready value.
        var kinds = LuaValue.KindNames.Select(state.Intern).ToArray();
        state.AddFunctions(
            globals,
            ("assert", Assert),
            ("collectgarbage", CollectGarbage),
            ("error", _ => 0),
            ("gcinfo", call => call.Return(KilobytesInUse)),
            ("getfenv", GetEnvironment),
            ("getmetatable", GetMetatable),
            ("load", Load),
            ("loadstring", LoadString),
            ("newproxy", NewProxy),
            ("next", Next),
            ("pcall", _ => 0),
            ("print", Print),
            ("rawequal", call => call.Return(LuaValue.RawEquals(call.Any(0), call.Any(1)))),
            ("rawget", call => call.Return(call.Table(0).Get(call.Any(1)))),
            ("rawset", RawSet),
            ("select", Select),
            ("setfenv", SetEnvironment),
            ("setmetatable", SetMetatable),
            ("tonumber", ToNumber),
            ("tostring", ToText),
            ("type", call => call.Return(kinds[(int)call.Any(0).Kind])),
            ("unpack", Unpack),
            ("xpcall", _ => 0)
        );
        // Mark finds functions by name, so it has to run after AddFunctions. The bodies registered
        // for these three only report 0 results; the mark makes the machine do the work.
        Mark(globals, "error", BuiltIn.Error);
        Mark(globals, "pcall", BuiltIn.ProtectedCall);
        Mark(globals, "xpcall", BuiltIn.HandledCall);

        // The marked function is captured for "pairs", which keeps handing it out even if a script
        // later replaces the global "next". The iterator of "ipairs" is stored under no global
        // name at all.
        LuaValue next = Mark(globals, "next", BuiltIn.Next);
        LuaValue nextItem = new HostFunction(NextItem) { BuiltIn = BuiltIn.NextIndex };
        state.AddFunctions(
            globals,
            ("pairs", call => call.Return(next, call.Table(0), default)),
            ("ipairs", call => call.Return(nextItem, call.Table(0), 0))
        );
    }

    /// <summary>Adds a function that the machine runs itself, see <see cref="BuiltIn"/>.</summary>
    internal static HostFunction Mark(LuaTable library, string name, BuiltIn builtIn)
    {
        // The name must already hold a HostFunction in the library, otherwise the cast or the
        // assignment below fails.
        var function = (HostFunction)library[name].AsFunction!;
        function.BuiltIn = builtIn;
        return function;
    }

    /// <summary>
    /// Counts the managed heap of the whole process, not just this state, and doesn't force a
    /// collection first.
    /// </summary>
    private static double KilobytesInUse => GC.GetTotalMemory(false) / 1024.0;

    private static int Assert(LuaCall call)
    {
        // On success all arguments are returned, the message included, so a call can be wrapped in
        // assert without losing its results.
        if (call.Any(0).IsTruthy)
            return call.ReturnArguments(0);
        throw new LuaException(call.Text(1, "assertion failed!"));
    }

    /// <summary>
    /// Builds the exception without throwing it. A text gets the position of the caller at the
    /// given level, 1 by default, put in front; level 0 or a value that isn't text leaves the value
    /// unchanged, so a table arrives at the handler as the same table.
    /// </summary>
    internal static LuaException MakeError(LuaCall call)
    {
        LuaValue value = call[0];
        int level = call.Integer(1, 1);
        if (level > 0 && value.TryGetString(out var text))
            value = new LuaString(LuaString.ToBytes(call.Thread.Position(level)) + text.Bytes);
        return new LuaException(value);
    }

    private static int CollectGarbage(LuaCall call)
    {
        const int StepsToMeasure = 50;
        string option = call.Text(0, "collect");
        switch (option)
        {
            case "collect":
                // The order matters: leftover references are cleared first so that they don't keep
                // garbage alive, and the runtime's finalizers must have finished before the state
                // runs its own. The high charge comes before the collection, since a full one is
                // costly for the whole process.
                call.Thread.ClearUnused();
                call.State.Spend(StepsPerCollection);
                GC.Collect();
                GC.WaitForPendingFinalizers();
                call.State.RunFinalizers();
                return call.Return(0);
            case "count":
                call.State.Spend(StepsToMeasure);
                return call.Return(KilobytesInUse);
            case "step":
                // Reports a finished cycle without collecting anything; the options below are
                // accepted and ignored in the same way.
                return call.Return(true);
            case "stop" or "restart" or "setpause" or "setstepmul":
                return call.Return(0);
            default:
                throw call.ArgumentError(0, $"invalid option '{option}'");
        }
    }

    private static int GetMetatable(LuaCall call)
    {
        var metatable = call.State.MetatableOf(call.Any(0));
        if (metatable == null)
            return call.ReturnNil();
        // A metatable can hide itself by holding a value under this name: the script then sees
        // that value instead of the table. SetMetatable refuses to replace such a metatable.
        LuaValue shown = metatable.GetString(Names.Metatable);
        return call.Return(shown.IsNil ? metatable : shown);
    }

    private static int SetMetatable(LuaCall call)
    {
        var table = call.Table(0);
        // The count is checked because nil must be given explicitly: setmetatable(t) is an error,
        // while setmetatable(t, nil) removes the metatable.
        if (call.Count < 2 || call[1].Kind is not (LuaKind.Nil or LuaKind.Table))
            throw call.ArgumentError(1, "nil or table expected");
        if (table.Metatable != null && !table.Metatable.GetString(Names.Metatable).IsNil)
            throw new LuaException("cannot change a protected metatable");
        table.Metatable = call[1].AsTable;
        return call.Return(call[0]);
    }

    private static int RawSet(LuaCall call)
    {
        call.Table(0).Set(call.Any(1), call.Any(2));
        return call.Return(call[0]);
    }

    private static int NewProxy(LuaCall call)
    {
        LuaValue model = call[0];
        // An existing proxy passes on its own metatable, so both share one table. Nil and false
        // give none. Only true can reach the boolean case, and it gives a new, empty metatable
        // that the script can fill.
        var metatable = model.Content switch
        {
            Proxy proxy => proxy.Metatable,
            _ when !model.IsTruthy => null,
            _ when model.IsBoolean => new LuaTable(),
            _ => throw call.ArgumentError(0, "boolean or proxy expected"),
        };
        return call.Return(LuaValue.FromObject(new Proxy(metatable, call.State)));
    }

    private static int Next(LuaCall call)
    {
        var table = call.Table(0);
        // A nil key asks for the first entry. A negative position means that the key isn't in the
        // table, so there is no place to go on from.
        int position = table.PositionAfter(call[1]);
        if (position < 0)
            throw LuaException.ByOperator("invalid key to 'next'");
        LuaValue key = default;
        LuaValue value = default;
        return table.Next(ref position, ref key, ref value) ? call.Return(key, value) : call.ReturnNil();
    }

    private static int NextItem(LuaCall call)
    {
        // The control value is the index handed out last, 0 at the start, so the first item read
        // is 1. The first nil item ends the loop by returning no results.
        int index = call.Integer(1) + 1;
        LuaValue value = call.Table(0).GetInteger(index);
        return value.IsNil ? call.Return() : call.Return(index, value);
    }

    private static int Select(LuaCall call)
    {
        if (call[0].AsString?.Bytes == "#")
            return call.Return(call.Count - 1);
        // Count includes the selector itself. With select(-1, a, b, c) it is 4, so the index
        // becomes 3 and only c is returned; -4 becomes 0 and is refused.
        int index = call.Integer(0);
        if (index < 0)
            index += call.Count;
        if (index < 1)
            throw call.ArgumentError(0, "index out of range");
        return call.ReturnArguments(index);
    }

    private static int Unpack(LuaCall call)
    {
        var table = call.Table(0);
        int first = call.Integer(1, 1);
        int last = call.IsAbsentOrNil(2) ? table.Length : call.Integer(2);
        // Computed as long because the range of two ints can exceed an int. For unpack(t, 2, 4) it
        // is 3; a last index before the first gives no results. The limit is checked and the steps
        // are charged before space is reserved.
        long count = (long)last - first + 1;
        if (count <= 0)
            return call.Return();
        if (count > MaxUnpacked)
            throw new LuaException("too many results to unpack");
        call.State.Spend(count);
        var results = call.ReserveResults((int)count);
        for (int i = 0; i < results.Length; i++)
            results[i] = table.GetInteger(first + i);
        return results.Length;
    }

    private static int ToText(LuaCall call)
    {
        LuaValue value = call.Any(0);
        // Strings return at once, before any metatable is consulted. For other values a handler in
        // the metatable decides, and its result is passed on without a check of its type; Print
        // makes that check itself.
        if (value.Content is LuaString)
            return call.Return(value);
        LuaValue handler = call.State.MetatableOf(value)?.GetString(Names.ToText) ?? default;
        return call.Return(handler.IsNil ? call.Thread.ToDisplay(value) : call.State.Call(handler, value));
    }

    private static int Print(LuaCall call)
    {
        // Looked up anew on each call, so a script that replaces the global "tostring" changes
        // what print shows. The line is output only after all arguments are converted, so an error
        // on the way prints nothing.
        LuaValue toText = call.State.Globals.GetString(ToTextName);
        var line = new TextBuilder(call.State);
        for (int i = 0; i < call.Count; i++)
        {
            if (!call.State.Call(toText, call[i]).TryGetString(out var text))
                throw new LuaException("'tostring' must return a string to 'print'");
            if (i > 0)
                line.Append('\t');
            line.Append(text.Bytes);
        }
        call.State.Output(line.Finish().ToString());
        return call.Return();
    }

    private static readonly LuaString ToTextName = LuaString.FromText("tostring");

    private static int ToNumber(LuaCall call)
    {
        int radix = call.Integer(1, 10);
        // Base 10 accepts any value and gives nil if it isn't a number. Other bases need a string
        // argument and read whole numbers only.
        if (radix == 10)
            return call.Any(0).TryGetNumber(out double number) ? call.Return(number) : call.ReturnNil();
        string digits = call.String(0).Bytes;
        if (radix is < 2 or > LargestBase)
            throw call.ArgumentError(1, "base out of range");
        return NumberText.TryParseWhole(digits, radix, out double whole) ? call.Return(whole) : call.ReturnNil();
    }

    private static int LoadString(LuaCall call)
    {
        var source = call.String(0);
        string name = call.IsAbsentOrNil(1) ? source.Bytes : call.String(1).Bytes;
        // The source itself serves as the chunk name if none is given.
        return CompileOrExplain(call, () => source.Bytes, name);
    }

    private static int Load(LuaCall call)
    {
        var reader = call.Function(0);
        string name = call.IsAbsentOrNil(1) ? "=(load)" : call.String(1).Bytes;
        // The reader is wrapped in a delegate so that it runs inside the try block of
        // CompileOrExplain, where its errors become results too.
        return CompileOrExplain(call, () => ReadSource(call, reader), name);
    }

    private static string ReadSource(LuaCall call, LuaFunction reader)
    {
        var source = new TextBuilder(call.State);
        while (true)
        {
            LuaValue piece = call.State.Call(reader);
            // Nil or an empty string ends the source; pieces are joined until then.
            if (piece.IsNil)
                return source.Finish().Bytes;
            if (!piece.TryGetString(out var text))
                throw new LuaException("reader function must return a string");
            if (text.Length == 0)
                return source.Finish().Bytes;
            source.Append(text.Bytes);
        }
    }

    /// <summary>Gives the compiled function, or nil and the message.</summary>
    private static int CompileOrExplain(LuaCall call, Func<string> source, string name)
    {
        // Both getting the source and compiling it are covered. A LuaLimitException passes
        // through, so a script can't turn an exhausted limit into an ordinary result.
        try
        {
            return call.Return(call.State.Compile(source(), name, call.State.ChunkEnvironment));
        }
        catch (LuaException error) when (error is not LuaLimitException)
        {
            return call.Return(default, call.Thread.WithPosition(error).Value);
        }
    }

    private static int GetEnvironment(LuaCall call)
    {
        // Level 0 means the environment given to chunks compiled later, not that of a function.
        // Host functions have no environment of their own and report the globals.
        if (call[0].IsNumber && call[0].Number == 0)
            return call.Return(call.State.ChunkEnvironment);
        return call.Return(FunctionAt(call) is ScriptFunction script ? script.Environment : call.State.Globals);
    }

    private static int SetEnvironment(LuaCall call)
    {
        var environment = call.Table(1);
        if (call[0].IsNumber && call[0].Number == 0)
        {
            call.State.ChunkEnvironment = environment;
            return call.Return();
        }
        if (FunctionAt(call) is not ScriptFunction script)
            throw new LuaException("'setfenv' cannot change environment of given object");
        // Changes the function object itself, so every holder of this function sees the new
        // environment.
        script.Environment = environment;
        return call.Return(script);
    }

    /// <summary>The function given as first argument, or the one at the given level of calls.</summary>
    private static LuaFunction? FunctionAt(LuaCall call)
    {
        if (call[0].AsFunction is { } function)
            return function;
        // Without an argument the level is 1. Two special frames are told apart: one for a level
        // beyond the stack, and one for a call whose frame was replaced by a tail call, which has
        // no function left to return.
        int level = call.Integer(0, 1);
        if (level < 0)
            throw call.ArgumentError(0, "level must be non-negative");
        int frame = call.Thread.FrameAt(level);
        if (frame == LuaThread.NoFrame)
            throw call.ArgumentError(0, "invalid level");
        if (frame == LuaThread.LostCall)
            throw new LuaException($"no function environment for tail call at level {level}");
        return call.Thread.FunctionOf(frame);
    }
}
