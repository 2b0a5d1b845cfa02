using Engine;
using Lockstep;
using Lua;

namespace KvPackSystem;

/// <summary>Runs the scripts of the packs.</summary>
public sealed class LuaManager : Component
{
    /// <summary>The manager's name in the registry.</summary>
    public const string Name = "LuaManager";

    private Binder binder = null!;
    private bool luaStarted;

    public static LuaManager? Instance => Living<LuaManager>.Instance;

    /// <summary>The manager, made if there is none, with scripts allowed to run.</summary>
    public static LuaManager Launch()
    {
        LuaManager scripts = AppFacade.Instance.AddManager<LuaManager>(Name);
        scripts.InitStart();
        return scripts;
    }

    /// <summary>Lets scripts run from now on.</summary>
    public void InitStart() => luaStarted = true;

    /// <summary>Runs a script of the packs, such as "GameMain.lua" or "ui/login".</summary>
    public void DoFile(string filename)
    {
        if (!luaStarted)
            return;
        byte[] source = ReadFile(filename) ?? throw new FileNotFoundException($"There is no script \"{filename}\"");
        binder.State.Run(source, filename);
    }

    public void DoString(string chunk, string chunkName) => DoString<object>(chunk, chunkName);

    /// <summary>Runs a piece of script for its first result.</summary>
    public T? DoString<T>(string chunk, string chunkName) =>
        luaStarted ? ((FunctionHandle)binder.ToObject(binder.State.Load(chunk, chunkName))!).Call<T>() : default;

    /// <summary>Calls a global function by its dotted name. Null when there is none, or while no scripts run.</summary>
    public object?[]? CallFunction(string funcName, params object?[] args) =>
        luaStarted ? binder.FindFunction(funcName)?.Call(args) : null;

    public TableHandle NewTable(int narr = 0, int nrec = 0) => binder.NewTable(narr, nrec);

    /// <summary>Script functions that the client still holds do nothing from now on.</summary>
    public void Close()
    {
        luaStarted = false;
        binder.Close();
    }

    protected override void OnCreated()
    {
        Living<LuaManager>.Instance = this;
        var state = new LuaState
        {
            // The clock of one client must not decide about what all of them simulate.
            MustEndAlike = () => LockstepManager.IsInStep,
            IsAbsent = host => host is EngineObject { IsDestroyed: true },
            ModuleSource = ReadFile,
            Output = Log.Info,
        };
        binder = new(state);
        ScriptTypes.Register(binder);
    }

    protected override void OnDestroyed() => Close();

    /// <summary>Modules have dots where files have slashes.</summary>
    private byte[]? ReadFile(string name)
    {
        name = (name.EndsWith(".lua") ? name[..^4] : name).Replace('.', '/');
        return World.Assets.Has<TextAsset>(name) ? World.Assets.Find<TextAsset>(name)?.Bytes : null;
    }
}
