/*
 * Drives the whole game through its screen and keys, at moments when something is still fading,
 * loading, flying or being left. RoadTest brings each test to the login. From there the tests
 * enter a place, act too early or too often, and let World run on, so that whatever was abandoned
 * has time to come back. They then check what is shown. Many also end with AssertQuiet, which
 * catches late callbacks that only log. Lua run through Do replaces parts of the game's scripts,
 * to delay or break a panel.
 */
using Engine;
using KvPackSystem;

/// <summary>Players who click twice, go on while something loads, or leave in the middle of it.</summary>
public sealed class ImpatientHandsTests : RoadTest
{
    /// <summary>Holds back the next panel that scripts create, until they call <c>arrive()</c>.</summary>
    private const string SlowPanel = """
        local panels = Korvane.PanelManager
        function panels:CreatePanel(name, done)
            panels.CreatePanel = nil
            function arrive() panels.CreatePanel(self, name, done) end
            return { AddLoadCompleteHandler = function() end }
        end
        """;

    /// <summary>Asks for a panel that doesn't exist when scripts create the next one.</summary>
    private const string MissingPanel = """
        local panels = Korvane.PanelManager
        function panels:CreatePanel(name, done)
            panels.CreatePanel = nil
            return panels.CreatePanel(self, "Misspelt", done)
        end
        """;

    private static void Do(string script) => LuaManager.Instance!.DoString(script, "test.lua");

    /// <summary>
    /// An object that isn't found counts as not shown, just like a hidden one. Assert.False
    /// therefore also passes for a misspelt path.
    /// </summary>
    private bool IsShown(string item) => World.Find(item) is { ActiveInHierarchy: true };

    /// <summary>
    /// Drops the depth, since pointers take plain screen pixels. The result holds only until the
    /// camera moves, so take it after the last movement.
    /// </summary>
    private Vector2 PixelOf(Camera camera, Vector3 place)
    {
        Vector3 pixel = camera.WorldToScreen(place);
        return new(pixel.x, pixel.y);
    }

    /// <summary>
    /// With no records the condition holds at once. The half second afterwards lets the game act on
    /// what has just been loaded, so that a panel that wrongly opens is there to be seen.
    /// </summary>
    private void AwaitLoading()
    {
        WaitUntil(() => World.FindFirst<ResourceLoader>()!.Records.All(static record => record.loadCompleted));
        World.Run(seconds: 0.5f);
    }

    /// <summary>
    /// The first Escape opens the menu over the film. The 6 s give the film time to end behind it,
    /// and Enter would then log in if the sign were there. Only the second Escape, which closes the
    /// menu, may bring the sign.
    /// </summary>
    [Fact]
    public void The_film_before_the_login_waits_for_a_menu_and_nobody_logs_in_behind_it()
    {
        Enter("Login");
        WaitFor("GUI/Screen/Pause");
        Assert.False(IsShown("Login/LoginPanel/Sign"));
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        World.Run(seconds: 6f);
        World.Tap(Key.Enter);
        Assert.False(IsShown("Login/LoginPanel/Sign"));
        World.Tap(Key.Escape);
        WaitFor("Login/LoginPanel/Sign");
        World.Input.Type("Bea");
        World.Tap(Key.Enter);
        WaitFor("Creation");
        AssertQuiet();
    }

    /// <summary>
    /// Both callbacks fail the test if they run: one fade is under way when the player leaves, the
    /// other is requested after that. The curtain's alpha must be back at 0 on the map, or the
    /// player would arrive in the dark.
    /// </summary>
    [Fact]
    public void Whoever_leaves_while_a_stage_fades_the_screen_arrives_all_the_same()
    {
        SkipLesson();
        Enter("Glade");
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        LuaFunctionHelper.FadeInBlackScreen!(static () => Assert.Fail("The film begins behind the curtain"));
        World.Run(seconds: 0.1f);
        Click("LeavePlace(Clone)/Window/Leave");
        LuaFunctionHelper.FadeInBlackScreen!(static () => Assert.Fail("The film begins behind the curtain"));
        LuaFunctionHelper.FadeOutBlackScreen!(null);
        WaitFor("MapPanel");
        Assert.Equal(0f, World.Find("Curtain")!.GetComponent<Box>()!.Alpha);
        AssertQuiet();
    }

