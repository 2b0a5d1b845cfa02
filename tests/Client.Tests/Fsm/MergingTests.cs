/*
 * Tests how VantrelManager merges states, triggers, clips and curves from AI templates into a
 * figure, and how it takes them out again. A template is requested as the exclusive one or as one
 * of several cooperated ones; requests gather until GoRefresh, and a merge that still waits for
 * loading is completed by a later DoUpdate. The constructor makes a figure with the states Idle
 * and Hit, a clip for "atk" and a curve "dash", so the tests can see which source won. Later tests
 * reach the same merging through common states, ExternalAILoader, scripts and pooled figures.
 */
using Engine;
using KvPackSystem;
using Lockstep.Math;
using Lua;

public class MergingTests : FsmTest
{
    /// <summary>
    /// One move of LENGTH units along z. The zeros behind the placeholder make the fixed-point
    /// number, 10000 to a unit: a length of 7 becomes 70000.
    /// </summary>
    private const string Curves =
        """{"curveItems":[{"id":"dash","points":[{"x":0,"y":0,"z":0},{"x":0,"y":0,"z":LENGTH0000}]}]}""";

    private readonly Vantrels machine;
    private readonly VantrelManager manager;

    public MergingTests()
    {
        // The clips and curves must be in the assets before the figure is made, since its text
        // refers to them by name.
        foreach (string clip in (string[])["own", "main", "first", "second", "special"])
            World.Assets.Add(clip, new AnimationClip(clip, 1f));
        AddCurves("ownCurves", length: 1);
        machine = MakeFigure(
            """ "NotedState Idle": { "name": "Idle" }, "NotedState Hit": { "name": "Hit" } """,
            components: """
            "ClipPlayer": { "states": [{ "name": "atk", "clip": "own" }] },
            "AnimCurveManager": { "curveItemsJsonData": "ownCurves" },
            "FightableCharacter": {}, "VantrelManager": {},
            """
        );
        manager = machine.GetComponent<VantrelManager>()!;
    }

    private void AddCurves(string name, int length) =>
        World.Assets.AddText(name, Curves.Replace("LENGTH", $"{length}"));

    /// <summary>A template with states of those names, each with a trigger that leads to it, and a clip for "atk".</summary>
    private SceneObject AddAI(string name, string clip, params string[] states) =>
        AddTemplate(
            name,
            FigureText(
                    string.Join(
                        ", ",
                        states.Select(state =>
                            $$"""
                                "NotedState {{state}}": { "name": "{{state}}", "rotationSpeed": {{name.Length}} },
                                "Switch to{{state}}": { "title": "{{state}}", "transitionState": ".:{{state}}" }
                                """
                        )
                    ),
                    components: $$""" "ClipPlayer": { "states": [{ "name": "atk", "clip": "{{clip}}" }] }, """
                )
                .Replace("/States:Idle", $"/States:{states[0]}")
        );

    private string StateNames() => string.Join(' ', machine.states.Select(state => state.name));

    private string? Clip => machine.GetComponent<ClipPlayer>()!.GetClip("atk")?.Name;

    private LFloat Dash() => Dash(machine);

    private static LFloat Dash(Vantrels figure)
    {
        // Reads the single move from frame 0 to frame 1, so the z returned is the length given to
        // AddCurves and tells which curve is in force.
        figure.GetComponent<AnimCurveManager>()!.GetDeltaMoveByFrame("dash", 0, 1, 1, out LVector3 way);
        return way.z;
    }

