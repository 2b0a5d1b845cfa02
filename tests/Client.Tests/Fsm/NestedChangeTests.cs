/// <summary>State changes that states request while they begin or end.</summary>
public class NestedChangeTests : FsmTest
{
    private readonly Vantrels machine;

    public NestedChangeTests()
    {
        machine = MakeFigure(
            """
            "AskingState Idle": { "name": "Idle" }, "AskingState Run": { "name": "Run" },
            "AskingState Attack": { "name": "Attack" }, "AskingState Dead": { "name": "Dead", "isDeath": true }
            """
        );
        Tick(machine);
        machine.ChangeActiveStateByName("Attack", null);
        // Drops the notes of the first tick and of the move to Attack, so the strings the tests
        // expect begin with their own change.
        TakeCalls();
    }

    private AskingState State(string name) => (AskingState)machine.GetStateByName(name)!;

    /// <summary>
    /// Attack's end can redirect the change under way: with Run wanted and Dead asked for, Dead is
    /// entered and Run never begins, so previousState is still Attack. Death isn't displaced: "Dead
    /// Idle" stays with Dead, and a wanted Dead outlasts a request for Idle. Wanting Attack while
    /// in Attack ends it too.
    /// </summary>
    [Theory]
    [InlineData("Run", "Dead", "Dead")]
    [InlineData("Run", "Idle", "Idle")]
    [InlineData("Run", "Dead Idle", "Dead")]
    [InlineData("Dead", "Idle", "Dead")]
    [InlineData("Attack", "Dead", "Dead")]
    public void What_an_end_asks_for_comes_true_once_unless_death_is_ahead(string wanted, string atEnd, string entered)
    {
        State("Attack").atEnd = atEnd;
        machine.ChangeActiveStateByName(wanted, null);
        Assert.Equal($"Attack before {wanted}, end Attack, init {entered}", TakeCalls());
        Assert.Equal((entered, "Attack"), (machine.currentState!.name, machine.previousState!.name));
    }

    [Fact]
    public void What_a_beginning_asks_for_ends_it_first()
    {
        State("Run").atBegin = "Idle";
        machine.onStateChanged = (now, before) => Calls.Add($"{before} became {now}");
        machine.ChangeActiveStateByName("Run", new() { intParam = 3 });
        // Idle is asked for inside Run's Init, yet Run's own change is completed and reported
        // before Run is ended in turn.
        Assert.Equal(
            "Attack before Run, end Attack, init Run, Attack became Run, Run before Idle, end Run, init Idle, Run became Idle",
            TakeCalls()
        );
    }

    [Fact]
    public void States_that_send_each_other_on_forever_cost_one_error()
    {
        State("Run").atBegin = "Idle";
        State("Idle").atBegin = "Run";
        State("Run").atEnd = "Idle";
        machine.ChangeActiveStateByName("Run", null);
        Assert.Single(Logged);
        Tick(machine);
        // Only the requests at the beginning are cleared; Run would still ask for Idle at its end.
        // The machine must accept a new change after the loop was cut, without a second error.
        State("Idle").atBegin = State("Run").atBegin = "";
        machine.ChangeActiveStateByName("Attack", null);
        Assert.Equal("Attack", machine.currentState!.name);
        Assert.Single(Logged);
    }

    [Fact]
    public void A_state_that_fails_at_its_end_still_makes_way()
    {
        // Makes Ask throw out of StateEnded; the machine has to log that once and enter Run all
        // the same.
        State("Attack").atEnd = "fail";
        machine.ChangeActiveStateByName("Run", null);
        Assert.Equal("Run", machine.currentState!.name);
        Assert.Single(Logged);
    }
}

/// <summary>Requests other states, by name, when it begins or ends.</summary>
public class AskingState : NotedState
{
    /// <summary>
    /// State names parted by spaces, requested in that order. An empty string requests nothing, and
    /// exactly "fail" throws instead.
    /// </summary>
    public string atBegin = "";
    public string atEnd = "";
    public bool isDeath;

    public override bool leadsIntoDeath => isDeath;

    public override void Init(Vantrels machine, InitParam? param)
    {
        // The base goes first so that this beginning is noted ahead of whatever the request below
        // sets off.
        base.Init(machine, param);
        Ask(machine, atBegin);
    }

    public override void StateEnded(Vantrels machine)
    {
        base.StateEnded(machine);
        Ask(machine, atEnd);
    }

    private static void Ask(Vantrels machine, string names)
    {
        if (names == "fail")
            throw new InvalidOperationException("broken");
        foreach (string name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            machine.ChangeActiveStateByName(name, null);
    }
}
