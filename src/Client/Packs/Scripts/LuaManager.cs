using System.Text.RegularExpressions;
using Engine;
using Lockstep;
using Lua;

namespace KvPackSystem;

/// <summary>Runs the scripts of the packs.</summary>
public sealed class LuaManager : Component
{
    private const string OwnChunk = "LuaState";

    private readonly LuaLoader loader = new();

    /// <summary>The tables that scripts have defined, by file and name, with what they contained at first.</summary>
    private readonly Dictionary<
        (string File, string Name),
        (LuaTable Table, (LuaValue Name, LuaValue Value)[] Parts)
    > ownTables = [];
    private Binder binder = null!;
    private LuaReloader? luaReloader;
    private bool luaStarted;

    public static LuaManager? Instance => Living<LuaManager>.Instance;

    /// <summary>Runs the coroutines of scripts; null while no scripts run.</summary>
    public LuaLooper? loop { get; private set; }

    /// <summary>The manager, made if there is none, with scripts allowed to run.</summary>
    public static LuaManager Launch()
    {
        LuaManager scripts = AppFacade.Instance.AddManager<LuaManager>();
        scripts.InitStart();
        return scripts;
    }

    /// <summary>Loads all scripts.</summary>
    public void Init()
    {
        loader.Init();
        if (Const.LuaReloaderEnabled)
            luaReloader = new();
    }

    /// <summary>Lets scripts run from now on.</summary>
    public void InitStart()
    {
        luaStarted = true;
        loop ??= SceneObject.AddComponent<LuaLooper>();
    }

    /// <summary>Runs a script of the packs, such as "GameMain.lua" or "ui/login".</summary>
    public void DoFile(string filename)
    {
        if (!luaStarted)
            return;
        byte[] source =
            loader.ReadFile(filename) ?? throw new FileNotFoundException($"There is no script \"{filename}\"");
        binder.State.Run(source, filename);
    }

    /// <summary>
    /// Runs a script that has to define a global table with these functions. A table that another script has left there, such
    /// as the one from which it was copied, doesn't count. What the script's modules have defined comes back when the script
    /// runs again, since they run only once: the table itself, or parts that a new one lacks.
    /// </summary>
    internal void DoFile(string filename, string table, params string[] functions)
    {
        (LuaTable? former, (LuaValue, LuaValue)[]? parts) = ownTables.GetValueOrDefault((filename, table));
        binder.State[table] = former;
        DoFile(filename);
        if (binder.State[table].AsTable is { } own)
        {
            foreach ((LuaValue name, LuaValue value) in parts ?? [])
            {
                if (own[name].IsNil)
                    own[name] = value;
            }
            ownTables[(filename, table)] = (own, [.. own.Entries]);
        }
        foreach (string function in functions)
        {
            if (!Has($"{table}.{function}"))
                throw new LuaException($"{filename} has no function {table}.{function}");
        }
    }

    public void DoString(string chunk, string chunkName) => DoString<object>(chunk, chunkName);

    /// <summary>Runs a chunk and returns its first result.</summary>
    public T? DoString<T>(string chunk, string chunkName) =>
        luaStarted ? ((FunctionHandle)binder.ToObject(binder.State.Load(chunk, chunkName))!).Call<T>() : default;

    /// <summary>Calls a global function by its dotted name. Null when there is none, or while no scripts run.</summary>
    public object?[]? CallFunction(string funcName, params object?[] args) =>
        luaStarted ? binder.FindFunction(funcName)?.Call(args) : null;

    /// <summary>Whether the scripts have a global of this dotted name.</summary>
    internal bool Has(string name) => !binder.State[name].IsNil;

    /// <summary>
    /// Whether the scripts of the packs name an event only where they listen to it. Any other may be one of their own,
    /// such as one whose name is put together.
    /// </summary>
    internal bool OnlyHears(string eventType)
    {
        string name = $"""["']{Regex.Escape(eventType)}["']""";
        int mentions = loader.Count(name);
        return mentions > 0 && mentions == loader.Count($@"Listener(Once)?\s*\(\s*{name}\s*,");
    }

    /// <summary>The file of the script that has returned this table, alone or within another; null if there is none.</summary>
    internal string? FindFile(TableHandle table)
    {
        foreach ((LuaValue name, LuaValue result) in binder.State.LoadedModules.Entries)
        {
            if (
                binder.ToObject(result) is TableHandle module
                && module.Table != binder.State.Globals
                && (module == table || module.Entries.Any(part => table.Equals(part.Value)))
            )
                return $"{name.ToString().Replace('.', '/')}.lua";
        }
        return null;
    }

    public TableHandle NewTable(int narr = 0, int nrec = 0) => binder.NewTable(narr, nrec);

    /// <summary>Collects garbage, that of the scripts included.</summary>
    public void LuaGC() => GC.Collect();

    /// <summary>Reloads the scripts whose files have changed.</summary>
    public void HotfixModules() =>
        luaReloader?.DoHotfixModules(module =>
            DoString($"require('hotfix.hotfix').hotfix_module('{module}')", OwnChunk)
        );

    /// <summary>Calls back with the name of each script whose file has changed.</summary>
    public void HotfixModules(Action<string> reload) => luaReloader?.DoHotfixModules(reload);

    public void HotfixModulesAndReloadView()
    {
        HotfixModules();
        DoString("m.ViewControllerManager.ReloadCurrentView()", OwnChunk);
    }

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public void InitLuaBundle() { }

    /// <inheritdoc cref="InitLuaBundle"/>
    public void StartMain() { }

    /// <summary>Stops the scripts. Script functions that the client still holds do nothing from now on.</summary>
    public void Close()
    {
        luaStarted = false;
        loop?.Destroy();
        loop = null;
        binder.Close();
    }

    protected override void OnCreated()
    {
        Living<LuaManager>.Instance = this;
        var state = new LuaState
        {
            // A time limit would end a script at different points on different clients, so only steps are counted: in a
            // simulated step, and while a battle opens, since its first step depends on what scripts have created.
            MustEndAlike = static () => LockstepManager.IsInStep || LockstepManager.Room is { IsBattle: true },
            IsAbsent = host => host is EngineObject { IsDestroyed: true },
            ModuleSource = loader.ReadFile,
            Output = Log.Info,
        };
        binder = new(state);
        ScriptTypes.Register(binder);
        // Scripts use these modules without requiring them.
        state.Run("require 'lpeg' require 'bit'", OwnChunk);
    }

    protected override void OnDestroyed() => Close();
}