    [Fact]
    public void The_first_state_of_a_name_wins_but_the_last_clip()
    {
        // The requests come in an order that differs from their priorities, 5, 10 and then the
        // exclusive one, to keep the two orders apart in the results.
        manager.AddCooperatedAi(AddAI("Low", "second", "Attack", "Jump"), false, 5, () => Calls.Add("low"));
        manager.AddCooperatedAi(AddAI("Highest", "first", "Attack", "Dodge"), false, 10, () => Calls.Add("high"));
        manager.SetExclusiveAi(AddAI("Main", "main", "Run", "Idle"), null, () => Calls.Add("main"));
        // Nothing has been merged yet; the requests wait for GoRefresh.
        Assert.Equal("Idle Hit", StateNames());
        Assert.True(manager.isBuilding);
        TakeCalls();

        manager.GoRefresh();

        // The callbacks run in the order of the requests, not of the priorities.
        Assert.Equal("low, high, main", TakeCalls());
        // The figure's own states come first, then those of the exclusive template, then the
        // cooperated ones from priority 10 down to 5. A name that is taken already is skipped, so
        // Main's Idle and Low's Attack are left out.
        Assert.Equal("Idle Hit Run Attack Dodge Jump", StateNames());
        Assert.Equal(0, machine.stateCount - machine.states.Distinct().Count());
        // AddAI stores the length of the template's name as the rotation speed, which shows that
        // Attack came from Highest (7) and not from Low (3).
        Assert.Equal("Highest".Length, machine.GetStateByName("Attack")!.rotationSpeed);
        // Clips go through the same order, but a later one replaces an earlier one, so Low, the
        // last in line, has its clip played.
        Assert.Equal("second", Clip);
        // The exclusive template also brings its first state along as the machine's initial one.
        Assert.Equal("Run", machine.initialState!.name);
        // Triggers of skipped states are led to the state that won the name, whichever template
        // they came from.
        foreach (Switch trigger in machine.SceneObject.GetComponentsInChildren<Switch>(includeInactive: true))
            Assert.Same(machine.GetStateByName(trigger.title), trigger.transitionState);

        Tick(machine);
        Assert.Equal([1, 2, 3, 4, 5, 6], machine.states.Select(state => state.stateIndex));
        // Without a new request neither call merges again, and the callbacks have been used up.
        manager.DoUpdate();
        manager.GoRefresh();
        Assert.DoesNotContain("main", TakeCalls());
    }

    [Fact]
    public void A_running_machine_begins_the_new_behaviour_at_once_and_loses_the_old_one_whole()
    {
        SceneObject club = AddAI("Club", "first", "Swing", "Attack");
        SceneObject bow = AddAI("LongBow", "second", "Aim", "Attack");
        AddCurves("far", length: 7);
        // The loader is put on the template before it is requested, so its curve comes and goes
        // with the club.
        club.AddComponent<AnimCurveLoader>().animCurve = World.Assets.Find<TextAsset>("far");
        Tick(machine);

        manager.AddCooperatedAi(club, false, 1, null);
        manager.AddCooperatedAi(club, true, 9, null); // Has no effect, since it is already added.
        manager.AddCooperatedAi(bow, false, 0, null);
        manager.GoRefresh();
        // Club has the higher priority, 1 against 0, so Attack is its state; its curve of length 7
        // replaces the figure's own.
        Assert.Equal("Idle Hit Swing Attack Aim", StateNames());
        Assert.Equal(7, Dash());
        // Makes the machine stand in a state that the next merge takes away.
        machine.ChangeActiveStateByName("Attack", null);
        TakeCalls();

        manager.RemoveCooperatedAi(club, null);
        manager.GoRefresh();
        // With the club gone, the bow's Attack, which was skipped before, takes the free name and
        // its place behind Aim.
        Assert.Equal("Idle Hit Aim Attack", StateNames());
        Assert.Contains("end Attack", TakeCalls());
        // The machine ended the lost state and went back to its initial one within the merge,
        // without a tick.
        Assert.Equal("Idle", machine.currentState!.name);
        // The bow's second trigger had been led to the club's Attack. It must now lead to the
        // bow's own, not to a state that is gone.
        Assert.Same(
            machine.GetStateByName("Attack"),
            machine
                .SceneObject.FindDescendant("LongBow(Clone)")!
                .GetComponentInChildren<Switch>(true)!
                .SceneObject.GetComponents<Switch>()[1]
                .transitionState
        );
        // Only the club brought a curve, so the figure's own "dash" is back.
        Assert.Equal(1, Dash());

        manager.RemoveCooperatedAi(bow, null);
        manager.GoRefresh();
        Assert.Equal("Idle Hit", StateNames());
        // The figure's own clip returns once no template replaces it.
        Assert.Equal("own", Clip);
    }

    [Fact]
    public void Clips_for_this_character_replace_those_of_the_templates()
    {
        var special = new AnimOverrideInfo { name = "atk", clip = World.Assets.Find<AnimationClip>("special") };
        // A clip given with the request comes after the template's own, so "special" wins over
        // "main".
        manager.SetExclusiveAi(AddAI("Main", "main", "Run"), [special], null);
        manager.GoRefresh();
        Assert.Equal("special", Clip);
        // Setting the same template without clips must drop the earlier ones, or "special" would
        // stay.
        manager.SetExclusiveAi(World.Assets.Find<SceneObject>("Main"), null, null);
        manager.GoRefresh();
        Assert.Equal("main", Clip);
    }

