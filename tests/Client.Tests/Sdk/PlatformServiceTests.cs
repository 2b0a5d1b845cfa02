/*
 * Checks the services that lie between the game and its platform: web pages, sharing, scores and
 * the tracking of events. Small fakes stand in for the browser and the game centre, while the
 * publisher comes from SdkTest. Scripts give most orders and pass on what they are told with hear,
 * and Heard returns what has come since the last look. The web page tests also watch the back key,
 * which the game gives up while a page is open and gets back some time after.
 */
using Engine;
using Korvane;

/// <summary>Web pages, sharing, the device's lists and what the publisher hears of players.</summary>
public sealed class PlatformServiceTests : SdkTest
{
    private readonly Pages pages = new();

    public PlatformServiceTests()
    {
        ClientStart.Prepare(World);
        World.Assets.AddPacks(World.Paths.Content);
        World.WebPages = pages;
    }

    /// <summary>
    /// Claims to have opened whatever it is given, and keeps the callback with which a test can
    /// report a failure later.
    /// </summary>
    private sealed class Pages : WebPages
    {
        public Action? Failed { get; private set; }

        protected override bool Open(Uri page, Action? failed)
        {
            Failed = failed;
            return true;
        }
    }

    /// <summary>
    /// True while the key belongs to the game, false while a page has it or it still rests.
    /// </summary>
    private static bool BackKey => GameManager.Instance!.enableEscapeKey;

    /// <summary>
    /// The script's function returns nothing, so it does not object to the closing. It hears "true"
    /// for a page that was closed and "false" for one that failed.
    /// </summary>
    private void Open(string url) =>
        Run($"WebViewManager.Instance:LoadWebViewWithUrl('{url}', function(closed) hear(tostring(closed)) end)");

    private void Wait(float seconds)
    {
        for (int frame = 0; frame < seconds * 60; frame++)
            World.Step();
    }

    [Fact]
    public void The_back_key_belongs_to_the_page_and_rests_a_while()
    {
        WebView view = WebViewManager.Instance.WebViewCom;
        // Neither is a page to show: the script hears "false" within the call, and the game keeps
        // the key.
        foreach (string nowhere in new[] { "", "file:///etc/hosts" })
        {
            Open(nowhere);
            Assert.Equal(("false", true), (Heard(), BackKey));
        }
        Open("https://game.example");
        // Opened over the first page, whose script goes on waiting. The single Close below answers
        // both.
        Open("https://game.example/more");
        Assert.Equal(("", false), (Heard(), BackKey));
        view.Close();
        Assert.Equal("true true", Heard());
        // Opens again while the key still rests from the first closing. One second later, 2.5
        // after that closing, its rest would be over, but the key must stay with the new page.
        Wait(1.5f);
        Open("https://game.example");
        Wait(1f);
        Assert.False(BackKey);
        view.Close();
        // The rest counts from the latest closing: after 1.9 seconds the key is still away, after
        // 2.1 it is back.
        Wait(1.9f);
        Assert.False(BackKey);
        Wait(0.2f);
        Assert.True(BackKey);
        Assert.Equal("true", Heard());
    }

    [Fact]
    public void A_page_that_no_browser_shows_closes_by_itself()
    {
        Open("https://game.example");
        pages.Failed!();
        Assert.Equal(("false", false), (Heard(), WebViewManager.Instance.WebViewCom.IsOpen));
        // Just longer than the key's rest. By then the note about the page has to be gone as well.
        Wait(2.1f);
        Assert.Equal((true, null), (BackKey, World.Find("WebNote(Clone)")));
    }

    [Theory]
    [InlineData(true, "true")]
    [InlineData(false, "false")]
    public void A_page_that_fails_late_leaves_the_next_one_open(bool isClosed, string heard)
    {
        WebView view = WebViewManager.Instance.WebViewCom;
        Open("https://game.example");
        // Kept before the second Open, which replaces pages.Failed with its own callback.
        Action failed = pages.Failed!;
        if (isClosed)
            view.Close();
        Open("https://game.example/more");
        // The failure concerns the first page only. If that was closed, its script has already
        // heard "true" and hears nothing more. If not, it hears "false" now. Either way the second
        // page remains.
        failed();
        Assert.Equal((heard, true), (Heard(), view.IsOpen));
        view.Close();
        Assert.Equal("true", Heard());
    }

