/*
 * Checks how the text of app.dat becomes AppData, how a channel class is chosen by name, and how
 * language and game version are settled. The results land in static members of AppData and
 * GameConfig, which outlive a test, so the constructor sets a known value and Dispose restores the
 * defaults. The paths lead nowhere, so that no real app.dat is read. SampleChannel joins the
 * world's types so that it can be found by its name.
 */
using Engine;
using KvPackSystem;

/// <summary>What a build says about itself: app.dat and the version table.</summary>
public sealed class BuildTests : ScriptTest
{
    private readonly List<string> loaded = [];

    public BuildTests()
        : base(new World { Paths = new("nowhere", "nowhere") })
    {
        // Differs from the default of 10000, so a failed read can be shown to have left it alone.
        GameConfig.sdkID = 1;
        World.Types.Add(typeof(SampleChannel));
    }

    public override void Dispose()
    {
        // DoInit can itself set the language from the preferences, so the language is put back
        // only after it, while the world still exists.
        AppData.DoInit("");
        GameConfig.language = "zh-CN";
        GameConfig.gameVersion = new();
        base.Dispose();
    }

    public sealed class SampleChannel : DefaultChannel
    {
        public SampleChannel()
        {
            enableMultiLanguage = true;
            allowedLanguages = ["en-US", "de-DE", "zh-CN", "ja-JP", "korean", "rus-RUS", "thai"];
            androidAppID = "1234";
        }
    }

    private static string Describe()
    {
        AppDataInfo info = AppData.appDataInfo;
        // A null text prints as nothing, but string.Join throws on a null list. The lists must
        // therefore exist even where the file leaves them blank.
        return $"{info.channelID}|{info.sdkID}|{info.buildChannel}|{info.requestChannelAPIUrl}|{info.orientation}|"
            + $"{string.Join(' ', info.plugins)}|{string.Join(' ', info.channelAPIUrls)}";
    }

    private void AddTable(string text)
    {
        World.Assets.AddText("gameVersion", text);
        new SceneObject("Config").AddComponent<ConfigLoader>();
    }

    /// <summary>
    /// A text without any property gives the full defaults of a test build. A single property is
    /// enough to turn them off: "sdkID: 7" leaves the channel blank and the request flag False. In
    /// the long example, # starts a comment only after a space, so the one inside the address is
    /// kept.
    /// </summary>
    [Theory]
    [InlineData("", "TEST0001|10000||True|Portrait||")]
    [InlineData("# Nothing yet", "TEST0001|10000||True|Portrait||")]
    [InlineData("sdkID: 7", "|7||False|||")]
    [InlineData("sdkID: 7\nchannelID:\nplugins:\norientation: ~", "|7||False|||")]
    [InlineData(
        """
            channelID: N1   # For the shops of the north
            sdkID: -3
            buildChannel: android_Sample_2
            requestChannelAPIUrl: true
            orientation: 'Landscape'
            plugins:
              - Ads
              - Shop
            channelAPIUrls: [http://a.b/c#d]
            """,
        "N1|-3|android_Sample_2|True|Landscape|Ads Shop|http://a.b/c#d"
    )]
    public void The_file_says_everything_or_nothing(string text, string expected)
    {
        AppData.DoInit(text);
        Assert.Equal(expected, Describe());
        Assert.Equal(AppData.appDataInfo.sdkID, GameConfig.sdkID);
    }

    /// <summary>
    /// Unknown, misspelt, malformed and repeated properties are all refused. Names are
    /// case-sensitive, so SdkID is not sdkID.
    /// </summary>
    [Theory]
    [InlineData("sdkID: 7\ncolour: red", "app.dat, line 2: Property 'colour' not found")]
    [InlineData("SdkID: 7", "'SdkID' not found")]
    [InlineData("sdkID: seven", "'seven' was not in a correct format")]
    [InlineData("sdkID: 7\nsdkID: 8", "duplicate key sdkID")]
    [InlineData("channelID: \"a", "app.dat, line 1")]
    public void A_broken_file_stops_the_start(string text, string expected)
    {
        DefaultChannel? before = AppData.gameChannel;
        var error = Assert.Throws<InvalidDataException>(() => AppData.DoInit(text));
        Assert.Contains(expected, error.Message);
        // Nothing may be taken over from a text that fails, not even the valid "sdkID: 7" before
        // the bad line.
        Assert.Equal("TEST0001|10000||True|Portrait||", Describe());
        Assert.Equal((1, before), (GameConfig.sdkID, AppData.gameChannel));
    }

    [Fact]
    public async Task A_build_without_the_file_is_a_test_build()
    {
        Task reading = AppData.InitAppDataAsync();
        WaitUntil(() => reading.IsCompleted);
        // The task is complete by now; awaiting it passes on an exception, if there was one. A
        // missing file is only logged.
        await reading;
        Assert.Equal("TEST0001", AppData.appDataInfo.channelID);
        Assert.Contains(AppData.FileName, Assert.Single(Logged).Text);
    }

    /// <summary>
    /// The name is split at underscores, and its second part with "Channel" added must match a
    /// channel class exactly, including case. Otherwise, and for null or a name without a second
    /// part, DefaultChannel is used.
    /// </summary>
    [Theory]
    [InlineData("android_Sample", "SampleChannel")]
    [InlineData("x_Sample_y", "SampleChannel")]
    [InlineData("android", "DefaultChannel")]
    [InlineData("android_sample", "DefaultChannel")]
    [InlineData("android_EventManager", "DefaultChannel")]
    [InlineData(null, "DefaultChannel")]
    public void The_channel_goes_by_the_second_part(string? name, string expected) =>
        Assert.Equal(expected, ChannelFactory.CreateChannel(name).GetType().Name);

    [Fact]
    public void The_first_run_settles_the_language()
    {
        AppData.DoInit("buildChannel: x_Sample");
        Assert.Equal("1234", GameConfig.appStoreAPPID);
        // Nothing is stored yet, so the system's language is taken, or zh-CN where it is unknown,
        // and written to the preferences. Once a language is stored, it wins.
        string own = Util.GetSystemLanguageCode() ?? "zh-CN";
        Assert.Equal((own, own), (GameConfig.language, World.Preferences.GetText("AppLang")));

        World.Preferences.SetText("AppLang", "thai");
        AppData.DoInit("");
        Assert.Equal("thai", GameConfig.language);
    }

    [Fact]
    public void The_version_is_read_as_it_is_written()
    {
        // The version stays text: read as a number, 2.10 would become 2.1. Only the first row
        // counts, and the line ends must not cling to the last column.
        AddTable("main,full\r\n2.10,2.10.17\r\n3,3.0\r\n");
        GameConfig.Load(() => loaded.Add(GameConfig.gameVersion.main + " " + GameConfig.gameVersion.full));
        Assert.Equal(["2.10 2.10.17"], loaded);
    }

    [Theory]
    [InlineData("")]
    [InlineData("main,full\n")]
    public void Without_a_version_the_game_does_not_go_on(string table)
    {
        AddTable(table);
        // An empty table and a bare header are treated alike. The exception comes before the
        // callback, so nothing starts with the version left at its default.
        var error = Assert.Throws<InvalidDataException>(() => GameConfig.Load(() => loaded.Add("?")));
        Assert.Contains("gameVersion", error.Message);
        Assert.Equal(("1.0", 0), (GameConfig.gameVersion.main, loaded.Count));
    }
}