    [Fact]
    public void A_state_by_chance_takes_one_random_number()
    {
        // With true, one of the template's three states is drawn and the others stay out: 2 of the
        // figure's own and 1 more make 3.
        manager.AddCooperatedAi(AddAI("Chance", "first", "A", "B", "C"), true, 0, null);
        // A template without states joins nothing and takes no random number, so the count of
        // draws stays at 1.
        manager.AddCooperatedAi(AddTemplate("Nothing", "{}"), true, 0, null);
        manager.GoRefresh();
        Assert.Equal(1, SimulationRandom.Draws);
        Assert.Equal(3, machine.stateCount);
    }

    [Fact]
    public void A_merge_waits_until_everything_is_loaded()
    {
        // Clears a callback that another test may have left in the static field.
        SlowLoader.Loaded = null;
        SceneObject late = AddAI("Late", "first", "Attack");
        late.AddComponent<SlowLoader>();
        machine.SceneObject.AddComponent<Player>();
        manager.AddCooperatedAi(late, false, 0, () => Calls.Add("merged"));
        TakeCalls();
        // The merge was asked for, but neither this call nor the update may carry it out while a
        // template is loading.
        manager.GoRefresh();
        manager.DoUpdate();
        Assert.Equal("Idle Hit", StateNames());
        SlowLoader.Loaded!();
        // The request is still waiting, so an update completes it without a second GoRefresh.
        manager.DoUpdate();
        Assert.Equal("Idle Hit Attack", StateNames());
        Assert.Equal("merged", TakeCalls());
    }

    [Fact]
    public void All_who_load_AIs_for_one_figure_at_once_are_called_back()
    {
        SceneObject late = AddAI("Late", "first", "Attack");
        late.AddComponent<SlowLoader>();
        machine.SceneObject.AddComponent<Player>();
        var loader = machine.SceneObject.AddComponent<ExternalAILoader>();
        TakeCalls();
        // The loader asks for the merge itself; the test just finishes the one slow load and
        // updates the manager.
        loader.LoadMultiCoopAI([late, AddAI("Sword", "second", "Slash")], () => Calls.Add("both"));
        // The second request comes while the first is loading and names the same template. Both
        // callbacks must run, in order, and the template joins once.
        loader.LoadMultiCoopAI([late], () => Calls.Add("one"));
        Assert.Equal("", TakeCalls());
        SlowLoader.Loaded!();
        manager.DoUpdate();
        Assert.Equal("both, one", TakeCalls());
        Assert.Equal("Idle Hit Attack Slash", StateNames());
    }

    [Fact]
    public void A_template_that_made_way_while_it_loaded_stays_away()
    {
        SceneObject slow = AddAI("Slow", "first", "Attack");
        slow.AddComponent<SlowLoader>();
        machine.SceneObject.AddComponent<Player>();
        manager.SetExclusiveAi(slow, null, null);
        // Kept aside, because loading the next template overwrites the static field.
        Action late = SlowLoader.Loaded!;
        SceneObject other = AddAI("Other", "second", "Aim");
        other.AddComponent<SlowLoader>();
        manager.SetExclusiveAi(other, null, null);
        manager.GoRefresh();

        // Slow has finished loading but was replaced in the meantime, so it must not join, and the
        // merge still waits for Other.
        late();
        manager.DoUpdate();
        Assert.Equal("Idle Hit", StateNames());
        SlowLoader.Loaded!();
        manager.DoUpdate();
        Assert.Equal("Idle Hit Aim", StateNames());
    }

    [Fact]
    public void A_machine_never_begins_with_a_state_that_went_with_its_AI()
    {
        manager.SetExclusiveAi(AddAI("Sword", "first", "Guard"), null, null);
        manager.GoRefresh();
        // Makes Guard the running state as well as the initial one before its template is
        // replaced.
        Tick(machine);
        manager.SetExclusiveAi(AddAI("Bow", "second", "Aim"), null, null);
        manager.GoRefresh();
        // The initial state has to follow the new template; the old one was destroyed together
        // with its own.
        Assert.Equal("Aim", machine.initialState!.name);
        Assert.True(machine.initialState.IsAlive());
    }

    [Fact]
    public void Asking_again_in_a_callback_waits_for_the_next_merge()
    {
        void Again()
        {
            Calls.Add("again");
            // Asks again on the first run alone, so that the chain ends after two calls.
            if (Calls.Count == 1)
                manager.SetDirty(Again);
        }
        manager.SetDirty(Again);
        manager.GoRefresh();
        Assert.Single(Calls);
        // The new request waits for GoRefresh; an update doesn't take it up.
        manager.DoUpdate();
        Assert.Single(Calls);
        manager.GoRefresh();
        Assert.Equal(2, Calls.Count);
    }