    [Theory]
    [InlineData("")]
    [InlineData("https://game.example")]
    public void A_script_that_fails_at_the_end_of_its_page_harms_nobody(string url)
    {
        // With an empty address the function fails inside this very call, and the hear('on')
        // behind it must still run. With a real one it fails only when the browser reports back.
        Run($"WebViewManager.Instance:LoadWebViewWithUrl('{url}', function() error('broken script') end) hear('on')");
        // Null for the empty address, because no browser was asked.
        Action? failed = pages.Failed;
        Open("https://game.example/more");
        failed?.Invoke();
        Assert.Equal(("on", true), (Heard(), WebViewManager.Instance.WebViewCom.IsOpen));
        Assert.Contains(Logged, static entry => entry.Text.Contains("broken script"));
    }

    [Fact]
    public void A_page_may_stay_open()
    {
        bool mayClose = false;
        // The function's result decides whether the page may close. As mayClose remains false, the
        // second Close shows that it can refuse only once.
        WebViewManager.Instance.LoadWebViewWithUrl("https://game.example", _ => mayClose);
        WebView view = WebViewManager.Instance.WebViewCom;
        view.Close();
        Assert.True(view.IsOpen);
        view.Close();
        Assert.False(view.IsOpen);
    }

    [Fact]
    public void What_is_shared_goes_to_the_clipboard()
    {
        Run(
            """
            ShareHelper.InitShare(function(result, target) hear(result .. ' ' .. target) end)
            ShareHelper.SetText('I won!')
            ShareHelper.SetUrl('https://game.example')
            ShareHelper.AddFileToShare('photo.png')
            ShareHelper.StartShare()
            """
        );
        Assert.Equal("Shared Clipboard", Heard());
        // Text, address and file are joined in this order, one to a line.
        Assert.Equal("I won!\nhttps://game.example\nphoto.png", World.Input.Clipboard.Text);
        // The first sharing has used up what was set, so a second one tells the script nothing and
        // leaves the clipboard alone.
        Run("ShareHelper.StartShare()");
        Assert.Equal("", Heard());
        Assert.StartsWith("I won!", World.Input.Clipboard.Text);
    }

    [Fact]
    public void Only_who_signed_in_has_scores()
    {
        var service = new Scores();
        World.GameCenter = service;
        var manager = new SceneObject("Center").AddComponent<GameCenterManager>();
        // Nobody has signed in yet, so this score must be missing from the list below.
        manager.ReportScore("best", 5);
        manager.Authenticate((success, user) => service.Sent.Add($"{success} {user?.Name}"));
        manager.ReportScore("best", 7);
        manager.ReportProgress("first", 50);
        Assert.Equal(["True Ann", "best 7", "first 50"], service.Sent);
        Assert.Contains("*   achievement = first", Messages);
    }

    private sealed class Scores : GameCenter
    {
        private GameCenterUser? user;

        public List<string> Sent { get; } = [];

        public override GameCenterUser? User => user;

        public override void Authenticate(Action<bool> answer)
        {
            // The user is set before the answer, because whoever receives the answer reads User at
            // once.
            user = new("Ann", "1", false);
            answer(true);
        }

        public override void LoadAchievements(Action<string[]> answer) => answer(["first"]);

        /// <summary>
        /// Records what would be sent and leaves the answer uncalled.
        /// </summary>
        public override void ReportProgress(string achievement, double progress, Action<bool> answer) =>
            Sent.Add($"{achievement} {progress}");

        public override void ReportScore(string leaderboard, long score, Action<bool> answer) =>
            Sent.Add($"{leaderboard} {score}");
    }

    [Fact]
    public void The_publisher_hears_numbers_and_texts()
    {
        // The numbers of the first event become whole ones, with halves going to the even
        // neighbour: 2.5 gives 2 and 3.5 gives 4, while true gives 1. The keys are Lua's positions
        // from 1.
        Run(
            """
            DataTrackHelper.EventWithJsonArgs('fight', { 'x', 2.5, 3.5, true })
            DataTrackHelper.EventWithArgs('fight', { old = 1 })
            DataTrackHelper.EventWithArgs('fight', { hp = 2.5 })
            DataTrackHelper.Pay(1, 2, 3)
            """
        );
        DataTrackHelper.ModuleConversion("", 3, "检查版本号", "fail");
        // Only two entries, since EventWithArgs and Pay reach the log but not the publisher. The
        // module's name has to arrive in its own characters, not as escape codes.
        Assert.Equal(
            [
                """fight {"1":"x","2":2,"3":4,"4":1}""",
                """pellory_game_login {"username":"","module_id":3,"module_name":"检查版本号","result":"fail"}""",
            ],
            Publisher.Asked
        );
        // Shows hp alone: the old of the event before must not linger in the attributes.
        Assert.Contains("[DataTrack] Event: [eventID = fight], [attributes = {hp=2.5}]", Messages);
        Assert.Contains("[DataTrack] Pay: [cash = 1], [source = 2], [coin = 3]", Messages);
    }
}
