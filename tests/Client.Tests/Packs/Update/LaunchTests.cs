/*
 * Checks what the launcher makes of the configuration server's answers, and what its screen shows
 * meanwhile. Tests without a screen use Launch and the recorded states and texts; the others call
 * OpenScreen, wait for a state, then compare Shown and State and press buttons with Click.
 * Configure sets the server's next answer, so changing it between two checks leads one screen
 * through several situations.
 */
using System.Net;
using Engine;
using KvPackSystem;

/// <summary>The configuration server, and the screen that the player sees meanwhile.</summary>
public class LaunchTests : UpdateTest
{
    private const string Paths = "Launcher/Update/";

    private SceneObject Screen => World.Find("UILauncher(Clone)")!;

    /// <summary>
    /// Names keep the order of this array, so expected lists must follow it. A part inside a hidden
    /// parent counts as hidden.
    /// </summary>
    private string[] Shown =>
        [
            .. new[] { "State", "Progress", "BtnAction", "BtnQuit", "BtnReCheck", "BtnAppStore" }.Where(part =>
                Screen.FindChild(Paths + part)!.ActiveInHierarchy
            ),
        ];

    private string State => Screen.FindChild(Paths + "State")!.GetComponent<Label>()!.Text;

    [Fact]
    public void Whoever_has_a_good_answer_decides()
    {
        Describe("program", day: 0, []);
        // The first address refuses the connection, the second answers 404, and the third decides.
        AppData.appDataInfo.channelAPIUrls =
        [
            "http://127.0.0.1:1",
            Server.FilesUrl + "/nothing",
            Server.ConfigurationUrl,
        ];
        World.Preferences.SetText("LastPlayingServer", "12#Alpha Beta#1");
        // Unescaped, this & would split the value into two parameters.
        Const.CheckServerGroup = "a&b";
        Configure("""{ "code": 200 }""");
        string query = "";
        Server.Interfere = context =>
        {
            if (context.Request.Url!.AbsolutePath.StartsWith("/api/"))
                query = context.Request.RawUrl!;
            // The request is only noted here; false leaves the answer to the server.
            return false;
        };
        Launch();
        Assert.Equal(200, Const.serverConfig.GetInt("code"));
        Assert.StartsWith($"/api/gameChannel/?channelID={GameConfig.channelID}&deviceID={World.Device.Id}&full", query);
        // The time stamp is that of the program's day 0 in Unix seconds.
        Assert.Contains("&fullVersion=1.0.0&fullVersionStreaming=1.0.0&timeStamp=86400&", query);
        Assert.Contains("&lastServerName=Alpha%20Beta&", query);
        Assert.EndsWith("&CheckServerGroup=a%26b", query);
    }

    [Fact]
    public void Scripts_cannot_choose_the_server_of_an_update()
    {
        Describe("program", day: 0, []);
        Describe("server", day: 0, []);
        Launch();
        Const.serverConfig["fileServerUrl"] = "http://127.0.0.1:1";
        // Without this, Completed from the first launch would end the wait below at once.
        states.Clear();
        Launcher.CheckUpdate();
        Assert.Equal(Server.FilesUrl, Updater.remoteUrl);
        WaitUntil(() => states.Contains(UpdateState.Completed));
    }

    [Theory]
    [InlineData("""{ "code": 500 }""")]
    [InlineData("""[200]""")]
    [InlineData("<html>")]
    [InlineData("")]
    public void Other_answers_are_failures(string answer)
    {
        Describe("program", day: 0, []);
        Configure(answer);
        Launch(UpdateState.CheckVersionFailed);
        // A failed check comes without a text, unlike a refusal that the server has decided on,
        // which the screen explains.
        Assert.Null(texts[^1]);
    }

    [Theory]
    [InlineData("changeLogin;autoDownloadUpdatezip;applang=en", true, false, "en")]
    [InlineData("applang;applang=", false, true, "zh-CN")]
    [InlineData("", false, true, "zh-CN")]
    [InlineData(null, false, false, "zh-CN")]
    public void The_server_switches_things(string? extraInfo, bool changesLogin, bool loadsByItself, string language)
    {
        // The language is static, so it is set before the call and put back at the end. An applang
        // without a value must leave it alone. Naming autoDownloadUpdatezip switches the automatic
        // download off: an empty extraInfo gives true, the entry gives false, and so does null.
        GameConfig.language = "zh-CN";
        Const.serverConfig = new() { ["extraInfo"] = extraInfo };
        LauncherManager.ParseServerConfig();
        Assert.Equal(
            (changesLogin, loadsByItself, language),
            (Const.EnableChangeLogin, Const.AutoDownloadUpdatezip, GameConfig.language)
        );
        GameConfig.language = "zh-CN";
    }

