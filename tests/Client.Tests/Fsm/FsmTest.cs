using Engine;
using Lockstep;
using Lockstep.Collision;

/// <summary>A figure with a state machine, which the test ticks by hand on the simulation's clock.</summary>
public abstract class FsmTest : WorldTest
{
    protected FsmTest()
    {
        foreach (Type type in (Type[])[typeof(Vantrels), typeof(KvTransform), typeof(FsmTest)])
            World.Types.Add(type.Assembly);
        Calls.Clear();
        GameplayObject.ClearWorldMarks();
        SimulationRandom.Reset();
        RoomClock.Begin();
    }

    /// <summary>The calls that the test's states and triggers have recorded.</summary>
    public static List<string> Calls { get; } = [];

    public override void Dispose()
    {
        RoomClock.End();
        LockstepManager.Room = null;
        base.Dispose();
    }

    /// <summary>Adds a template, written as in a file.</summary>
    protected SceneObject AddTemplate(string name, string json)
    {
        SceneObject template = Template.Read(World, json, name);
        World.Assets.Add(name, template);
        return template;
    }

    /// <summary>Makes a figure. Its first state is "Idle"; the states are components on its child "States".</summary>
    protected Vantrels MakeFigure(string states, string machine = "", string components = "", string children = "") =>
        Template
            .Read(World, FigureText(states, machine, components, children), "Figure")
            .Copy()
            .GetComponent<Vantrels>()!;

    protected static string FigureText(
        string states,
        string machine = "",
        string components = "",
        string children = ""
    ) =>
        $$"""
            {
              "components": { {{components}} "Vantrels": { "statesObject": "/States", "initialState": "/States:Idle", {{machine}} } },
              "children": [ { "name": "States", "components": { {{states}} } }, {{children}} ]
            }
            """;

    protected static void Tick(Vantrels machine, int times = 1)
    {
        for (int i = 0; i < times; i++)
        {
            RoomClock.Advance();
            machine.OnFixedUpdate();
        }
    }

    /// <summary>Returns the recorded calls and clears the list.</summary>
    protected static string TakeCalls()
    {
        string calls = string.Join(", ", Calls);
        Calls.Clear();
        return calls;
    }
}

/// <summary>Records its calls.</summary>
public class NotedState : GameObjectBaseState
{
    public int ticks = int.MaxValue;
    public bool refuses;
    public bool isTired;

    public override bool CanSwitchToState() => !refuses;

    public override bool Available() => !isTired;

    public override void Init(Vantrels machine, InitParam? param)
    {
        base.Init(machine, param);
        FsmTest.Calls.Add($"init {name}");
    }

    public override bool PreAction(Vantrels machine) => base.PreAction(machine) && stateTime.RawValue / 500 <= ticks;

    public override void DoAction(Vantrels machine) => FsmTest.Calls.Add($"act {name}");

    public override void OnStateFinished(Vantrels machine)
    {
        FsmTest.Calls.Add($"finish {name}");
        base.OnStateFinished(machine);
    }

    public override void BeforeSwitchState(BaseState newState) => FsmTest.Calls.Add($"{name} before {newState}");

    public override void StateEnded(Vantrels machine) => FsmTest.Calls.Add($"end {name}");
}

/// <summary>A trigger whose result the test sets, and which records its calls.</summary>
public class Switch : BaseTrigger
{
    public string title = "";
    public bool holds;

    public override void Init(Vantrels machine)
    {
        base.Init(machine);
        FsmTest.Calls.Add($"init {title}");
    }

    public override void Uninit(Vantrels machine) => FsmTest.Calls.Add($"uninit {title}");

    public override bool Evaluate(Vantrels machine)
    {
        FsmTest.Calls.Add($"ask {title}");
        return holds;
    }
}
