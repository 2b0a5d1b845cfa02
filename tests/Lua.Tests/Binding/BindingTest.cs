using Lua;
using Samples;

/// <summary>A script machine that knows the sample types; <c>actor</c> is one of them.</summary>
public abstract class BindingTest
{
    /// <summary>Members used more often than this run as compiled code.</summary>
    private const int Often = 1100;

    protected LuaState State { get; } = new();
    protected Binder Binder { get; }
    protected Actor Actor { get; } = new("Ann") { level = 3, spot = new Spot(3, 4) };

    protected BindingTest()
    {
        State.IsAbsent = host => host is Actor { IsDestroyed: true };
        Binder = new Binder(State);
        Binder.Register<Actor>("Actor");
        Binder.Register<Boss>("Game.Boss");
        Binder.Register<Spot>("Spot");
        Binder.Register(typeof(Tools), "Tools");
        State["actor"] = Binder.ToScript(Actor);
        Tools.Twice = null;
        Tools.Ask = null;
    }

    /// <summary>Runs a script and gives its results as text.</summary>
    protected string Run(string script) =>
        string.Join(", ", State.CallAll(State.Load(script, "test.lua")).Select(State.ToText));

    /// <summary>The same, once members have been used so often that they were compiled.</summary>
    protected string RunOften(string script)
    {
        var function = State.Load(script, "test.lua");
        for (int i = 0; i < Often; i++)
            State.Call(function);
        return string.Join(", ", State.CallAll(function).Select(State.ToText));
    }

    protected string ErrorOf(string script) =>
        Assert.ThrowsAny<LuaException>(() => State.Run(script, "test.lua")).Value.ToString();
}
