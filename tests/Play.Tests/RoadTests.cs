/*
 * Walks through the game as a player would, by clicks, key taps and simulated time, and checks
 * what is then seen, heard and kept. Most tests enter a place, wait until an object of it exists
 * and only then read texts or press buttons, so the order of the steps matters. Where the windows
 * would be a detour, a test speaks to the script's Server module, the settings store or the
 * Messenger directly. Sounds and Music read the silent output at the moment of the call, and
 * PlayTogether connects the melee to a relay within the test's own process.
 */
using System.Runtime.CompilerServices;
using Engine;
using KvPackSystem;
using Lockstep;
using Relay;

/// <summary>From the first window into the second stage.</summary>
public sealed class RoadTests : RoadTest
{
    /// <summary>
    /// Null while no room is current, for instance between a lost fight and the next. The room is
    /// checked first, so nobody asks for the player without one.
    /// </summary>
    private static Player? Hero => BaseRoom.current == null ? null : RoomStatic.GetSelfPlayer();

    /// <summary>
    /// The query is lazy, so each use looks at the voices that sound at that moment. The cast
    /// throws if the world has another kind of output.
    /// </summary>
    private IEnumerable<string> Sounds =>
        ((SilentSoundOutput)World.Audio.Output).Playing.Select(static voice => voice.Sample.Name);

    /// <summary>
    /// Fails when no track or more than one is playing. During a cross-fade there are two, so let
    /// the world run for about two seconds after a change of place before reading this.
    /// </summary>
    private string Music => Assert.Single(Sounds, static name => name.StartsWith("music", StringComparison.Ordinal));

