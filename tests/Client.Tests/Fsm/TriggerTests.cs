/*
 * Checks how a state machine asks, joins, resets and reports the triggers that move it between
 * states. Figures are built from JSON text, ticked by hand and mostly judged by the log of calls
 * that their states and triggers leave, which TakeCalls returns and empties. The first tick starts
 * a machine, so several tests throw its log away before they look at an ordinary tick. Components
 * are picked by index, which follows their order in the data.
 */
using Engine;
using Lockstep;
using Vantrel;

public class TriggerTests : FsmTest
{
    /// <summary>
    /// The log shows order as well as choice: once a trigger of the state holds, those listed after
    /// it are not asked in that tick.
    /// </summary>
    [Fact]
    public void A_tick_asks_global_triggers_then_the_states_own_and_then_acts()
    {
        Vantrels machine = MakeFigure(
            """
            "NotedState Idle": { "name": "Idle", "triggers": [".:b", ".:c"] },
            "NotedState Run": { "name": "Run" },
            "Switch a": { "title": "a", "transitionState": ".:Run" },
            "Switch b": { "title": "b" },
            "Switch c": { "title": "c", "transitionState": ".:Run" }
            """,
            machine: """ "triggers": ["/States:a"] """
        );
        // The indexes follow the data: 0 is the global a, while 1 and 2 are b and c, which belong
        // to Idle.
        Switch[] triggers = machine.statesObject!.GetComponents<Switch>();
        Tick(machine);
        TakeCalls();

        Tick(machine);
        Assert.Equal("ask a, ask b, ask c, act Idle", TakeCalls());

        triggers[1].holds = true; // It leads nowhere, but keeps the state from acting.
        Tick(machine);
        Assert.Equal("ask a, ask b", TakeCalls());

        triggers[0].holds = true; // The new state acts at once when a global trigger led to it.
        Tick(machine);
        Assert.EndsWith("init Run, act Run", TakeCalls());

        // Only c holds now, and it belongs to the state. The log ends with "init Run" without an
        // act, so a state reached this way does not act in the tick of the change.
        machine.ChangeActiveStateByName("Idle", null);
        (triggers[0].holds, triggers[1].holds, triggers[2].holds) = (false, false, true);
        TakeCalls();
        Tick(machine);
        Assert.EndsWith("init Run", TakeCalls());
    }

    /// <summary>
    /// Idle's triggers drop out at different stages. The one to a tired state and the disabled one
    /// are not asked, although both hold. The inverted one is asked, but its true becomes false.
    /// The last needs its own condition and one subtrigger: first fails, second holds, and third is
    /// not needed.
    /// </summary>
    [Fact]
    public void The_condition_is_only_asked_when_everything_cheaper_holds()
    {
        Vantrels machine = MakeFigure(
            """
            "NotedState Idle": { "name": "Idle", "triggers": [".:tired", ".:off", ".:not", ".:both"] },
            "NotedState Tired": { "name": "Tired", "isTired": true },
            "Switch tired": { "title": "tired", "transitionState": ".:Tired", "holds": true },
            "Switch off": { "title": "off", "enabled": false, "holds": true },
            "Switch not": { "title": "not", "invertResult": true, "holds": true },
            "Switch both": { "title": "both", "holds": true, "subTriggers": [".:first", ".:second", ".:third"] },
            "Switch first": { "title": "first" },
            "Switch second": { "title": "second", "holds": true },
            "Switch third": { "title": "third" }
            """
        );
        Tick(machine);
        TakeCalls();
        Tick(machine);
        Assert.Equal("ask not, ask both, ask first, ask second", TakeCalls());

        // Index 5 is second. With no subtrigger left that holds, all three are asked, their parent
        // fails in spite of its own condition, and Idle acts again.
        machine.statesObject!.GetComponents<Switch>()[5].holds = false;
        Tick(machine);
        Assert.EndsWith("ask both, ask first, ask second, ask third, act Idle", TakeCalls());
    }

