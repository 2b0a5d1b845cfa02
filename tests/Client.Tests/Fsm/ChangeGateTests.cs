/*
 * Tests the path of a state change through a Vantrels machine: what may refuse or redirect it,
 * which calls it makes in what order, and how changes are counted and dumped. The constructor
 * ticks the machine into Idle, dumps it once as text to set the change count to 0, and clears the
 * recorded calls. NotedState and Switch write to that shared list, which the tests compare as
 * text. Some tests make further machines to watch what happens at or before the first tick.
 */
using System.Text;

public class ChangeGateTests : FsmTest
{
    private const string States = """
        "NotedState Idle": { "name": "Idle", "triggers": [".:rest"] },
        "NotedState Run": { "name": "Run", "triggers": [".:tired"] },
        "NotedState Attack": { "name": "Attack" },
        "NotedState Refusing": { "name": "Refusing", "refuses": true },
        "Switch rest": { "title": "rest" },
        "Switch tired": { "title": "tired" },
        "Switch alarm": { "title": "alarm" }
        """;

    private readonly Vantrels machine;

    public ChangeGateTests()
    {
        machine = MakeFigure(States, machine: """ "triggers": ["/States:alarm"] """);
        Tick(machine);
        machine.DumpBuffer(new());
        Calls.Clear();
    }

    [Fact]
    public void A_change_goes_through_the_gate_in_one_order()
    {
        machine.stateChangeHandler = (BaseState? current, BaseState requested, out BaseState? final) =>
        {
            Calls.Add($"asked for {requested} in {current}");
            final = null;
            return false;
        };
        machine.onStateChanged = (now, before) => Calls.Add($"{before} became {now}");

        machine.ChangeActiveStateByName("Run", null);

        // The old state is left completely before the new one starts: its triggers are closed
        // before it ends, and the new state's triggers are ready before its own Init. The
        // machine's own trigger, alarm, is set up again ahead of both.
        Assert.Equal(
            "asked for Run in Idle, init alarm, Idle before Run, uninit rest, end Idle, init tired, init Run, Idle became Run",
            TakeCalls()
        );
        // Entering the current state again is a full change: it ends, starts, and becomes its own
        // previous state.
        machine.ChangeActiveState(machine.currentState, null);
        Assert.EndsWith("Run before Run, uninit tired, end Run, init tired, init Run, Run became Run", TakeCalls());
        Assert.Same(machine.currentState, machine.previousState);
    }

    [Theory]
    [InlineData("Run", "Run")]
    [InlineData("Refusing", "Idle")]
    [InlineData("nobody", "Idle")]
    [InlineData("Run", "Idle", "*>Idle")]
    [InlineData("Idle", "Idle", "*>Idle")]
    [InlineData("Run", "Idle", "Attack>Run")]
    [InlineData("Run", "Run", "Attack>Run", "Idle>Run")]
    [InlineData("Run", "Idle", ">")]
    public void A_change_needs_a_rule_where_there_are_any(string wanted, string current, params string[] rules)
    {
        // "A>B" lets A change to B, and * matches the current state whatever its name. Once there
        // are rules, one must match: from Idle, "Attack>Run" alone blocks Run, and adding
        // "Idle>Run" opens the way.
        foreach (string[] names in rules.Select(rule => rule.Split('>')))
            machine.transitionRules.Add(new() { fromStates = [names[0]], toStates = [names[1]] });
        machine.ChangeActiveState(machine.GetStateByName(wanted), null);
        Assert.Equal(current, machine.currentState!.name);
        // Refused requests count too, even the null that GetStateByName gives for "nobody".
        Assert.Equal(1, machine.changeCount);
    }

    [Fact]
    public void The_handler_may_redirect_a_change_or_cancel_it()
    {
        BaseState? instead = machine.GetStateByName("Attack");
        machine.stateChangeHandler = (BaseState? _, BaseState _, out BaseState? final) =>
        {
            final = instead;
            return true;
        };
        machine.ChangeActiveStateByName("Run", null);
        Assert.Equal("Attack", machine.currentState!.name);

        TakeCalls();
        // True together with a null state cancels the change before the old state gets a call.
        instead = null;
        machine.ChangeActiveStateByName("Run", null);
        Assert.Equal("", TakeCalls());
        Assert.True(machine.currentState.isInitialized);
    }

    [Fact]
    public void Only_the_text_dump_begins_to_count_anew()
    {
        machine.ChangeActiveState(null, null);
        machine.ChangeActiveStateByName("Refusing", null);
        // An unknown name is logged and not counted, so these three requests give a count of 2.
        machine.ChangeActiveStateByName("Unknown", null);
        Assert.Contains(Logged, entry => entry.Text == "Cannot find state [Unknown] on game object [Figure(Clone)]");

        var json = new JsonObject();
        machine.Dump(json);
        Assert.Equal("NotedState(Idle)", json["state"]);
        Assert.Equal("""{"changeCount":2}""", json["VTL"]!.ToString());
        Assert.Equal("VTL:2 NotedState:Idle Switch:States ", DumpText());
        Assert.Equal("VTL:0 NotedState:Idle Switch:States ", DumpText());
    }

    [Fact]
    public void States_and_triggers_get_numbers_in_the_order_in_which_machines_start()
    {
        Vantrels early = MakeFigure(States);
        Vantrels late = MakeFigure(States);
        (int states, int triggers) = (Vantrels.autoStateID, Vantrels.autoTriggerID);
        // Numbers are given at the first tick. Ticking first, late takes states + 1 to + 4 and two
        // trigger numbers, which leaves + 5 to + 8 and trigger + 3 for early.
        Tick(late);
        Tick(early);
        Assert.Equal([states + 5, states + 6, states + 7, states + 8], early.states.Select(state => state.stateID));
        Assert.Equal([1, 2, 3, 4], early.states.Select(state => state.stateIndex));
        Assert.Equal(triggers + 3, early.states[0].triggers[0]!.triggerID);

        // Clearing InitStated makes the next tick number the states again, from where the shared
        // counter stands.
        early.InitStated = false;
        Tick(early);
        Assert.Equal(states + 9, early.states[0].stateID);
    }

    [Fact]
    public void An_inactive_machine_only_enters_its_first_state()
    {
        Vantrels resting = MakeFigure(States);
        resting.SetActive(false);
        TakeCalls();
        Tick(resting, times: 3);
        Assert.Equal("init rest, init Idle", TakeCalls());
    }

    [Fact]
    public void What_is_asked_for_before_the_first_tick_isnt_undone_by_it()
    {
        Vantrels fresh = MakeFigure(States);
        fresh.ChangeActiveStateByName("Run", null);
        TakeCalls();
        Tick(fresh);
        Assert.Equal("ask tired, act Run", TakeCalls());
        // Idle counts as the state before, though no tick had run when Run was requested.
        Assert.Equal("Idle", fresh.previousState!.name);
    }

    [Fact]
    public void What_a_destroyed_state_opened_is_closed_by_the_next_change()
    {
        machine.currentState!.Destroy();
        Tick(machine);
        TakeCalls();
        // The machine still holds the destroyed state, and this change calls its StateEnded.
        machine.ChangeActiveStateByName("Run", null);
        Assert.Contains("end Idle", TakeCalls());
    }

    private string DumpText()
    {
        var text = new StringBuilder();
        machine.DumpBuffer(text);
        return text.ToString();
    }
}