    [Fact]
    public void A_newcomer_finds_the_way_to_the_second_stage()
    {
        const string name = "[s]MAP_GLADE"; // Shown as it is, though it looks like markup and a key.
        World.Find("Login/LoginPanel/Sign/Name")!.GetComponent<InputField>()!.Text = name;
        Click("Login/LoginPanel/Sign/Enter");
        WaitFor("Creation");
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        Assert.Equal("Switch player", Text("LeavePlace(Clone)/Window/Leave/Text"));
        World.Tap(Key.Escape);
        World.Run(seconds: 0.5f);
        Click("Creation/CreationPanel/Heroes/Knight");
        Click("Creation/CreationPanel/Card/Choose");
        WaitFor("Lobby");
        World.Run(seconds: 2f); // One piece of music fades while the next begins.
        // Kept for three comparisons: the fight must sound different, while the winner's display
        // and the lobby after the return must sound the same.
        string music = Music;
        Assert.Equal(name, Text("Lobby/LobbyPanel/Plate/Name"));
        Assert.StartsWith("Welcome home", Text("Lobby/LobbyPanel/Note/Text"));
        Assert.NotNull(World.Find("Lobby/Points/Default/AvatarPos/Knight"));
        Click("Lobby/LobbyPanel/SetOut");
        WaitFor("MapPanel");
        // An isle is an object in the world and no button, so the click goes through the map's
        // camera at a point in space. The card that answers has the button to set out.
        World.Click(World.Find("World/Eye/Camera")!.GetComponent<Camera>()!, Vector3.Zero);
        World.Run(seconds: 0.5f);
        Click("MapPanel/Card/Go");
        WaitFor("BattleConfigs");
        World.Run(seconds: 2f);
        Assert.NotEqual(music, Music);

        // The monsters wait until the player knows how to fight.
        Assert.StartsWith("Drag the stick", Text("Tip"));
        Assert.True(RoomStatic.IsLockingCharactersAI());
        Assert.Null(World.Find("Room/GUI/Play/Keys"));
        // The lesson advances by what the player does: walking with D brings the text about
        // striking, J the one about the skill, and K ends it.
        World.Input.Press(Key.D);
        World.Run(seconds: 0.3f);
        World.Input.Release(Key.D);
        Assert.StartsWith("Now strike", Text("Tip"));
        World.Run(seconds: 0.3f);
        World.Tap(Key.J);
        World.Run(seconds: 1f);
        // This tip comes in the middle of the lesson and has to wait. The lesson's text stays and
        // the room's own tip is missing until K has been used; then it appears, and the monsters
        // are released.
        LuaFunctionHelper.OpenGameTipUI!("savings", 8f, null); // As if a chest had been opened.
        Assert.StartsWith("And now your skill", Text("Tip"));
        Assert.Null(World.Find("Room/GUI/Tip"));
        World.Tap(Key.K);
        World.Run(seconds: 1f);
        Assert.StartsWith("Somebody saved", Text("Room/GUI/Tip/Text"));
        Assert.NotNull(World.Find("Room/GUI/Play/Keys"));
        Assert.False(RoomStatic.IsLockingCharactersAI());

        Play(static () => RoomStatic.status.isBattleEnded, longest: 300f);
        World.Run(seconds: 1f);
        Assert.Equal("The glade is yours!", Text("Room/GUI/End/Text"));
        Assert.Contains("win", Sounds);
        World.Run(seconds: 2f);
        Assert.Equal(music, Music); // It also plays while the winner is shown.
        // The script is asked for the next stage, so the test doesn't depend on the order of the
        // stages. For MoonGate the text's key becomes STAGE_OPENS_MOONGATE.
        string next = LuaManager.Instance!.DoString<string>("return require('Server').nextStage('Glade')", "test")!;
        // Four spaces separate the rewards: first the gold, then the stage that opens. The amount
        // is the last word of the first part, so "Gold 25" would give "25".
        string[] rewards = Text("Room/GUI/End/Rewards").Split("    ");
        Assert.Equal(World.Localization.Get($"STAGE_OPENS_{next.ToUpperInvariant()}"), rewards[1]);
        string gold = rewards[0].Split(' ')[^1];
        Assert.NotEqual("0", gold);
        Click("Room/GUI/End/Buttons/Next");
        // Scenes lie on top of each other, and the last one is the place where the player is.
        WaitUntil(() => World.Scenes.Last().Name == next);
        WaitFor("BattleConfigs");
        Leave();
        WaitFor("MapPanel");
        Leave();
        WaitFor("Lobby");
        World.Run(seconds: 2f);
        // The newcomer began with nothing and has won a single fight, so its reward must be the
        // whole sum on the plate.
        Assert.Equal(gold, Text("Lobby/LobbyPanel/Plate/Gold"));
        Assert.Equal(music, Music);

        // A returning player reaches the lobby with one click.
        Leave();
        WaitFor("Login/LoginPanel/Sign");
        Click("Login/LoginPanel/Sign/Enter");
        WaitFor("Lobby");
        Assert.Equal(name, Text("Lobby/LobbyPanel/Plate/Name"));
        Enter("Glade");
        WaitFor("Wave");
        Assert.Equal(name, Text("Title"));
        // That the lesson was taken is remembered for each account: this player sees no tip on the
        // same stage where Bea, further down, gets one.
        Assert.Null(World.Find("Tip"));

        // Another player on the same machine is taught as well.
        LuaManager.Instance!.DoString("require('Server').login('Bea')", "test.lua");
        Enter("WorldMap");
        Enter("Glade");
        WaitFor("Tip");
        AssertQuiet();
    }

    [Fact]
    public void The_music_at_home_is_as_loud_after_a_fight_as_before()
    {
        // Single throws unless exactly one sound is playing, effects included. The three seconds
        // before each call let fades and other sounds run out.
        float Loudness() => ((SilentSoundOutput)World.Audio.Output).Playing.Single().Mix.Volume;
        SkipLesson();
        Enter("WorldMap");
        World.Run(seconds: 3f);
        float before = Loudness();
        // Without this, two silent measurements would count as equal and prove nothing.
        Assert.InRange(before, 0.1f, 1f);
        Enter("Glade");
        RoomStatic.Fail();
        // The defeat gets time to play out, so that a volume which it lowers and doesn't restore
        // would show on the map afterwards.
        World.Run(seconds: 9f);
        Enter("WorldMap");
        World.Run(seconds: 3f);
        Assert.Equal(before, Loudness(), tolerance: 0.01f);
    }