    /// <summary>
    /// World.Click is used directly because Click would run 0.1 s after each of the four. The gold
    /// earned beforehand must still be 200 in the lobby, so none of the clicks may have paid for a
    /// round.
    /// </summary>
    [Fact]
    public void A_place_that_is_being_left_costs_nothing_more()
    {
        Do("require('Server').earn(200)");
        Enter("Inn");
        Leave();
        for (int click = 0; click < 4; click++)
            World.Click(World.Ui.FindUiCamera(Layers.UI)!.Camera!, World.Find("GUI/Inn/Round")!.Transform.Position);
        WaitFor("Lobby");
        Assert.Equal("200", Text("Lobby/LobbyPanel/Plate/Gold"));
    }

    /// <summary>
    /// The settings are requested, then given up with Escape and Stay before arrive() creates them.
    /// The late panel must neither appear nor leave the waiting sign or the lock on the characters
    /// behind.
    /// </summary>
    [Fact]
    public void A_panel_that_comes_after_the_player_has_gone_on_stays_away()
    {
        SkipLesson();
        Enter("Glade");
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        Do(SlowPanel);
        Click("LeavePlace(Clone)/Window/Settings");
        // Click has run 0.1 s by now, so the sign is still transparent; after 0.6 s in all it is
        // opaque. A quick load thus shows no flicker.
        Assert.Equal(0f, World.Find("Wait")!.GetComponent<Sprite>()!.Alpha);
        World.Run(seconds: 0.5f);
        Assert.Equal(1f, World.Find("Wait")!.GetComponent<Sprite>()!.Alpha);
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        Click("LeavePlace(Clone)/Window/Stay");
        Do("arrive()");
        AwaitLoading();
        Assert.False(IsShown("SettingsWindow(Clone)"));
        Assert.False(IsShown("GUI/Screen/Wait"));
        Assert.False(RoomStatic.IsLockingCharactersAI());
        AssertQuiet();
    }

    /// <summary>
    /// The panel fails at three points: while its module is loaded, when it awakes, and when its
    /// name is looked up. An error must be logged, so AssertQuiet can't be used here. Pause button,
    /// waiting sign, characters and camera cover must be as they were before Escape.
    /// </summary>
    [Theory]
    [InlineData("package.preload.LeavePlace = function() error('On purpose') end")]
    [InlineData("require 'LeavePlace'  function LeavePlace.Awake() error('On purpose') end")]
    [InlineData(MissingPanel)]
    public void A_panel_that_fails_to_open_leaves_the_place_as_it_was(string fault)
    {
        SkipLesson();
        Enter("Glade");
        Do(fault);
        World.Tap(Key.Escape);
        AwaitLoading();
        Assert.Contains(Logged, static entry => entry.Level == LogLevel.Error);
        Assert.Equal((true, false), (IsShown("GUI/Screen/Pause"), IsShown("GUI/Screen/Wait")));
        Assert.False(RoomStatic.IsLockingCharactersAI());
        Assert.False(GameMainCamera.Instance.camera!.Cover.OrNone() is { IsRunning: true });
    }