    [Fact]
    public void A_condition_can_join_another_one_that_is_in_use()
    {
        Vantrels machine = MakeFigure(
            """
            "NotedState Idle": { "name": "Idle", "triggers": [".:own"] },
            "NotedState Run": { "name": "Run" },
            "Switch own": { "title": "own", "transitionState": ".:Run" },
            "Switch more": { "title": "more" }
            """
        );
        Switch[] triggers = machine.statesObject!.GetComponents<Switch>();
        (Switch own, Switch more) = (triggers[0], triggers[1]);
        Tick(machine);
        TakeCalls();

        own.AddSubTrigger(more);
        // The parent is already in use, so the new subtrigger has to be initialised on joining.
        // Waiting for the next change of state would let it be asked unprepared.
        Assert.Equal("init more", TakeCalls());
        Assert.Equal((own, 1, own.triggerID + 1), (more.parentTrigger, more.triggerIndex, more.triggerID));
        // Either call would make a trigger its own ancestor, and a walk through the subtriggers
        // would not end.
        Assert.Throws<ArgumentException>(() => more.AddSubTrigger(own));
        Assert.Throws<ArgumentException>(() => own.AddSubTrigger(own));

        // The parent alone is no longer enough: both are asked, and Idle still acts because the
        // added condition fails.
        own.holds = true;
        Tick(machine);
        Assert.Equal("ask own, ask more, act Idle", TakeCalls());
        more.holds = true;
        Tick(machine);
        // Leaving the state also uninitialises the joined trigger, after its parent and before the
        // state ends.
        Assert.Equal("ask own, ask more, Idle before Run, uninit own, uninit more, end Idle, init Run", TakeCalls());
    }

    /// <summary>
    /// A pooled figure is used again, so an added subtrigger or a changed multiplier would leak
    /// into the next life unless it were undone.
    /// </summary>
    [Fact]
    public void What_others_change_in_a_machine_ends_with_the_figures_life()
    {
        SceneObject template = AddTemplate(
            "Figure",
            FigureText(
                """
                "NotedState Idle": { "name": "Idle", "triggers": [".:own"] },
                "Switch own": { "title": "own" },
                "Switch more": { "title": "more" }
                """,
                machine: """ "objectFinder": { "useCustomTags": true } """
            )
        );
        var pool = new SceneObject("Pool").AddComponent<SpawnPool>();
        for (int life = 0; life < 3; life++)
        {
            SceneObject figure = pool.Spawn(template, default, Quaternion.Identity)!;
            var machine = figure.GetComponent<Vantrels>()!;
            Switch[] triggers = machine.statesObject!.GetComponents<Switch>();
            Tick(machine);
            // The first life gives the starting values. In the later ones a leftover would show as
            // a multiplier of 2 or as one subtrigger.
            Assert.Equal((1f, 0), (machine.GetDamageMultiplier(), triggers[0].subTriggers.Length));
            Assert.Same(machine.objectFinder, triggers[0].objectFinder);

            triggers[0].AddSubTrigger(triggers[1]);
            machine.SetDamageMultiplier(2f);
            machine.EndLife();
            pool.Despawn(figure);
        }
    }

    /// <summary>
    /// Supplies the logging finder, so that a test can see when a trigger looks for its objects.
    /// </summary>
    public class Seeker : Switch
    {
        public override TaggedObjectFinder CreateObjectFinder() => new Finder();
    }

    [Data]
    public class Finder : TaggedObjectFinder
    {
        /// <summary>
        /// Only notes the moment of the search. A nested class has no instance of the class around
        /// it, so this works because Calls is static.
        /// </summary>
        public override void CacheTransforms(CachePoint point) => Calls.Add($"look {point}");
    }

    /// <summary>
    /// With tags of its own, the seeker's finder looks before the seeker and again before its
    /// subtrigger begins, and once more when both hold. Without them it is silent after creation.
    /// </summary>
    [Theory]
    [InlineData(true, "look StateChanged, init seeker, look StateChanged, init sub", "look EveryFrame")]
    [InlineData(false, "init seeker, init sub", "")]
    public void A_finder_with_tags_of_its_own_serves_all_below(bool isOwn, string entry, string hit)
    {
        Vantrels machine = MakeFigure(
            $$"""
            "NotedState Idle": { "name": "Idle", "triggers": [".:seeker"] },
            "Seeker seeker": { "title": "seeker", "holds": true, "subTriggers": [".:sub"],
              "objectFinder": { "useCustomTags": {{(isOwn ? "true" : "false")}} } },
            "Switch sub": { "title": "sub", "holds": true }
            """
        );
        Assert.Equal("look Created", TakeCalls());
        // Entering the first state without a tick keeps the entry calls apart from the asking that
        // follows.
        machine.ChangeInitState();
        Assert.Equal($"{entry}, init Idle", TakeCalls());
        Tick(machine);
        // An empty hit would leave a comma and a space at the end, which the trimming removes.
        Assert.Equal($"ask seeker, ask sub, {hit}".TrimEnd(' ', ','), TakeCalls());
    }