    [Fact]
    public void Whoever_falls_too_often_has_lost_and_may_try_again()
    {
        SkipLesson();
        Enter("Glade");
        // The check at the top of the loop runs before each fall, so the first and the second must
        // leave the battle open, and the third must end it. The five seconds give the player time
        // to get up again.
        for (int fall = 1; fall <= 3; fall++)
        {
            Assert.False(RoomStatic.status.isBattleEnded);
            Self.Kill(ignoreDeadState: false);
            World.Run(seconds: 5f);
        }
        Assert.True(RoomStatic.status.isBattleEnded);
        AssertQuiet();
        Assert.Equal("They have eaten your lunch", Text("Room/GUI/End/Text"));
        Assert.Null(World.Find("Room/GUI/End/Buttons/Next"));
        Room lost = Room.current!;
        Click("Room/GUI/End/Buttons/Again");
        // The lost room may still be current just after the click. Waiting for a different room
        // with a player in it keeps the next checks from reading the old fight's state.
        WaitUntil(() => Room.current is { } room && room != lost && Hero != null);
        World.Run(seconds: 0.5f);
        Assert.Equal((false, false), (RoomStatic.status.isBattleEnded, Self.isDead));
        AssertQuiet();
    }

    [Fact]
    public void Every_place_can_be_entered_and_left()
    {
        Enter("WorldMap");
        // The names come from the map itself, so a stage added there is visited without a change
        // here.
        string[] isles = [.. WorldMap.Instance!.stages.Select(static stage => stage.SceneObject.Name)];
        foreach (string place in (string[])[.. isles, "Wardrobe", "Inn", "Study", "CharacterCreation"])
        {
            Enter(place);
            Leave();
            WaitUntil(() => World.Scenes.Last().Name is "WorldMap" or "Lobby");
            World.Run(seconds: 0.5f);
            // A pause that outlived its place would show here as another time scale.
            Assert.Equal(1f, World.Clock.TimeScale);
        }
        // A scene left behind by one of the visits would raise this count, and a battle that was
        // not cleared would still be the current room.
        Assert.Equal(3, World.Scenes.Count);
        Assert.Null(BaseRoom.current);
        AssertQuiet();
    }

    [Fact]
    public void The_map_opens_where_the_player_comes_from_or_at_the_stage_that_he_has_just_opened()
    {
        Assert.Equal("Shrine", InViewAfter("Shrine"));
        Assert.Equal("Glade", InViewAfter("Lobby"));
        // Winning Glade opens MoonGate, and the map then shows that isle to whoever comes from
        // Glade, though not to whoever comes from Shrine. Once the script has noted it as seen,
        // coming from Glade shows Glade again.
        LuaManager.Instance!.DoString("require('Server').winStage('Glade', 0)", "test.lua");
        Assert.Equal("MoonGate", InViewAfter("Glade"));
        Assert.Equal("Shrine", InViewAfter("Shrine"));
        LuaManager.Instance.DoString("require('Server').see('StageMoonGate')", "test.lua");
        Assert.Equal("Glade", InViewAfter("Glade"));

        string InViewAfter(string place)
        {
            Enter(place);
            Enter("WorldMap");
            Vector3 view = WorldMap.Instance!.cameraRoot!.Position;
            // The camera need not stand exactly at a stage, so the nearest one counts as the one
            // in view.
            return WorldMap.Instance.stages.MinBy(isle => Vector3.Distance(isle.Position, view))!.SceneObject.Name;
        }
    }

    [Fact]
    public void Every_place_knows_what_the_player_has_earned_in_another_window()
    {
        LuaManager.Instance!.DoString("require('Server').login('Ada')", "test.lua");
        Enter("Lobby");
        // Changes the stored account behind the running game's back, as a second window would. The
        // lobby was entered before, so a copy kept in memory would still say 0. The replacement
        // needs this exact spelling, without a space after the colon; otherwise nothing changes
        // and the last check fails.
        GameSettings.Store.Change(
            GameSettings.MakeKey("StandInServer") + "-Ada",
            static account => account.Replace("\"gold\":0", "\"gold\":70")
        );
        Enter("WorldMap");
        Enter("Lobby");
        Assert.Equal("70", Text("Lobby/LobbyPanel/Plate/Gold"));
    }

    [Fact]
    public void What_a_stage_hears_of_ends_with_it()
    {
        Enter("Glade");
        Enter("Rivals");
        int eaten = 0;
        // Listeners of the Glade that outlived it would be called by the same event in Rivals and
        // could log errors. Six meals have to happen first, or a quiet log would say nothing.
        Messenger.AddListener<int, int, int>(MessengerEvents.ON_CREATURE_EAT_FOOD, (_, _, _) => eaten++);
        WaitUntil(() => eaten > 5);
        Assert.DoesNotContain(Logged, static entry => entry.Level == LogLevel.Error);
    }

