/*
 * Starts the game from its real content and checks the order of the startup steps, the scripts'
 * access to data, and the graphics quality. World.Open begins a scene, and WaitUntil lets it run
 * until an object shows that startup has come far enough. Message tables and quality outlast a
 * single world, so the tests set both back.
 */
using Engine;
using KvPackSystem;

/// <summary>The start of the game, from its packs to its scripts, in the scene "Packs".</summary>
public class GameStartTests : WorldTest
{
    public override void Dispose()
    {
        base.Dispose();
        ProtoManager.InitOrignalProtos([], [], []);
    }

    [Fact]
    public void Managers_configuration_texts_and_scripts_come_one_after_the_other()
    {
        World.Open("Packs");
        // The knight appears after the steps checked below, so the log is complete by then.
        WaitUntil(() => World.Find("Knight(Clone)") != null);
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
        string[] steps = ["loading managers!", "managers OK", "ConfigLoader.Init", "LoadProtos", "LuaLoader Init 64"];
        // Takes for each entry the step whose text it contains and drops entries without one. The
        // lists are equal only if each step was logged once and in this order.
        Assert.Equal(steps, Logged.Select(entry => steps.FirstOrDefault(entry.Text.Contains)).OfType<string>());
        Assert.NotNull(World.Find("Managers"));
        Assert.NotEmpty(ProtoManager.clientProtos);
        Assert.True(World.Localization.Has("PACKS_TITLE"));

        LuaManager scripts = LuaManager.Instance!;
        // Both spellings of a module's name, with slash and with dot, must find the same table.
        Assert.True(
            scripts.DoString<bool>("return require('tables/Items') and require('tables.Items') and true", "test.lua")
        );
        // The script returns full right after the call, so the callback has to run before
        // LoadCSVFileInLua returns.
        Assert.Equal(
            GameConfig.gameVersion.full,
            scripts.DoString<string>(
                """
                local full
                KvPackSystem.ResourceManager.Instance:LoadCSVFileInLua("gameVersion", function(rows) full = rows[1].full end)
                return full
                """,
                "test.lua"
            )
        );
    }

    [Fact]
    public void Everything_lit_is_drawn_in_the_chosen_quality()
    {
        World.Open("Packs");
        WaitUntil(() => World.Find("Managers") != null);
        // Goes through the packs rather than a fixed list, so a new surface shader is covered
        // without a change here.
        List<Shader> lit =
        [
            .. Directory
                .GetFiles(World.Paths.Content, "*" + Pack.Extension, SearchOption.AllDirectories)
                .SelectMany(path => Pack.Open(path).Files)
                .Where(file => file.Kind == "shader")
                .Select(file => World.Graphics.FindShader(file.Name))
                .Where(shader => shader != Shader.Missing && shader.Kind == ShaderKind.Surface),
        ];
        // Assert.All passes on an empty list, so the checks below would prove nothing without this
        // one.
        Assert.NotEmpty(lit);
        try
        {
            GameSettings.SetQuality(GameQuality.Low);
            Assert.All(lit, shader => Assert.Equal(QualityManager.Lod.Low, shader.MaxDetail));
            Assert.False(World.Graphics.AllowsShadows);
        }
        finally
        {
            // Runs even if a check fails, so that later tests don't start in low quality; the
            // checks after it rely on it as well.
            GameSettings.SetQuality(GameQuality.High);
        }
        Assert.All(lit, shader => Assert.Equal(QualityManager.Lod.High, shader.MaxDetail));
        Assert.True(World.Graphics.AllowsShadows);
    }

    [Fact]
    public void A_scene_that_is_opened_by_itself_is_drawn_in_the_chosen_quality_as_well()
    {
        World.Open("Glade");
        // Only stores the choice; nothing is applied until ApplySettings reads it, which is what
        // this test is about.
        World.Preferences.SetInt(GameSettings.QUALITY_KEY, GameQuality.Low);
        try
        {
            ClientStart.ApplySettings(World);
            Assert.False(World.Graphics.AllowsShadows);
            Assert.Equal(QualityManager.Lod.Low, World.Graphics.FindShader("Ground").MaxDetail);
        }
        finally
        {
            GameSettings.SetQuality(GameQuality.High);
        }
    }
}