    /// <summary>
    /// In the first half the menu opens while the film is still loading, so the film must not
    /// start, and unlocking the menu must not bring back the pause button under the open window. In
    /// the second half the film runs, and neither a low frame rate nor Escape may open anything
    /// over it. Its own button then restores both buttons.
    /// </summary>
    [Fact]
    public void A_film_starts_only_where_nothing_else_is_open_and_is_then_left_alone()
    {
        Enter("Inn");
        Click("GUI/Inn/Film");
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        World.Run(seconds: 1f);
        AwaitLoading();
        Assert.Null(World.FindFirst<RewardFilm>());
        Do("require('Road').lockMenu(false)"); // So ends a film that the publisher can't show.
        Assert.False(IsShown("GUI/Screen/Pause"));

        Click("LeavePlace(Clone)/Window/Stay");
        Click("GUI/Inn/Film");
        WaitUntil(() => World.FindFirst<RewardFilm>() != null);
        World.Run(seconds: 0.1f);
        Assert.Equal((false, false), (IsShown("GUI/Screen/Pause"), IsShown("GUI/Screen/Back")));
        Messenger.Broadcast("LowFPSDetected");
        World.Tap(Key.Escape);
        AwaitLoading();
        Assert.Equal((false, false), (IsShown("LeavePlace(Clone)"), IsShown("SlowPicture(Clone)")));
        Click("RewardFilm(Clone)/Leave");
        Assert.Equal((true, true), (IsShown("GUI/Screen/Pause"), IsShown("GUI/Screen/Back")));
        AssertQuiet();
    }

    /// <summary>
    /// The web view outlives the inn here: it is closed only in the lobby. Its closing must not log
    /// an error on behalf of the scene that has gone.
    /// </summary>
    [Fact]
    public void The_inn_forgets_a_survey_that_is_closed_elsewhere()
    {
        World.WebPages = new Pages();
        Enter("Inn");
        Click("GUI/Inn/Survey");
        WaitFor("WebNote(Clone)");
        Enter("Lobby");
        World.FindFirst<WebView>()!.Close();
        World.Run(seconds: 0.1f);
        AssertQuiet();
    }

    /// <summary>
    /// The first half ends two touches in the same step, one on a locked island and one on "Go";
    /// the card must then say that the island is locked. The second half flies to the open island,
    /// during which the pause button is hidden and a request for the rules opens nothing.
    /// </summary>
    [Fact]
    public void A_flight_to_an_island_is_not_interrupted_and_ends_on_an_open_one()
    {
        SkipLesson();
        Enter("WorldMap");
        Camera eye = World.Find("World/Eye/Camera")!.GetComponent<Camera>()!;
        Vector3 open = World.Find("World/Maps/Isles/StageRoot/Glade")!.Transform.Position;
        World.Run(seconds: 1f);
        World.Click(eye, open);
        World.Run(seconds: 1f);

        // A finger chooses a locked island while another one touches "Go".
        SceneObject locked = World.Find("World/Maps/Isles/StageRoot/MoonGate")!;
        WorldMap.Instance!.SetCameraRootPos(locked);
        // Lets the camera move before PixelOf turns the island's place into a pixel.
        World.Run(seconds: 0.1f);
        World.Input.PressPointer(1, PixelOf(eye, locked.Transform.Position));
        World.Input.PressPointer(
            2,
            PixelOf(World.Ui.FindUiCamera(Layers.UI)!.Camera!, World.Find("MapPanel/Card/Go")!.Transform.Position)
        );
        World.Step();
        World.Input.ReleasePointer(1);
        World.Input.ReleasePointer(2);
        World.Run(seconds: 1f);
        Assert.Equal("MAP_LOCKED", World.Find("MapPanel/Card/Text")!.GetComponent<Label>()!.Key);

        WorldMap.Instance.SetCameraRootPos(World.Find("World/Maps/Isles/StageRoot/Glade"));
        World.Run(seconds: 0.1f);
        World.Click(eye, open);
        World.Run(seconds: 1f);
        Click("MapPanel/Card/Go");
        Assert.False(IsShown("GUI/Screen/Pause"));
        LuaFunctionHelper.OpenRuleUI!("Isles");
        AwaitLoading();
        Assert.Null(World.Find("RulePage(Clone)"));
        WaitFor("BattleConfigs");
        Assert.True(IsShown("GUI/Screen/Pause"));
        AssertQuiet();
    }