    [Fact]
    public void Whoever_left_from_the_meadow_finds_the_lobby_as_usual()
    {
        Enter("Lobby");
        Click("Lobby/LobbyPanel/Meadow");
        World.Run(seconds: 0.5f);
        Enter("WorldMap");
        Enter("Lobby");
        // A drag of 150 to the right. The step in between lets the game see the press before the
        // movement.
        World.Input.PressPointer(1, new(300f, 400f));
        World.Step();
        World.Input.MovePointer(1, new(450f, 400f)); // The shop comes into sight.
        World.Run(seconds: 0.2f);
        World.Input.ReleasePointer(1);
        World.Run(seconds: 0.5f);
        Click("Lobby/LobbyPanel/Signs/Shop/Button");
        Click("Lobby/LobbyPanel/Back");
        Assert.NotNull(World.Find("Lobby/Points/Default/AvatarPos/Knight"));
        AssertQuiet();
    }

    [Fact]
    public void Time_in_the_lobby_changes_nothing_about_a_fight()
    {
        Enter("Lobby");
        Click("Lobby/LobbyPanel/Meadow");
        UtilEx.intSeed = 77; // Sets the next fight's seed, as a server's script may.
        World.Run(seconds: 5f);
        // Draws in the meadow have moved the seed on, which shows that the 77 found in the fight
        // below was put back and didn't just remain.
        Assert.NotEqual(77ul, UtilEx.intSeed);
        Enter("Melee");
        // The melee still waits for the choice of how to play, so the seed is fresh: no number has
        // been drawn and no step simulated.
        Assert.Equal((77ul, 0, false), (UtilEx.intSeed, UtilEx.rndCalls, LockstepManager.Instance!.isStarted));
        Enter("Lobby");
        UtilEx.RandomValue();
        Enter("Melee");
        Assert.Equal(77ul, UtilEx.intSeed);
        // A fight that was merely entered doesn't use up the 77, as the second visit showed. This
        // one is really begun, and so the next starts from 1.
        Click("Room/GUI/Choice/Alone");
        World.Run(seconds: 1f);
        Enter("Melee");
        Assert.Equal(1ul, UtilEx.intSeed);
        AssertQuiet();
    }

    /// <summary>
    /// Counts objects of left scenes that survive a collection. One in twenty may, rounded down: of
    /// 200 references 10 may be alive, of 19 none.
    /// </summary>
    [Fact]
    public void Places_that_were_left_are_let_go()
    {
        SkipLesson();
        WeakReference[] left = [.. Visit("Glade"), .. Visit("WorldMap")];
        Enter("MoonGate"); // Some objects refer to the last battle until the next one begins.
        GC.Collect();
        // The first collection may only queue objects for their finalizers. These have to run
        // before a second one can free what they still held.
        GC.WaitForPendingFinalizers();
        GC.Collect();
        // Scripts may still refer to a few objects.
        Assert.InRange(left.Count(static item => item.IsAlive), 0, left.Length / 20);
    }

    // A method of its own, so that no local variable holds the objects.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private WeakReference[] Visit(string place)
    {
        Enter(place);
        // Inactive objects count as well. The filter by scene leaves out those that are kept
        // across scenes and rightly live on.
        Transform[] items = World.FindAll<Transform>(includeInactive: true);
        return
        [
            .. items
                .Where(item => item.SceneObject.Scene.Name == place)
                .Select(static item => new WeakReference(item.SceneObject)),
        ];
    }

    [Fact]
    public void The_settings_are_at_hand_everywhere_and_change_the_language_at_once()
    {
        SkipLesson();
        Enter("Glade");
        Click("GUI/Screen/Pause", Layers.Find(Korvane.GameManager.AlwaysShown));
        WaitFor("LeavePlace(Clone)");
        Click("LeavePlace(Clone)/Window/Settings");
        WaitFor("SettingsWindow(Clone)");
        Click("SettingsWindow(Clone)/Settings/zh-CN");
        Assert.Equal("设置", Text("SettingsWindow(Clone)/Settings/Title"));
        // This text was on the screen before the language changed, so it must be rewritten in
        // place and not just when a window opens.
        Assert.StartsWith("第", Text("Room/GUI/Play/Wave/Text"));
        Assert.Equal("zh-CN", GameConfig.language);
        Click("SettingsWindow(Clone)/Settings/Close");
        // Closing the settings leads back to the menu and not into the fight, so the monsters stay
        // locked until the player chooses to stay.
        WaitFor("LeavePlace(Clone)");
        Assert.Null(World.Find("SettingsWindow(Clone)"));
        Assert.True(RoomStatic.IsLockingCharactersAI());
        Click("LeavePlace(Clone)/Window/Stay");
        Assert.False(RoomStatic.IsLockingCharactersAI());
        AssertQuiet();
    }

