/*
 * Starts the client with different build channels through AppData.DoInit and checks which language
 * results and which downloaded files remain. The channel, the language and the server's
 * configuration are static, so they outlive a test and Dispose sets them back. What has to last
 * from one start to the next lies in the world's preferences and in a temporary folder of its own.
 */
using Engine;
using KvPackSystem;

/// <summary>Languages and files that depend on the store for which the game was built.</summary>
public sealed class ChannelTests : WorldTest
{
    public ChannelTests()
        : base(new() { Paths = new("", Directory.CreateTempSubdirectory().FullName) })
    {
        World.Types.Add(typeof(DefaultChannel).Assembly);
        Const.serverConfig = [];
    }

    public override void Dispose()
    {
        // Static state is reset first, and the folder goes while World can still name its path.
        Const.serverConfig = [];
        AppData.DoInit("");
        GameConfig.language = "zh-CN";
        Directory.Delete(World.Paths.Personal, recursive: true);
        base.Dispose();
    }

    /// <summary>
    /// The rows for KOREAN, JAPAN and Zm expect the region's language although the device speaks
    /// another. EA and Desktop follow the device, and fall back to en-US for French.
    /// </summary>
    [Theory]
    [InlineData("EA", "de", "de-DE")]
    [InlineData("EA", "fr", "en-US")]
    [InlineData("SEA", "th", "thai")]
    [InlineData("KOREAN", "en", "korean")]
    [InlineData("JAPAN", "zh", "ja-JP")]
    [InlineData("Zm", "en", "zh-CN")]
    [InlineData("Desktop", "zh", "zh-CN")]
    [InlineData("Desktop", "fr", "en-US")]
    public void The_first_run_settles_the_language(string channel, string device, string expected)
    {
        new SceneObject("Updater").AddComponent<ResourceUpdater>();
        World.Device.Language = device;
        AppData.DoInit($"buildChannel: android_{channel}");
        Assert.Equal(expected, GameConfig.language);
        // A second start with another device language and another channel must change nothing,
        // because the first run has settled the matter.
        World.Device.Language = "ko";
        AppData.DoInit("buildChannel: android_EA");
        Assert.Equal(expected, GameConfig.language);
    }

    [Fact]
    public void Each_language_of_a_region_has_files_of_its_own()
    {
        ResourceUpdater updater = new SceneObject("Updater").AddComponent<ResourceUpdater>();
        Directory.CreateDirectory(Path.Combine(World.Paths.PersistentData, "ui"));
        // Together these two say that the player has chosen another language, whose files are not
        // there yet.
        World.Preferences.SetText("AppLang", "thai");
        World.Preferences.SetInt("NeedToChangeAppLang", 1);
        // While another holder has the folder's turn, this start may not delete anything. The ui
        // folder made above shows that. The next start gets the turn and empties it.
        using (updater.Folder.TryTakeTurn()) // Another window updates them.
            AppData.DoInit("buildChannel: android_SEA");
        Assert.NotEmpty(Directory.GetFileSystemEntries(World.Paths.PersistentData));
        AppData.DoInit("buildChannel: android_SEA");
        Assert.Empty(Directory.GetFileSystemEntries(World.Paths.PersistentData));
        Assert.Equal("thai", AppData.gameChannel!.AssetBundleUrl);
        // Without a server the address is the bare language. With one, the language is appended to
        // its URL.
        Const.serverConfig = new() { ["fileServerUrl"] = "http://h/x/" };
        Assert.Equal("http://h/x/thai", AppData.gameChannel.AssetBundleUrl);

        // The mark stays until the files have been patched, so a start that breaks off before that
        // finds it again. The callback then removes the mark and itself, but keeps the language.
        Assert.Equal(1, World.Preferences.GetInt("NeedToChangeAppLang"));
        updater.onAssetPatchDone?.Invoke();
        Assert.False(World.Preferences.Has("NeedToChangeAppLang"));
        Assert.Null(updater.onAssetPatchDone);
        Assert.Equal("thai", World.Preferences.GetText("AppLang"));
    }
}
