using Engine;
using KvPackSystem;

/// <summary>The game's way from its packs to its scripts, in the scene "Packs".</summary>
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
        WaitUntil(() => World.Find("Knight(Clone)") != null);
        Assert.DoesNotContain(Logged, entry => entry.Level != LogLevel.Info);
        string[] steps = ["loading managers!", "managers OK", "ConfigLoader.Init", "LoadProtos", "LuaLoader Init 64"];
        Assert.Equal(steps, Logged.Select(entry => steps.FirstOrDefault(entry.Text.Contains)).OfType<string>());
        Assert.NotNull(World.Find("Managers"));
        Assert.NotEmpty(ProtoManager.clientProtos);
        Assert.True(World.Localization.Has("PACKS_TITLE"));

        LuaManager scripts = LuaManager.Instance!;
        Assert.True(
            scripts.DoString<bool>("return require('tables/Items') and require('tables.Items') and true", "test.lua")
        );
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
}
