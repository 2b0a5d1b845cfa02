/*
 * Checks that a figure taken again from its SpawnPool behaves like one that has just been made.
 * The constructor builds one pool and a template with states, a cooldown, a collider and a loader
 * that brings in another AI. Tests spawn a figure, leave something on it, despawn it and spawn
 * again; with a single figure the pool gives back the same object, which several of them confirm
 * first. Calls of the noted states, random draws and messages are then compared between lives.
 */
using Engine;
using Lockstep;
using Lockstep.Collision;
using Lockstep.Math;

/// <summary>A figure that is reused from its pool starts in the same state as a new one.</summary>
public class PooledLifeTests : FsmTest
{
    private readonly SceneObject template;
    private readonly SpawnPool pool;

    public PooledLifeTests()
    {
        pool = new SceneObject("MonsterPool").AddComponent<SpawnPool>();
        // The assembly has to be known before the templates are added, since they name components
        // from it.
        World.Types.Add(typeof(KvColliderProxy).Assembly);
        // These are the states the loader of the monster template draws on. They have names of
        // their own, so the starting state in the text is changed from Idle to A.
        AddTemplate(
            "Moves",
            FigureText(""" "NotedState A": { "name": "A" }, "NotedState B": { "name": "B" } """)
                .Replace("/States:Idle", "/States:A")
        );
        template = AddTemplate(
            "Monster",
            FigureText(
                """
                "NotedState Idle": { "name": "Idle" }, "NotedState Attack": { "name": "Attack", "triggers": [] },
                "CooldownBaseState Skill": { "name": "Skill", "cooldownable": true, "cooldownTime": 5, "resetBeforeFirstTimeUse": false },
                "TimerTrigger wait": { "duration": 100 }
                """,
                machine: """ "triggers": ["/States:wait"] """,
                components: """
                "FightableCharacter": {}, "KvCharacterMoveAgent": {}, "VantrelManager": {}, "ClipPlayer": {},
                "ExternalAILoader": { "cooperatedAIRandomStateProviders": ["Moves"] },
                "KvColliderProxy": { "allColliderInfos": [{ "colType": "Sphere", "radius": 1 }] },
                """
            )
        );
    }

    public override void Dispose()
    {
        base.Dispose();
        KvPhysicsManager.instance.Clear();
    }

    private FightableCharacter Spawn(float x = 0f) =>
        pool.Spawn(template, new(x, 0f, 0f), Quaternion.Identity)!.GetComponent<FightableCharacter>()!;

    /// <summary>
    /// This drives one figure by hand, clock first. World.Step is called separately where a test
    /// also needs the world to move on.
    /// </summary>
    private static void Step(FightableCharacter figure)
    {
        RoomClock.Advance();
        figure.OnFixedUpdate();
    }

    [Fact]
    public void What_floats_above_a_figure_comes_and_goes_with_each_life()
    {
        var shown = new List<string>();
        var owner = new SceneObject("Listener").AddComponent<HudRoot>();
        owner.Listen<FightableCharacter, Transform>(
            MessengerEvents.ON_ADD_FLOATING_TEXT,
            (figure, _) => shown.Add($"+{figure.networkID}")
        );
        owner.Listen<FightableCharacter>(
            MessengerEvents.ON_REMOVE_FLOATING_TEXT,
            figure => shown.Add($"-{figure.networkID}")
        );
        FightableCharacter figure = Spawn();
        // The ID is set before the first step because the message goes out during it, and the
        // listener reads the ID at that moment.
        figure.networkID = 1;
        World.Step();
        pool.Despawn(figure.SceneObject);
        Assert.Same(figure, Spawn());
        figure.networkID = 2;
        Step(figure);
        // The second step must not announce the figure again, so "+2" stands once in the result.
        Step(figure);
        Assert.Equal("+1, -1, +2", string.Join(", ", shown));
    }