    [Fact]
    public void An_islands_card_closes_when_the_map_is_dragged_away()
    {
        Enter("WorldMap");
        World.Run(seconds: 1.5f);
        World.Click(
            World.Find("World/Eye/Camera")!.GetComponent<Camera>()!,
            World.Find("World/Maps/Isles/StageRoot/Glade")!.Transform.Position
        );
        World.Run(seconds: 1f);
        Assert.True(IsShown("MapPanel/Card"));
        // Press, move and release fall in separate steps, so that the map sees a drag from x =
        // 1000 to x = 700 and not a click.
        var start = new Vector2(1000f, 600f);
        World.Input.PressPointer(1, start);
        World.Step();
        World.Input.MovePointer(1, start - new Vector2(300f, 0f));
        World.Step();
        World.Input.ReleasePointer(1);
        World.Run(seconds: 0.5f);
        Assert.False(IsShown("MapPanel/Card"));
    }

    [Fact]
    public void Quick_clicks_on_a_name_leave_either_the_names_or_the_speech()
    {
        Enter("WorldMap");
        World.Run(seconds: 1f);
        Camera eye = World.Ui.FindUiCamera(Layers.UI)!.Camera!;
        Label name = World.FindAll<Label>().Single(static label => label.Key == "NAME_PIP");
        // Taken once, so that all three clicks hit the same pixel whatever the first one changes.
        Vector2 place = PixelOf(eye, name.Transform.Position);
        for (int click = 0; click < 3; click++)
            World.Click(place);
        World.Run(seconds: 1f);
        Assert.Equal((true, false), (IsShown("MapPanel/Speech"), IsShown("MapPanel/Names")));
        // An alpha of 1 shows that the change from names to speech has finished and isn't stuck
        // halfway.
        Assert.Equal(1f, World.Find("MapPanel/Speech")!.GetComponent<Panel>()!.Alpha);
    }

    /// <summary>
    /// First, a tip of 3 s loses its stage, and the 4 s on the map go past its end, which must log
    /// nothing. Then a tip of 3 s is left behind and one of 20 s opened on the next visit. After 4
    /// s the old one's time is over, but the new one must still be fully visible.
    /// </summary>
    [Fact]
    public void A_stages_tips_end_with_it()
    {
        SkipLesson();
        Enter("Glade");
        LuaFunctionHelper.OpenGameTipUI!("savings", 3f, null);
        Messenger.Broadcast("TutorialEvent", "Hungry"); // Its advice waits for the end of the tip.
        Enter("WorldMap");
        World.Run(seconds: 4f);
        AssertQuiet();

        Enter("Glade");
        LuaFunctionHelper.OpenGameTipUI!("savings", 3f, null);
        Enter("WorldMap");
        Enter("Glade");
        LuaFunctionHelper.OpenGameTipUI!("savings", 20f, null);
        World.Run(seconds: 4f);
        Assert.Equal(1f, World.Find("Tip")!.GetComponent<AlphaTween>()!.Value);
    }

    /// <summary>
    /// If the 4 s of the first visit still counted, the dialogue would be at 9 s when checked
    /// instead of 5.
    /// </summary>
    [Fact]
    public void A_dialogues_line_has_its_full_time_on_the_next_visit()
    {
        SkipLesson();
        Enter("Glade");
        DialogueManager.ShowDialogue("Warden", record: false, null);
        World.Run(seconds: 4f);
        Enter("WorldMap");
        Enter("Glade");
        DialogueManager.ShowDialogue("Warden", record: false, null);
        World.Run(seconds: 5f);
        Assert.Equal("TALK_WARDEN_CLOSED", World.Find("Room/GUI/Dialogue/Frame/Text")!.GetComponent<Label>()!.Key);
    }

    private sealed class Pages : WebPages
    {
        /// <summary>
        /// Claims that the page has opened and never calls failed, so the survey goes on without a
        /// real page.
        /// </summary>
        protected override bool Open(Uri page, Action? failed) => true;
    }
}