    [Fact]
    public void The_menu_says_whether_the_fight_waits_for_it()
    {
        using var server = new RelayServer();
        _ = new Battle(server, playerCount: 2);
        Enter("Melee");
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        Assert.Equal("Game paused", Text("LeavePlace(Clone)/Window/Title"));

        // The menu stays open while the fight becomes a shared one. Nobody can pause that for the
        // others, so the title has to change under the player's eyes.
        PlayTogether(server);
        Assert.Equal("The fight goes on", Text("LeavePlace(Clone)/Window/Title"));
        // The using statement disposes of the server once more at the end, so Dispose has to bear
        // a second call.
        server.Dispose();
        WaitUntil(() => Text("LeavePlace(Clone)/Window/Title") == "Connection lost");
    }

    [Fact]
    public void With_others_the_question_about_a_slow_picture_waits_until_the_player_has_left()
    {
        using var server = new RelayServer();
        _ = new Battle(server, playerCount: 2);
        GameSettings.SetQuality(GameQuality.High);
        Enter("Melee");
        PlayTogether(server);
        // Reports slow frames directly, without having to play slowly. During the shared fight the
        // question must neither appear nor lock the controls; it comes up once the player is back
        // at the map.
        Messenger.Broadcast("LowFPSDetected");
        World.Run(seconds: 0.5f);
        Assert.Equal((null, false), (World.Find("SlowPicture(Clone)"), PlayerController.current!.locked));
        Leave();
        WaitFor("SlowPicture(Clone)");
        Assert.NotNull(World.Find("MapPanel"));
    }

    /// <summary>
    /// Needs a scene with a MeleeStage and a server that already has a battle. The server works
    /// only when updated, on this same thread, so the wait's condition does that in each round. The
    /// last step lets the scene react to being shared.
    /// </summary>
    private void PlayTogether(RelayServer server)
    {
        MeleeStage stage = World.FindFirst<MeleeStage>()!;
        stage.address = $"127.0.0.1:{server.Port}";
        stage.PlayTogether();
        WaitUntil(() =>
        {
            server.Update();
            return LockstepManager.IsShared;
        });
        World.Step();
    }

    [Fact]
    public void A_place_that_has_failed_can_be_left()
    {
        using var troubles = new Troubles();
        // From here on a logged exception opens a box and stops time. What its button offers
        // depends on the place: back to the map from a stage, but quitting at the login.
        troubles.TellIn(World);
        Enter("Glade");
        Log.Exception(new InvalidOperationException("Broken"), "A script");
        World.Run(seconds: 0.1f);
        TroubleBox box = World.FindFirst<TroubleBox>()!;
        Assert.Equal(("Broken", "Back to the map", 0f), (box.detail.Text, box.leave.Text, World.Clock.TimeScale));
        box.Leave();
        WaitFor("MapPanel");
        Assert.Equal(1f, World.Clock.TimeScale);

        Enter("Login");
        Log.Exception(new InvalidOperationException("Again"), "A script");
        World.Run(seconds: 0.1f);
        box = World.FindFirst<TroubleBox>()!;
        Assert.Equal("Quit the game", box.leave.Text);
        Enter("Lobby"); // The place changes behind the box.
        // The button does what it said when the box opened: it still reads "Quit the game", so it
        // quits, although the lobby now lies behind it.
        box.Leave();
        Assert.True(World.IsQuitting);
    }