    [Fact]
    public void A_template_that_is_no_good_is_reported_and_changes_nothing()
    {
        World.Assets.AddText("broken", """{"curveItems":[{"id":"dash"}]}""");
        SceneObject nameless = AddTemplate("Nameless", FigureText(""" "NotedState Idle": {} """));
        SceneObject homeless = AddTemplate("Homeless", """{ "components": { "Vantrels": {} } }""");
        SceneObject crooked = AddTemplate(
            "Crooked",
            """{ "components": { "AnimCurveLoader": { "animCurve": "broken" } } }"""
        );
        // A null, a state without a name, a machine without a states object and a curve without
        // points: each is turned down at once, and its callback still runs so that a caller
        // doesn't wait for it.
        foreach (SceneObject? template in (SceneObject?[])[null, nameless, homeless, crooked])
            manager.SetExclusiveAi(template, null, () => Calls.Add("done"));

        Assert.False(manager.isBuilding);
        Assert.Equal(4, Calls.Count);
        // The list is compared whole, in order. Crooked has two entries, one from reading the
        // curve text and one from the manager.
        Assert.Equal(
            [
                "Cannot set exclusive ai with a null ai object",
                "Cannot set exclusive ai [Nameless]: a state of type NotedState has no name",
                "Cannot set exclusive ai [Homeless]: Vantrels.statesObject is not set",
                "Curve text [broken] can't be used: curveItems[0].points (dash) is missing or has an empty place",
                "Cannot set exclusive ai [Crooked]: AnimCurveLoader.animCurve [broken] holds no curves",
            ],
            Logged.Select(entry => entry.Text)
        );
    }

    [Fact]
    public void Common_states_join_a_figures_own()
    {
        World.Assets.Add("clip", new AnimationClip("clip", 1f));
        AddTemplate(
            "Common",
            FigureText(
                """
                "NotedState Idle": { "name": "Idle" }, "NotedState Die": { "name": "Die", "ticks": 7, "triggers": [".:up"] },
                "Switch up": { "title": "up", "transitionState": ".:Idle" }
                """,
                components: """ "ClipPlayer": { "states": [{ "name": "die", "clip": "clip" }] }, """
            )
        );
        Vantrels figure = MakeFigure(
            """ "NotedState Idle": { "name": "Idle" } """,
            components: """ "ClipPlayer": {}, "CharacterCommonStates": { "commonStatesTemplate": "Common" }, """
        );
        // The common Idle is skipped, since the figure has a state of that name.
        Assert.Equal(["Idle", "Die"], figure.states.Select(state => state.name));
        var die = (NotedState)figure.states[1];
        // The copied state keeps the values set in the template; 7 differs from the field's
        // default.
        Assert.Equal(7, die.ticks);
        Assert.Same(figure.statesObject, die.SceneObject);
        // In a merge by VantrelManager the triggers are led to the winning state; here they are
        // not.
        Assert.NotSame(figure.states[0], die.triggers[0]!.transitionState); // Still leads to the template's own state.
        Assert.NotNull(figure.GetComponent<ClipPlayer>()!.GetClip("die"));
    }

    [Fact]
    public void A_figure_brings_its_AIs_along_and_loads_more_when_asked()
    {
        AddAI("Main", "main", "Run");
        AddAI("Extra", "first", "Wave");
        AddAI("Lobby", "second", "Sit");
        Vantrels figure = MakeFigure(
            """ "NotedState Idle": { "name": "Idle" } """,
            components: """
            "ExternalAILoader": { "exclusiveAIProvider": "Main", "cooperatedAIProviders": ["Extra"], "lobbyAIProvider": "Lobby" },
            "ClipPlayer": {}, "VantrelManager": {},
            """
        );
        // The loader has merged its AIs by the time the figure is made, with no tick and no
        // GoRefresh from the test.
        Assert.Equal(["Idle", "Run", "Wave"], figure.states.Select(state => state.name));
        Tick(figure);
        Assert.Equal("Run", figure.currentState!.name);

        TakeCalls();
        // Index 0 has nothing to load, and a missing figure can't load, but the callback runs in
        // both cases. Index 1 brings the lobby AI, which joins behind the states that are there.
        CharacterHelper.LoadSpecifiedAI(figure.SceneObject, 0, () => Calls.Add("nothing to do"));
        CharacterHelper.LoadSpecifiedAI(null, 1, () => Calls.Add("nobody"));
        CharacterHelper.LoadSpecifiedAI(figure.SceneObject, 1, () => Calls.Add($"{figure.stateCount} states"));
        Assert.StartsWith("nothing to do, nobody", TakeCalls());
        Assert.Equal("Sit", figure.states[^1].name);
    }

