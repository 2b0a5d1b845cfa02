/*
 * Finds, runs and remembers script modules. Require first looks in the state's LoadedModules, then
 * asks the functions in package.loaders in turn until one returns a loader, runs that and stores
 * its result. Open installs two such functions: one for the built-in modules in package.preload,
 * one that compiles source from the state's ModuleSource. Module is called by a module's own
 * script to register a table under its name and make it that script's environment.
 */
using System.Text;

namespace Lua;

/// <summary>Modules: <c>require</c>, <c>module</c> and the table <c>package</c>.</summary>
internal static class PackageLibrary
{
    public static void Open(LuaState state)
    {
        var package = state.AddLibrary("package", ("seeall", SeeAll));
        var preload = new LuaTable();
        var loaders = new LuaTable();
        package["loaded"] = state.LoadedModules;
        package["preload"] = preload;
        package["loaders"] = loaders;
        package["path"] = "";
        package["cpath"] = "";
        // The order matters: a preloaded module wins over a script of the same name.
        loaders.Append(new HostFunction(call => FindPreloaded(call, preload)));
        loaders.Append(new HostFunction(FindInSource));
        state.AddFunctions(state.Globals, ("module", Module), ("require", call => Require(call, package)));

        // Only the load functions are stored here; each module is built when a script first
        // requires it.
        preload["bit"] = new HostFunction(BitLibrary.Load);
        preload["cjson"] = new HostFunction(JsonLibrary.Load);
        preload["lpeg"] = new HostFunction(PegLibrary.Load);
        preload["socket.core"] = new HostFunction(NetworkLibrary.LoadSocket);
        preload["mime.core"] = new HostFunction(NetworkLibrary.LoadMime);
        preload["cjson.safe"] = new HostFunction(JsonLibrary.LoadSafe);
    }

    /// <summary>
    /// Stands in LoadedModules while a module's loader runs, so that a module requiring itself,
    /// directly or through others, gets an error instead of endless recursion.
    /// </summary>
    private static readonly LuaValue BeingLoaded = LuaValue.FromObject(new object());

    private static int Require(LuaCall call, LuaTable package)
    {
        var name = call.String(0);
        var loaded = call.State.LoadedModules;
        LuaValue module = loaded.GetString(name);
        if (module.IsTruthy)
        {
            if (module.Equals(BeingLoaded))
                throw new LuaException($"loop or previous error loading module '{name}'");
            return call.Return(module);
        }

        LuaValue loader = FindLoader(call, package, name);
        // If the loader throws, the mark stays, and later calls for this name report the previous
        // error.
        loaded.Set(name, BeingLoaded);
        LuaValue result = call.State.Call(loader, name);
        // A result other than nil wins. Otherwise an entry the loader made itself, as Module does,
        // is kept, and only an untouched mark becomes true.
        if (!result.IsNil)
            loaded.Set(name, result);
        else if (loaded.GetString(name).Equals(BeingLoaded))
            loaded.Set(name, true);
        return call.Return(loaded.GetString(name));
    }

    private static LuaValue FindLoader(LuaCall call, LuaTable package, LuaString name)
    {
        // Read afresh on each call, so a script can add or replace loaders.
        if (package["loaders"].AsTable is not { } loaders)
            throw new LuaException("'package.loaders' must be a table");
        var reasons = new StringBuilder();
        for (int i = 1; !loaders[i].IsNil; i++)
        {
            LuaValue found = call.State.Call(loaders[i], name);
            if (found.Kind == LuaKind.Function)
                return found;
            // A string explains why this loader found nothing. The reasons are joined for the
            // final error; other results are skipped.
            if (found.TryGetString(out var reason))
                reasons.Append(reason);
        }
        throw new LuaException($"module '{name}' not found:{reasons}");
    }

    private static int FindPreloaded(LuaCall call, LuaTable preload)
    {
        LuaValue found = preload[call[0]];
        // A miss is returned as text, not thrown, so that FindLoader goes on to the next loader.
        return call.Return(found.IsNil ? $"\n\tno field package.preload['{call.Text(0)}']" : found);
    }

    private static int FindInSource(LuaCall call)
    {
        string name = call.Text(0);
        byte[]? source = call.State.ModuleSource?.Invoke(name);
        if (source == null)
            return call.Return($"\n\tno script '{name}'");
        try
        {
            // The chunk name turns dots into slashes: "a.b" becomes "a/b.lua".
            return call.Return(call.State.Load(source, name.Replace('.', '/') + ".lua"));
        }
        catch (LuaException error) when (error is not LuaLimitException)
        {
            throw new LuaException($"error loading module '{name}':\n\t{error.Value}");
        }
    }

    private static int Module(LuaCall call)
    {
        string name = call.Text(0);
        var loaded = call.State.LoadedModules;
        if (loaded[name].AsTable is not { } module)
        {
            module = FindOrMakeTable(call.State.Globals, name);
            loaded[name] = module;
        }
        // Set up once: a table that already has a name keeps its fields.
        if (module["_NAME"].IsNil)
        {
            module["_M"] = module;
            module["_NAME"] = name;
            // The name up to and including its last dot: "a.b.c" gives "a.b.", and a name without
            // a dot gives an empty string.
            module["_PACKAGE"] = name[..(name.LastIndexOf('.') + 1)];
        }
        int caller = call.Thread.FrameAt(1);
        if (caller < 0 || call.Thread.FunctionOf(caller) is not ScriptFunction script)
            throw new LuaException("'module' not called from a Lua function");
        // From here on the calling script's globals live in the module table. The remaining
        // arguments, such as package.seeall, are then called with that table.
        script.Environment = module;
        for (int i = 1; i < call.Count; i++)
            call.State.Call(call[i], module);
        return call.Return();
    }

    /// <summary>
    /// Walks a dotted path from the globals and creates the missing tables: "a.b" gives the global
    /// a with a field b. A value on the way that isn't a table is a name conflict.
    /// </summary>
    private static LuaTable FindOrMakeTable(LuaTable globals, string path)
    {
        var table = globals;
        foreach (string name in path.Split('.'))
        {
            LuaValue next = table[name];
            if (next.IsNil)
                table[name] = next = new LuaTable();
            table = next.AsTable ?? throw new LuaException($"name conflict for module '{path}'");
        }
        return table;
    }

    private static int SeeAll(LuaCall call)
    {
        var module = call.Table(0);
        // An existing metatable is kept and only its index entry replaced. Names missing in the
        // module are then looked up in the globals.
        module.Metatable ??= new LuaTable();
        module.Metatable.Set(Names.Index, call.State.Globals);
        return call.Return();
    }
}
