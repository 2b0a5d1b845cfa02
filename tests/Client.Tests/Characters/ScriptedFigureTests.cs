/*
 * Checks how pooled players get their AI, how waiting callbacks end with a life, and how figures
 * are copied for panels. The constructor makes the resource manager and the pool and registers
 * templates by name; the AI setup and the avatar creation later ask for them by these names. The
 * pooling tests change a spawned player, despawn it and expect Spawn to return the same object.
 */
using Engine;
using KvPackSystem;

/// <summary>Figures whose states and AI are controlled by scripts, and their copies on panels.</summary>
public class ScriptedFigureTests : FsmTest
{
    private readonly SceneObject template;
    private readonly SpawnPool pool;

    public ScriptedFigureTests()
    {
        new SceneObject("Resources").AddComponent<ResourceManager>();
        pool = new SceneObject("CreaturePool").AddComponent<SpawnPool>();
        AddTemplate("RobotAI", FigureText(""" "NotedState Idle": { "name": "RobotIdle" } """));
        AddTemplate("Coop", FigureText(""" "NotedState Idle": { "name": "Coop" } """));
        template = AddTemplate(
            "Hero",
            FigureText(
                """ "NotedState Idle": { "name": "Idle" }, "NotedState Wave": { "name": "Wave", "ticks": 2 } """,
                components: """
                "Player": {}, "VantrelManager": {}, "ClipPlayer": {},
                "ExternalAILoader": { "cooperatedAIProviders": ["Coop"] }, "MeshRenderer": {},
                """
            )
        );
    }

    private Player Spawn() => pool.Spawn(template, default, Quaternion.Identity)!.GetComponent<Player>()!;

    [Theory]
    [InlineData("")]
    [InlineData("Unknown")]
    public void A_player_gets_its_AI_for_all_lives(string wanted)
    {
        int completed = 0;
        Player player = Spawn();
        player.SetupRobotAI(wanted, () => completed++);
        // The callback has run once by the time the call returns, even if no AI of that name
        // exists.
        Assert.Equal(1, completed);
        pool.Despawn(player.SceneObject);
        Assert.Same(player, Spawn());
        // Both names lead to the state of the RobotAI template, and it is still there after the
        // pool without another setup.
        Assert.NotNull(player.robotAI);
        Assert.NotNull(player.GetStateByName("RobotIdle"));
    }

    [Fact]
    public void Another_AI_replaces_the_one_of_an_earlier_life()
    {
        AddTemplate("RangedAI", FigureText(""" "NotedState Idle": { "name": "RangedIdle" } """));
        Player player = Spawn();
        // The order covers a change, the same AI twice in a row and a return to the first one.
        foreach (string ai in new[] { "RobotAI", "RangedAI", "RangedAI", "RobotAI" })
        {
            player.SetupRobotAI(ai, null);
            AssertHasOnly(ai);
            pool.Despawn(player.SceneObject);
            Assert.Same(player, Spawn());
            AssertHasOnly(ai);
        }

        void AssertHasOnly(string ai)
        {
            Assert.Equal(ai == "RobotAI", player.GetStateByName("RobotIdle") != null);
            Assert.Equal(ai == "RangedAI", player.GetStateByName("RangedIdle") != null);
            // An AI that was replaced must not leave destroyed states behind in the machine.
            Assert.All(player.fsm!.states, state => Assert.True(state.IsAlive()));
        }
    }

    [Fact]
    public void Who_waits_for_a_state_hears_of_its_end_once_and_in_the_same_life()
    {
        int heard = 0;
        Player player = Spawn();
        Wave(player);
        Assert.Equal(1, heard);
        // The player goes back to the pool before this Wave ends, so its callback must be lost.
        // The next Wave then brings the count to 2, not 3.
        CharacterHelper.ChangeStateByNameByCharacter(player.SceneObject, "Wave", () => heard++);
        pool.Despawn(player.SceneObject);
        Assert.Same(player, Spawn());
        Wave(player);
        Assert.Equal(2, heard);

        void Wave(Player player)
        {
            Tick(player.fsm!); // The first tick enters the initial state.
            CharacterHelper.ChangeStateByNameByCharacter(player.SceneObject, "Wave", () => heard++);
            // Wave is set to 2 ticks, so 5 are enough to get past its end.
            Tick(player.fsm!, 5);
        }
    }

    [Fact]
    public void An_unknown_first_state_leaves_a_character_without_any()
    {
        Player player = Spawn();
        CharacterHelper.SetInitialStateNameByCharacter(player.SceneObject, "Nap");
        // For a player an unknown name leaves no initial state, while the figure below, made
        // without a Player component, keeps Idle.
        Assert.Null(player.fsm!.initialState);
        Vantrels machine = MakeFigure(""" "NotedState Idle": { "name": "Idle" } """);
        CharacterHelper.SetInitialStateNameByCharacter(machine.SceneObject, "Nap");
        Assert.Equal("Idle", machine.initialState!.name);
    }

    [Fact]
    public void A_likeness_on_a_panel_loads_no_AI_and_throws_no_shadow()
    {
        var panel = new SceneObject("Panel") { Layer = 5 };
        // Set on the template before it is copied, so that the avatar has a material to carry the
        // keywords.
        template.GetComponent<MeshRenderer>()!.SharedMaterials = [new Material(new Shader("Skin"))];
        SceneObject? avatar = null;
        CharacterHelper.CreateUIAvatar(panel.Transform, "Hero", 0, made => avatar = made);
        // The copy has the name of its template, but the layer and the parent come from the panel.
        Assert.Equal(("Hero", 5, panel.Transform), (avatar!.Name, avatar.Layer, avatar.Transform.Parent));
        // The template lists Coop as a provider, so its absence shows that the copy did not load
        // it.
        Assert.False(avatar.GetComponent<VantrelManager>()!.ContainsCooperatedAi("Coop"));
        Assert.True(avatar.GetComponent<MeshRenderer>()!.Material!.HasKeyword("_NOSHADOW"));
        CharacterHelper.SetUIAvatarGray(avatar, true);
        Assert.True(avatar.GetComponent<MeshRenderer>()!.Material!.HasKeyword("_GRAY"));

        panel.Destroy();
        // The variable still holds the first avatar, so the null below shows that the callback
        // does run for a destroyed panel and is given null.
        CharacterHelper.CreateUIAvatar(panel.Transform, "Hero", 0, made => avatar = made);
        Assert.Null(avatar);
    }
}
