/*
 * Checks the TroubleBox that Troubles shows for logged errors: its language, the order and length
 * of its messages, and its buttons. Most tests open the Lobby, connect Troubles with TellIn, log
 * an error and let some frames pass before they read the box. Box searches the world anew at each
 * use, so after a click it gives the box shown at that moment, or null.
 */
using Engine;

/// <summary>What the player reads when something goes wrong.</summary>
public sealed class TroublesTests : WorldTest
{
    private readonly Troubles troubles = new();

    public override void Dispose()
    {
        troubles.Dispose();
        base.Dispose();
    }

    private TroubleBox? Box => World.FindFirst<TroubleBox>();

    /// <summary>
    /// Clicks through the UI camera that belongs to the button's layer, then lets a few frames pass
    /// so that the effect can be seen.
    /// </summary>
    private void Click(SceneObject button)
    {
        World.Click(World.Ui.FindUiCamera(button.Layer)!.Camera!, button.Transform.Position);
        World.Run(seconds: 0.1f);
    }

    /// <summary>
    /// Each row holds an exception, a fragment of its English explanation and one of the Chinese.
    /// The fragments are looked for inside the text, so the wording around them may change.
    /// </summary>
    public static TheoryData<Exception, string, string> Kinds =>
        new()
        {
            { new InvalidOperationException("x"), "A part of the game has failed", "出了点差错" },
            { new InvalidDataException("x"), "missing or damaged", "缺失或损坏" },
            { new ExchangedPackException("x"), "restart it", "重新启动游戏" },
            { new DamagedPreferencesException("x"), "settings and progress", "设置和进度" },
            { new LostPreferencesException("x"), "you begin anew", "重新开始" },
            { new IOException("x"), "can't write to your disk", "无法写入磁盘" },
        };

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Each_kind_is_explained_in_the_players_language(Exception error, string english, string chinese)
    {
        World.Open("Lobby");
        troubles.TellIn(World);
        Log.Exception(error, "first");
        World.Run(seconds: 0.1f);
        Assert.Contains(english, Box!.text.Text);

        Click(Box.goOnButton);
        World.Preferences.SetText("AppLang", "zh-CN");
        // Makes a second exception of the same type by reflection, so each type in Kinds needs a
        // public constructor that takes one string.
        Log.Exception((Exception)Activator.CreateInstance(error.GetType(), "y")!, "second");
        World.Run(seconds: 0.1f);
        Assert.Contains(chinese, Box!.text.Text);
    }

    [Fact]
    public void What_fails_in_every_frame_is_told_once()
    {
        // Logged before TellIn, yet it must be the first message shown.
        Log.Error("From before the first picture");
        World.Open("Lobby");
        troubles.TellIn(World);
        World.Step();
        // The two buttons must not lie on top of each other; "leave" is the label, and its parent
        // is the button.
        Assert.NotEqual(Box!.goOnButton.Transform.Position, Box.leave.Transform.Parent!.Position);
        World.AfterFrame += static () => throw new InvalidOperationException("Again");
        World.Run(seconds: 0.1f);
        // The exception from the frames waits behind the first message until that one is clicked
        // away.
        Assert.Equal("From before the first picture", Box!.detail.Text);
        Click(Box.goOnButton);
        Assert.Equal("Again", Box!.detail.Text);
        World.Tap(Key.Escape);
        World.Run(seconds: 0.5f);
        // The handler has gone on throwing for half a second, but the same error must not open the
        // box again.
        Assert.Null(Box);
    }

    [Fact]
    public void A_long_list_of_damaged_files_is_cut_to_what_can_be_read()
    {
        World.Open("Lobby");
        troubles.TellIn(World);
        // A hundred paths of 22 characters with their separators make 2398 characters, of which
        // the box may show at most 300, including the second message on its own line.
        Log.Error(string.Join(", ", Enumerable.Repeat("android/scene/lobby.ab", 100)));
        Log.Error("And this");
        World.Run(seconds: 0.1f);
        Assert.InRange(Box!.detail.Text.Length, 100, 300);
        Assert.EndsWith("\nAnd this", Box.detail.Text);
    }

    /// <summary>The box asks a script where its button leads.</summary>
    [Theory]
    [InlineData(
        """
            package.loaded.Places, package.preload.Places = nil, function() error("broken") end
            pcall(require, "Places")
            """,
        1
    )]
    [InlineData("package.loaded.Places = { wayBack = function() error('lost') end }", 2)]
    public void A_broken_script_of_places_leaves_the_box_whole(string script, int troublesSeen)
    {
        World.Open("Lobby");
        KvPackSystem.LuaManager.Instance!.DoString(script, "test.lua");
        troubles.TellIn(World);
        Log.Error("Places can't be loaded");
        World.Run(seconds: 0.1f);
        Assert.Equal("Places can't be loaded", Box!.detail.Text);
        Assert.NotEqual("", Box.leave.Text);
        // The first script makes loading Places fail, and only the error logged above is counted.
        // In the second, wayBack itself throws, which adds an error of its own. In both cases the
        // box keeps its message and a label on its button.
        Assert.Equal(troublesSeen, Logged.Count(static entry => entry.Level == LogLevel.Error));
    }

    [Fact]
    public void Without_any_packs_there_is_still_something_to_read()
    {
        ClientStart.Prepare(World, ClientStart.FirstScene);
        troubles.TellIn(World);
        Log.Error("There are no packs");
        World.Step();
        Assert.False(Box!.goOnButton.ActiveSelf);
        // The font used without packs must contain Chinese characters too.
        Assert.True(World.Ui.DefaultFont.Tables.Has('问'));
        World.Run(seconds: 0.1f);
        // With no way to go on, the remaining button ends the game.
        Click(Box.leave.Transform.Parent!.SceneObject);
        Assert.True(World.IsQuitting);
    }
}