    [Fact]
    public void A_script_names_more_AIs_for_a_figure()
    {
        AppFacade.Instance.AddManager<ResourceManager>();
        LuaManager scripts = LuaManager.Launch();
        AddAI("Own", "main", "Run");
        AddAI("Sword", "first", "Slash");
        AddAI("Shield", "second", "Block");
        Vantrels figure = MakeFigure(
            """ "NotedState Idle": { "name": "Idle" } """,
            components: """
            "ExternalAILoader": { "cooperatedAIProviders": ["Own"] }, "ClipPlayer": {}, "VantrelManager": {},
            """
        );
        scripts.DoString("calls = 0; function done() calls = calls + 1 end", "test.lua");
        // The script hands over its own function as the callback, so the count shows that a call
        // from C# through Lua and back reaches it.
        scripts.DoString(
            "function load(figure, names) CharacterHelper.LoadExternalAI(figure, names, done) end",
            "test.lua"
        );
        var load = scripts.DoString<Action<SceneObject, TableHandle>>("return load", "test.lua")!;
        // Makes a Lua table from a list of quoted names; an empty text gives an empty table.
        TableHandle Names(string names) => scripts.DoString<TableHandle>($"return {{ {names} }}", "test.lua")!;

        // The unknown name is passed over, and the others join in the order of the table, behind
        // the AI the figure had from the start.
        load(figure.SceneObject, Names("'Sword', 'Unknown', 'Shield'"));
        Assert.Equal(["Idle", "Run", "Slash", "Block"], figure.states.Select(state => state.name));
        load(figure.SceneObject, Names(""));
        // An object without an AI loader gets nothing, but its callback runs too, which makes 3
        // calls for 3 requests.
        load(new SceneObject("Without AI"), Names("'Sword'"));
        Assert.Equal(3, scripts.DoString<int>("return calls", "test.lua"));
        Assert.Equal(4, figure.stateCount);
    }

    [Fact]
    public void What_joined_in_one_life_of_a_pooled_figure_is_gone_in_the_next()
    {
        AddAI("Born", "main", "Run");
        SceneObject weapon = AddAI("Weapon", "first", "Attack");
        AddCurves("far", length: 7);
        weapon.AddComponent<AnimCurveLoader>().animCurve = World.Assets.Find<TextAsset>("far");
        SceneObject template = AddTemplate(
            "Monster",
            FigureText(
                """ "NotedState Idle": { "name": "Idle" } """,
                components: """
                "ExternalAILoader": { "cooperatedAIProviders": ["Born"] },
                "ClipPlayer": { "states": [{ "name": "atk", "clip": "own" }] }, "VantrelManager": {}, "FightableCharacter": {},
                "AnimCurveManager": { "curveItemsJsonData": "ownCurves" },
                """
            )
        );
        var pool = new SceneObject("MonsterPool").AddComponent<SpawnPool>();
        for (int life = 0; life < 3; life++)
        {
            SceneObject monster = pool.Spawn(template, default, Quaternion.Identity)!;
            var states = monster.GetComponent<Vantrels>()!;
            var ais = monster.GetComponent<VantrelManager>()!;
            // Checks the figure as it comes from the pool and once more after a merge without new
            // templates, since leftovers of the last life could come back with a merge.
            for (int merge = 0; merge < 2; merge++)
            {
                Assert.Equal(1, Dash(states));
                // Run belongs to the AI the figure is born with, so it must survive, while Attack
                // from the weapon must be gone.
                Assert.Equal(["Idle", "Run"], states.states.Select(state => state.name));
                Assert.Equal("main", monster.GetComponent<ClipPlayer>()!.GetClip("atk")!.Name);
                // A request without a template or callback is enough to make GoRefresh merge
                // again.
                ais.SetDirty(null);
                ais.GoRefresh();
            }
            // Joins the weapon anew in this life; its state and its curve of length 7 are what the
            // next life must not show.
            ais.AddCooperatedAi(weapon, false, 0, null);
            ais.GoRefresh();
            Assert.Equal(3, states.stateCount);
            Assert.Equal(7, Dash(states));
            pool.Despawn(monster);
            World.Step();
        }
    }
}

/// <summary>Finishes loading when the test calls <see cref="Loaded"/>.</summary>
public class SlowLoader : PlayerAnimationLoader
{
    /// <summary>
    /// Holds the callback of the latest load; a further load overwrites it, so a test with two
    /// loads must keep the first one itself.
    /// </summary>
    public static Action? Loaded;

    public override void Load(int careerID, Action loaded) => Loaded = loaded;
}