    [Fact]
    public void Whoever_was_damaged_on_the_server_begins_anew_and_is_kept_for_repair()
    {
        string key = GameSettings.MakeKey("StandInServer") + "-Ada";
        // An account that breaks off in the middle of its JSON. The login has to log an error that
        // names Ada, keep this text under the key with "-damaged" and start from zero, so that the
        // win's 5 is all the gold.
        GameSettings.Store.SetText(key, """{ "name": "Ada", "gold": """);
        LuaManager.Instance!.DoString(
            "require('Server').login('Ada') require('Server').winStage('Glade', 5)",
            "test.lua"
        );
        Assert.Contains(Logged, static entry => entry.Level == LogLevel.Error && entry.Text.Contains("Ada"));
        Assert.StartsWith("{ ", GameSettings.Store.GetText(key + "-damaged"));
        Assert.Contains("\"gold\":5", GameSettings.Store.GetText(key));
    }

    [Fact]
    public void Who_plays_too_slowly_is_offered_a_simpler_picture()
    {
        SkipLesson();
        GameSettings.SetQuality(GameQuality.High);
        Enter("Glade");
        // 300 steps of 0.05 seconds are 15 seconds at 20 frames per second, slow enough for the
        // question to come up.
        for (int frame = 0; frame < 300; frame++)
            World.Step(0.05f);
        WaitFor("SlowPicture(Clone)");
        World.Tap(Key.Escape);
        World.Run(seconds: 0.2f);
        Assert.Null(World.Find("SlowPicture(Clone)"));
        Messenger.Broadcast("LowFPSDetected");
        WaitFor("SlowPicture(Clone)");
        Click("SlowPicture(Clone)/Window/Simplify");
        Assert.Equal(GameQuality.Med, GameSettings.quality);
        Assert.Null(World.Find("SlowPicture(Clone)"));
        // One answer doesn't end the measuring: after the change to Med, the same slow play must
        // bring the question again, and the next step is Low.
        for (int frame = 0; frame < 300; frame++)
            World.Step(0.05f);
        WaitFor("SlowPicture(Clone)");
        Click("SlowPicture(Clone)/Window/Simplify");
        Assert.Equal(GameQuality.Low, GameSettings.quality);
        AssertQuiet();
    }

    /// <param name="loads">The function with which scripts load the panel.</param>
    /// <param name="button">The lobby's button that opens it; empty for the back key.</param>
    [Theory]
    [InlineData("KvPackSystem.ResourceManager.LoadUI", "Lobby/LobbyPanel/Plate/Face", "UIHero(Clone)")]
    [InlineData("Korvane.PanelManager.CreatePanel", "", "LeavePlace(Clone)")]
    public void A_panel_that_was_slow_to_load_does_not_open_in_the_next_place(string loads, string button, string panel)
    {
        SkipLesson();
        Enter("Lobby");
        // Puts a Lua function in front of the loader that holds back one call. When called, it
        // removes itself by setting the name to nil, which uncovers the real loader, and defines
        // arrive() to make the call later. Its result has to look like a load under way, so
        // AddLoadCompleteHandler is Lua's own type function, which accepts a handler and does
        // nothing with it.
        LuaManager.Instance!.DoString(
            $"{loads} = function(self, name, done) {loads} = nil  arrive = function() {loads}(self, name, done) end  return {{ AddLoadCompleteHandler = type }} end",
            "test.lua"
        );
        if (button == "")
            World.Tap(Key.Escape);
        else
            Click(button);
        Enter("Glade");
        LuaManager.Instance.DoString("arrive()", "test.lua");
        // Without this wait the panel could be missing just because it is still loading.
        WaitUntil(() => World.FindFirst<ResourceLoader>()!.Records.All(static record => record.loadCompleted));
        World.Run(seconds: 0.1f);
        Assert.Null(World.Find(panel));
        AssertQuiet();
    }

    [Fact]
    public void Stages_can_hide_behind_the_curtain()
    {
        bool isDark = false;
        LuaFunctionHelper.FadeInBlackScreen!(() => isDark = true);
        World.Run(seconds: 0.5f);
        AlphaTween curtain = World.Find("Curtain")!.GetComponent<AlphaTween>()!;
        // Both count: the callback has run and the curtain is fully closed. Fading out below also
        // works without a callback.
        Assert.Equal((true, 1f), (isDark, curtain.Value));
        LuaFunctionHelper.FadeOutBlackScreen!(null);
        World.Run(seconds: 0.5f);
        Assert.Equal(0f, curtain.Value);
    }
}