    [Fact]
    public void What_listeners_hang_on_a_figure_is_gone_in_its_next_life()
    {
        // The sign is put on by a listener and is unknown to the figure. If the pool kept such
        // children, the second life would have two.
        new SceneObject("Listener")
            .AddComponent<HudRoot>()
            .Listen<FightableCharacter, Transform>(
                MessengerEvents.ON_ADD_FLOATING_TEXT,
                (figure, _) => new SceneObject("Sign").Transform.SetParent(figure.Transform)
            );
        for (int life = 0; life < 3; life++)
        {
            FightableCharacter figure = Spawn();
            World.Step();
            Step(figure);
            Assert.Single(figure.SceneObject.GetComponentsInChildren<Transform>(), IsSign);
            pool.Despawn(figure.SceneObject);
        }

        static bool IsSign(Transform part) => part.SceneObject.Name == "Sign";
    }

    [Fact]
    public void What_scripts_have_set_on_a_figure_is_gone_in_its_next_life()
    {
        FightableCharacter figure = Spawn();
        figure.SetHeadIcon("Crown");
        figure.moveAgent!.EnableGravity(false);
        pool.Despawn(figure.SceneObject);
        Assert.Same(figure, Spawn());
        // The component is the same object in both lives, so both values are restored to their
        // defaults and not made anew.
        Assert.Equal(("", true), (figure.headIcon, figure.moveAgent.gravityEnabled));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Each_life_has_what_a_loader_brings(bool autoLoad)
    {
        World.Assets.Add("Lamp", new SceneObject("Lamp"));
        string auto = autoLoad ? "true" : "false";
        SceneObject post = AddTemplate(
            "Post",
            $$"""{ "components": { "GameObjectDynamicLoader": { "template": "Lamp", "autoLoad": {{auto}} } } }"""
        );
        for (int life = 0; life < 3; life++)
        {
            SceneObject made = pool.Spawn(post, default, Quaternion.Identity)!;
            World.Step();
            // With autoLoad the lamp is already there and this call must not add another; without
            // it, this call brings it. One child in the third life also means that the lamps of
            // earlier lives are gone.
            made.GetComponent<GameObjectDynamicLoader>()!.Load();
            Assert.Equal(1, made.Transform.ChildCount);
            pool.Despawn(made);
        }
    }

    /// <summary>
    /// In lockstep, one random draw more on one client shifts all the numbers after it. So a new
    /// figure and a reused one must cost the same, whatever the pool of a client holds.
    /// </summary>
    [Fact]
    public void Each_life_costs_the_same_draws_and_entries_preloaded_or_not()
    {
        string[] fresh = PlayLives(preloaded: 0);
        Assert.Single(fresh.Distinct());
        Assert.StartsWith("7 draws", fresh[0]);
        Assert.Equal(fresh, PlayLives(preloaded: 3));
    }

    private string[] PlayLives(int preloaded)
    {
        // All figures are spawned before the first goes back. Returning each at once would reuse
        // one object and leave a single figure in the pool.
        FightableCharacter[] ready = [.. Enumerable.Range(0, preloaded).Select(_ => Spawn())];
        Array.ForEach(ready, figure => pool.Despawn(figure.SceneObject));
        var lives = new string[4];
        for (int i = 0; i < lives.Length; i++)
        {
            // Draws and calls are reset before the spawn, so that the counts include both the
            // spawn and the first step.
            SimulationRandom.Reset();
            TakeCalls();
            FightableCharacter figure = Spawn();
            Step(figure);
            // The number of states and the last of them are part of the text, because states left
            // over from an AI merged earlier would show there.
            lives[i] =
                $"{SimulationRandom.Draws} draws, {TakeCalls()}, {figure.fsm!.stateCount} {figure.fsm.states[^1]}";
            pool.Despawn(figure.SceneObject);
        }
        return lives;
    }

    [Fact]
    public void Who_goes_home_in_the_middle_of_a_move_ends_it_once_and_comes_back_rested()
    {
        FightableCharacter figure = Spawn();
        Step(figure);
        Vantrels machine = figure.fsm!;
        // Using Skill starts its cooldown of 5, and the change to Attack leaves it running. The
        // last line of the test expects the skill to be ready again in the next life.
        figure.ChangeStateByName("Skill");
        figure.ChangeStateByName("Attack");
        KvPhysicsManager.instance.Init();
        TakeCalls();
        pool.Despawn(figure.SceneObject);
        // The state that was running is ended exactly once, and the machine forgets its current
        // and previous states and its count of changes.
        Assert.Equal("end Attack", TakeCalls());
        Assert.Equal((null, null, 0), (machine.currentState, machine.previousState, machine.changeCount));
        Assert.Empty(KvPhysicsManager.instance.collisionSystem.Colliders);

        // A figure in the pool must stay at rest even if something still starts its AI or updates
        // it: no state begins and no change is counted.
        figure.StartAI();
        Step(figure);
        Assert.Equal(("", 0), (TakeCalls(), machine.changeCount));

        Assert.Same(figure, Spawn(x: 7f));
        Assert.Equal("init Idle", TakeCalls());
        // The position used by the simulation must follow the new place of 7 and not keep the one
        // from the last life.
        Assert.Equal(7, figure.transform3D.position.x);
        Assert.True(machine.GetStateByName("Skill")!.Available());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_AI_joins_for_one_life_or_for_all(bool isForAll)
    {
        AddTemplate("Robot", FigureText(""" "NotedState Idle": { "name": "Robot" } """));
        FightableCharacter figure = Spawn();
        VantrelManager ais = figure.GetComponent<VantrelManager>()!;
        ais.AddCooperatedAi(World.Assets.Find<SceneObject>("Robot"), false, 0, null, isForAll);
        ais.GoRefresh();
        World.Step();
        for (int life = 0; life < 3; life++)
        {
            // The first life has the robot's state in both cases. Later ones have it only if it
            // was added for all, so then it must be merged again after each spawn.
            Assert.Equal(isForAll || life == 0, figure.fsm!.GetStateByName("Robot") != null);
            pool.Despawn(figure.SceneObject);
            Assert.Same(figure, Spawn());
        }
    }

    [Fact]
    public void Who_asked_for_an_AI_in_one_life_is_not_called_back_in_the_next()
    {
        AddTemplate("Robot", FigureText(""" "NotedState Idle": { "name": "Robot" } """));
        FightableCharacter figure = Spawn();
        VantrelManager ais = figure.GetComponent<VantrelManager>()!;
        // The request is still waiting when the figure goes back, as GoRefresh has not been
        // called. The next life must neither count as being built nor run the callback.
        ais.AddCooperatedAi(World.Assets.Find<SceneObject>("Robot"), false, 0, () => Calls.Add("merged"));
        pool.Despawn(figure.SceneObject);
        Assert.Same(figure, Spawn());
        Assert.False(figure.isBuilding);
        TakeCalls();
        ais.GoRefresh();
        Step(figure);
        Assert.DoesNotContain("merged", Calls);
    }

    [Fact]
    public void A_listener_hears_as_long_as_the_life_in_which_it_began()
    {
        FightableCharacter figure = Spawn();
        figure.Listen<int>("OnBell", count => Calls.Add($"heard {count}"));
        TakeCalls();
        Messenger.Broadcast("OnBell", 1);
        pool.Despawn(figure.SceneObject);
        // This empties the list after making sure that the first bell was heard, so the last check
        // sees just what came after the despawn.
        TakeCallsUntilHeard();
        Messenger.Broadcast("OnBell", 2);
        Spawn();
        // The same object is in use again here, yet the listener belonged to the life before and
        // must stay silent.
        Messenger.Broadcast("OnBell", 3);
        Assert.DoesNotContain(Calls, call => call.StartsWith("heard"));

        void TakeCallsUntilHeard() => Assert.StartsWith("heard 1", TakeCalls());
    }
}