    [Fact]
    public void The_screen_offers_what_the_player_can_do()
    {
        Describe("program", day: 0, []);
        // 1536 bytes are 1.5 times 1024, shown as 1.50KB.
        Describe("server", day: 1, new() { ["android/a"] = new('a', 1536) });
        Configure("no answer");
        int launches = 0;
        OpenScreen(() => launches++);
        WaitUntil(() => states.Contains(UpdateState.CheckVersionFailed));
        Assert.Equal(["State", "BtnReCheck"], Shown);

        Configure("""{ "code": 200, "enableUpdate": true, "forceUpdate": true }""");
        Click("BtnReCheck");
        WaitUntil(() => texts[^1] != null);
        Assert.Equal(["State"], Shown);
        Assert.StartsWith("Version 1.0 no longer works", State);
        Assert.False(Screen.FindChild("SysNotice/Open")!.ActiveSelf); // There is no news.

        // Here autoDownloadUpdatezip makes the client stop at Prepare, so that BtnAction is
        // offered before anything is downloaded.
        Configure(
            """{ "code": 200, "enableUpdate": true, "extraInfo": "autoDownloadUpdatezip", "fileServerUrl": "FILES" }"""
        );
        // The screen shows no button in this state, so the check is started directly.
        _ = Launcher.FetchServerConfigAsync();
        WaitUntil(() => states[^1] == UpdateState.Prepare);
        Assert.Equal(["State", "BtnAction"], Shown);
        Assert.Contains("1.50KB", State);

        Click("BtnAction");
        Assert.Equal(["State", "Progress"], Shown);
        WaitUntil(() => launches == 1);
        Assert.Equal(
            "1.50KB/1.50KB",
            Screen.FindChild(Paths + "Progress/Total/Progress/Num")!.GetComponent<Label>()!.Text
        );

        Launcher.UnloadLauncherUI();
        World.Step();
        Assert.Null(World.Find("UILauncher(Clone)"));
    }

    [Fact]
    public void A_second_start_leaves_the_open_screen_alone()
    {
        Describe("program", day: 0, []);
        Configure("no answer");
        OpenScreen();
        WaitUntil(() => states.Contains(UpdateState.CheckVersionFailed));
        SceneObject first = Screen;
        Launcher.Init(null);
        WaitUntil(() => Logged.Any(static entry => entry.Text.Contains("uiLauncher error")));
        // Time for a second screen to appear, if there were one. Inactive ones are searched too,
        // so a hidden copy would be noticed.
        World.Run(seconds: 0.2f);
        Assert.Same(first, Assert.Single(World.FindAll<UILauncher>(includeInactive: true)).SceneObject);
        Assert.Single(Logged, static entry => entry.Level == LogLevel.Error);
    }

    [Theory]
    [InlineData("", null)]
    [InlineData("appurl=file:///bin/sh", null)]
    [InlineData("appurl=https://example.org/game", "https://example.org/game")]
    public void A_new_program_is_offered_where_there_is_one(string extraInfo, string? page)
    {
        var pages = new OpenedPages();
        World.WebPages = pages;
        Describe("program", day: 0, [], "1.0");
        Describe("server", day: 1, [], "2.0");
        Configure(
            $$"""{ "code": 200, "enableUpdate": true, "fileServerUrl": "FILES", "extraInfo": "{{extraInfo}}" }"""
        );
        OpenScreen();
        WaitUntil(() => states.Contains(UpdateState.HasNewMainVersion));
        // An address that is missing or not a web page gives no button, and nothing is opened.
        Assert.Equal(page == null ? ["State"] : ["State", "BtnAppStore"], Shown);
        if (page != null)
            Click("BtnAppStore");
        Assert.Equal(page, pages.Last);
    }

    [Fact]
    public void A_silent_server_is_no_endless_download()
    {
        using var patience = new ManualResetEventSlim();
        Describe("program", day: 0, []);
        Describe("server", day: 1, new() { ["android/a"] = "ab" });
        // The two bytes are held back one at a time. The server waits until the test has seen the
        // message and calls Set, sends "a", then resets the event and waits again before "b". So
        // the message has to appear, vanish when data arrives, and appear once more.
        Server.Interfere = context =>
        {
            if (!context.Request.Url!.AbsolutePath.EndsWith("/a"))
                return false;
            context.Response.ContentLength64 = 2;
            patience.Wait();
            context.Response.OutputStream.Write("a"u8);
            context.Response.OutputStream.Flush();
            patience.Reset();
            patience.Wait();
            context.Response.OutputStream.Write("b"u8);
            context.Response.Close();
            return true;
        };
        OpenScreen();
        WaitUntil(() => states.Contains(UpdateState.Downloading));
        Assert.Equal("Downloading the new version", State);
        for (int i = 0; i < 2; i++)
        {
            WaitUntil(() => State == "The server doesn't answer", frame: 0.5f);
            Assert.Equal(["State", "Progress"], Shown);
            patience.Set();
            WaitUntil(() => State != "The server doesn't answer");
        }
        WaitUntil(() => states.Contains(UpdateState.Completed));
    }

    private void OpenScreen(Action? onLaunchDone = null)
    {
        // The packs hold the screen and the file names the configuration server, so both must be
        // there before Init. Versions and answers are prepared by the test before this call.
        World.Assets.AddPacks(GamePaths.Usual.Content);
        Write(
            Path.Combine(World.Paths.Program, AppData.FileName),
            $"requestChannelAPIUrl: true\nchannelAPIUrls: [{Server.ConfigurationUrl}]"
        );
        Launcher.Init(onLaunchDone);
    }

    private sealed class OpenedPages : WebPages
    {
        public string? Last { get; private set; }

        protected override bool Open(Uri page, Action? failed)
        {
            // Keeps the address instead of opening a browser, and reports success.
            Last = page.ToString();
            return true;
        }
    }

    /// <summary>
    /// Calls the handler directly, which would work for a hidden button too; whether the player can
    /// see it is checked with Shown.
    /// </summary>
    private void Click(string button) =>
        Screen.FindChild(Paths + button)!.GetComponent<EventListener>()!.OnClick!(Screen);
}