    [Fact]
    public void A_dump_tells_which_triggers_held_since_the_last_one()
    {
        Vantrels machine = MakeFigure(
            """
            "NotedState Idle": { "name": "Idle", "triggers": [".:a", ".:b"] },
            "Switch a": { "title": "a" },
            "Switch b": { "title": "b", "holds": true }
            """
        );
        Tick(machine);
        Assert.Equal([0, 2], HeldTriggers());
        // No tick lies between the two dumps, so b falling from 2 to 0 shows that a dump clears
        // what it reports.
        Assert.Equal([0, 0], HeldTriggers());

        IEnumerable<object?> HeldTriggers()
        {
            var json = new JsonObject();
            machine.Dump(json);
            return ((JsonArray)json["triggers"]!).Select(trigger => ((JsonObject)trigger!)["trueIndex"]).ToArray();
        }
    }

    /// <summary>
    /// Both timers draw twice, even the one without a range, so the number of draws does not depend
    /// on the authored values. Three beginnings make the 6 draws below.
    /// </summary>
    [Fact]
    public void Timers_draw_two_numbers_each_time_they_begin()
    {
        Vantrels machine = MakeFigure(
            """
            "NotedState Idle": { "name": "Idle", "triggers": [".:own"] },
            "NotedState Run": { "name": "Run" },
            "TimerTrigger own": { "duration": 1, "transitionState": ".:Run" },
            "TimerTrigger all": { "duration": 0.5, "plusOrMinusDuration": 0.2 }
            """,
            machine: """ "triggers": ["/States:all"] """
        );
        var all = (TimerTrigger)machine.triggers[0];
        Assert.Equal(0, SimulationRandom.Draws); // Creating a figure draws nothing, since it isn't in a fight yet.
        Tick(machine);
        Assert.Equal(6, SimulationRandom.Draws); // The first begins with the machine, and the change to Idle begins both.
        var began = LockstepManager.Time;

        // The timer of one second is not yet through after 20 ticks and changes the state in the
        // 21st. The global one ran out long before, but it leads nowhere and keeps its old
        // expiration.
        Tick(machine, times: 20);
        Assert.Equal("Idle", machine.currentState!.name);
        Assert.InRange(all.timerExpiration.ToFloat(), (began + 0.3f).ToFloat(), (began + 0.7f).ToFloat());
        Tick(machine);
        Assert.Equal("Run", machine.currentState.name);
        // Run has no timer of its own, so only the global one begins again and adds two draws.
        Assert.Equal(8, SimulationRandom.Draws);
        Assert.True(all.timerExpiration > LockstepManager.Time); // A change of state restarts global timers.
    }

    [Fact]
    public void A_trigger_for_characters_reports_an_object_that_is_none()
    {
        Vantrels machine = MakeFigure(
            """ "NotedState Idle": { "name": "Idle" }, "Watcher watcher": {} """,
            """ "triggers": ["/States:watcher"] """
        );
        // Without an initial state only the global trigger is left to be prepared, and its
        // complaint has to be the single entry in the log.
        machine.initialState = null;
        Tick(machine);
        Assert.Equal(
            ["Character is needed for TriggerTests+Watcher of game object [Figure(Clone)]"],
            Logged.Select(entry => entry.Text)
        );
    }

    /// <summary>
    /// Relies on character, which the figure in this test cannot provide because it has no
    /// character component.
    /// </summary>
    public class Watcher : CharacterBaseTrigger
    {
        public override bool Evaluate(Vantrels machine) => character.IsAlive();
    }
}
