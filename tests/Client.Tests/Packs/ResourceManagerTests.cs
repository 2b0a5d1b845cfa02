/*
 * Checks what the resource manager makes of loaded packs: templates, characters, atlases in grey,
 * and the pause of the lockstep loop while templates load. During a stage a requested template
 * pauses the loop until it has come, and inside a step SimulationLoading gets it without waiting.
 * Templates are kept until the scene is cleared, so a second request for one is answered at once
 * and returns null.
 */
using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>Templates and objects out of the packs.</summary>
public class ResourceManagerTests : PackWorldTest
{
    private readonly LockstepManager loop;

    public ResourceManagerTests() => loop = new SceneObject("Loop").AddComponent<LockstepManager>();

    [Fact]
    public void No_step_runs_until_all_templates_are_there()
    {
        Write("character/hero.ab", "Hero");
        Write("effect/flash.ab", "Flash");
        int answers = 0;
        Resources.LoadCharacter("Hero", (SceneObject? _) => answers++);
        loop.OnStageStart();
        Assert.False(loop.IsPaused); // A request from before the stage isn't waited for.
        // This pause is set by hand, and the answer to the earlier request must not lift it.
        loop.IsPaused = true;
        WaitUntil(() => answers == 1);
        Assert.True(loop.IsPaused);
        loop.IsPaused = false;

        Resources.LoadGlobalEffect("Flash", _ => answers++);
        // The two answers may come in either order. If this one is first, answers is still 1 and
        // the loop must be paused for the other; if it is last, answers is 2 and the pause must be
        // over before the callback runs.
        Resources.LoadEffect("Flash", _ => Assert.True(loop.IsPaused == (answers++ == 1)));
        Assert.True(loop.IsPaused);
        WaitUntil(() => answers == 3);
        Assert.False(loop.IsPaused);
    }

    /// <summary>
    /// Troll is cached, Hero must be loaded on the spot together with bones.ab, and Nobody has no
    /// pack and gives null. Hero is logged, as loading within a step should have been avoided by
    /// preloading.
    /// </summary>
    [Fact]
    public void Within_a_step_a_template_is_there_at_once_whether_or_not_it_was_loaded_before()
    {
        Write("character/hero.ab", "Hero");
        Write("character/troll.ab", "Troll");
        Write("character/bones.ab", "Bones");
        WriteManifest("character", new() { ["hero.ab"] = ["bones.ab"] });
        SceneObject? troll = null;
        Resources.LoadCharacter("Troll", (SceneObject? template) => troll = template);
        WaitUntil(() => troll != null);
        var seen = new List<string?>();
        LockstepManager.Stepped += Load;
        loop.OnStageStart();
        loop.DoUpdate();
        // The event is static, so a handler left on it would also run in the steps of later tests.
        LockstepManager.Stepped -= Load;
        World.Run(seconds: 0.5f); // The files' own turns come later, and change nothing.
        Assert.Equal(["Troll", "Hero", null], seen);
        Assert.Contains("[Hero], which should have been preloaded", Logged.First().Text);

        void Load()
        {
            foreach (string name in (string[])["Troll", "Hero", "Nobody"])
                seen.Add(SimulationLoading.Load(name, ResourceType.Character)?.Name);
            // The templates came within the step, so there is nothing left for the loop to wait
            // for.
            Assert.False(loop.IsPaused);
        }
    }

    [Fact]
    public void A_fight_goes_on_while_a_panels_picture_loads()
    {
        Write("atlas/icons.ab", "Icons");
        loop.OnStageStart();
        bool isThere = false;
        // Unlike a character or an effect, an atlas doesn't touch the outcome of a step, so its
        // request sets no pause.
        Resources.LoadAtlas("Icons", atlas => isThere = atlas != null);
        Assert.False(loop.IsPaused);
        WaitUntil(() => isThere);
    }

    [Fact]
    public void A_scene_takes_all_templates_with_it_except_global_effects()
    {
        Write("character/hero.ab", "Hero");
        Write("effect/flash.ab", "Flash");
        SceneObject? hero = null;
        SceneObject? flash = null;
        Resources.LoadCharacter("Hero", (SceneObject? template) => hero = template);
        Resources.LoadGlobalEffect("Flash", template => flash = template);
        WaitUntil(() => hero != null && flash != null);
        // Null means that no new request was needed, as the callback has already got the cached
        // template.
        Assert.Null(Resources.LoadCharacter("Hero", (SceneObject? template) => Assert.Same(hero, template)));

        Resources.ClearScene(null);
        // A resource instead of null shows that Hero must be loaded anew, while Flash, asked for
        // as global, is still cached and is found by LoadEffect too.
        Assert.NotNull(Resources.LoadCharacter("Hero", (SceneObject? _) => { }));
        Assert.Null(Resources.LoadEffect("Flash", template => Assert.Same(flash, template)));
        Assert.Null(Resources.LoadCharacter("", (SceneObject? _) => Assert.Fail("nobody was asked for")));
    }

    [Fact]
    public void Characters_bear_the_names_of_their_players()
    {
        // The template is added straight to the assets, so no pack is needed and the character is
        // made before the call returns.
        World.Assets.Add("Hero", new SceneObject("Hero"));
        SceneObject? hero = null;
        Resources.CreateCharacter(7, "Hero", ignoreCache: false, made => hero = made);
        Assert.Equal("Hero(7)", hero!.Name);
        // Without force the object stays alive; with force it is gone after the next step.
        Resources.Unload(hero, force: false);
        Assert.True(hero.IsAlive());
        Resources.Unload(hero, force: true);
        World.Step();
        Assert.False(hero.IsAlive());
    }

    [Fact]
    public void Two_who_want_an_atlas_in_grey_get_the_same()
    {
        Write("common.ab", "Icons", "template", """{ "components": { "Atlas": { "pixelSize": 2 } } }""");
        var atlases = new List<SceneObject?>();
        World.Assets.Add("Unlit/Transparent Colored Gray", new Shader("Gray"));
        World.Assets.AddPacks(World.Paths.Content);
        // Both requests are made before the first is answered, so the second must join it instead
        // of making another atlas under the same name.
        Resources.CreateRuntimeAtlas("GrayIcons", "Icons", atlases.Add);
        Resources.CreateRuntimeAtlas("GrayIcons", "Icons", atlases.Add);
        WaitUntil(() => atlases.Count == 2);
        Assert.Same(atlases[0], atlases[1]);
        Atlas gray = atlases[0]!.GetComponent<Atlas>()!;
        // The copy takes the grey shader but keeps the pixel size 2 of its source.
        Assert.Equal(("Gray", 2f), (gray.SpriteMaterial.Shader.Name, gray.PixelSize));
        Resources.ClearRuntimeAtlases();
        World.Step();
        Assert.False(atlases[0].IsAlive());
    }
}
