/*
 * Plays the login, the creation of a hero, the lobby and the world map through touches, clicks and
 * scripts, and checks what the player then sees. Find, Text, Click, ClickTip and Drag turn paths
 * of objects into input and let some frames pass, so that the scene can react before the next
 * check. Progress is kept by the Lua module Server, which tests change directly where playing
 * would take too long. When a test ends, Dispose also fails it for any log entry above or below
 * Info.
 */
using Engine;
using KvPackSystem;
using Tarvex;

/// <summary>The scenes on the way to the battle, as players use them.</summary>
public sealed class RoadScenesTests : WorldTest
{
    public override void Dispose()
    {
        // The world is closed first, so that entries logged while closing count as well. A test
        // that expects a warning has to clear Logged itself.
        base.Dispose();
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    private Camera UiCamera => World.Ui.FindUiCamera(Layers.UI)!.Camera!;

    /// <summary>Finds inactive objects, too.</summary>
    private SceneObject Find(string path)
    {
        // Only the first slash splits: "Lobby/LobbyPanel/Back" gives the root "Lobby" and the
        // child path "LobbyPanel/Back". A path therefore needs at least one slash.
        string[] names = path.Split('/', 2);
        return World.Find(names[0])?.FindChild(names[1]) ?? throw new ArgumentException(path);
    }

    private string Text(string label) => Find(label).GetComponent<Label>()!.PlainText;

    private void Click(string widget)
    {
        // Clicks the pixel where the widget is drawn instead of calling the button, so whatever
        // covers it would get the click.
        World.Click(UiCamera, Find(widget).Transform.Position);
        // Six more frames after the two of the click itself.
        World.Run(seconds: 0.1f);
    }

    /// <summary>Clicks the button of that name at the first creature that has one.</summary>
    private void ClickTip(string name)
    {
        // First throws if no button has that name, so a missing tip fails the test here.
        Button tip = CreatureLandUI
            .Instance!.SceneObject.GetComponentsInChildren<Button>()
            .First(button => button.SceneObject.Name == name);
        World.Click(UiCamera, tip.Transform.Position);
        World.Run(seconds: 0.1f);
    }

    /// <summary>
    /// Draws one finger along in ten steps, so that 100 pixels become ten moves of 10. The half
    /// second after the release lets the view come to rest before it is measured.
    /// </summary>
    private void Drag(Vector2 from, Vector2 to)
    {
        World.Input.PressPointer(1, from);
        World.Step();
        for (int step = 1; step <= 10; step++)
        {
            World.Input.MovePointer(1, Vector2.Lerp(from, to, step / 10f));
            World.Step();
        }
        World.Input.ReleasePointer(1);
        World.Run(seconds: 0.5f);
    }

    /// <summary>In these scenes an area for dragging covers the screen, behind the buttons.</summary>
    [Theory]
    [InlineData("Lobby", "Lobby/LobbyPanel/SetOut")]
    [InlineData("WorldMap", "MapPanel/Home")]
    [InlineData("CharacterCreation", "Creation/CreationPanel/Card/Choose")]
    public void Keys_press_buttons_unless_a_menu_covers_them(string scene, string button)
    {
        World.Open(scene);
        World.Run(seconds: 0.5f);
        Assert.True(World.Ui.LeavesKeysTo(Find(button)));
        // The copied prefab is the menu that covers the button. It gets one step before the button
        // is asked again.
        World.Assets.Find<SceneObject>("LeavePlace")!.Copy();
        World.Step();
        Assert.False(World.Ui.LeavesKeysTo(Find(button)));
    }

    /// <summary>The title says so, whether there is a fight or not.</summary>
    [Theory]
    [InlineData("Range")]
    [InlineData("Shrine")]
    [InlineData("Wardrobe")]
    [InlineData("Inn")]
    [InlineData("Lobby")]
    public void The_game_is_paused_behind_menus(string scene)
    {
        World.Open(scene);
        World.Run(seconds: 0.5f);
        LuaHelper.PauseForMenu(true);
        World.Run(seconds: 0.1f);
        // Read a moment after the pause began, so that the clock has had time to stop.
        float time = World.Clock.Time;
        // Pauses nest: after two calls with true and one with false the clock must still stand,
        // and only the second false lets it run.
        LuaHelper.PauseForMenu(true); // A second menu over the first.
        LuaHelper.PauseForMenu(false);
        World.Run(seconds: 1f);
        Assert.Equal(time, World.Clock.Time);
        LuaHelper.PauseForMenu(false);
        World.Run(seconds: 1f);
        Assert.Equal(time + 1f, World.Clock.Time, 0.1f);
    }

    /// <summary>Wins all stages of the road, one after the other.</summary>
    /// <param name="arrive">Called before each, with its name.</param>
    private static void WinStages(Action<string> arrive)
    {
        // Needs an open scene, as the scripts are reached through LuaManager.Instance.
        LuaManager scripts = LuaManager.Instance!;
        while (!scripts.DoString<bool>("return require('Server').hasWonRoad()", "test"))
        {
            // The stage is announced before it is won, because newestStage moves on with the
            // victory. The loop ends only when hasWonRoad becomes true, so each victory must bring
            // the road forward.
            arrive(scripts.DoString<string>("return require('Server').newestStage()", "test")!);
            scripts.DoString("local Server = require('Server') Server.winStage(Server.newestStage(), 0)", "test");
        }
    }

    [Fact]
    public void The_login_asks_for_a_name_after_its_film()
    {
        World.Open("Login");
        World.Run(seconds: 1f);
        // After one second the film still hides the sign, and the name is entered only after five.
        Assert.False(Find("Login/LoginPanel/Sign").ActiveSelf);
        World.Run(seconds: 4f);
        Find("Login/LoginPanel/Sign/Name").GetComponent<InputField>()!.Text = "Ada";
        Click("Login/LoginPanel/Sign/Enter");
        World.Run(seconds: 1f);
        Assert.Equal("Welcome, Ada!", Text("Login/LoginPanel/Welcome"));
        Assert.False(Find("Login/LoginPanel/Sign").ActiveSelf);
    }

    [Fact]
    public void The_player_looks_at_the_heroes_one_by_one()
    {
        World.Open("CharacterCreation");
        World.Run(seconds: 1.5f);
        Transform knight = Find("Creation/Stage/Knight/Figure").Transform;
        // A drag of 100 pixels turns the figure by 50 degrees. DeltaAngle takes the short way
        // round, so a turn from 340 to 30 degrees counts as 50 and not as 310; the direction
        // doesn't matter.
        float heading = knight.EulerAngles.y;
        Drag(new(300f, 300f), new(400f, 300f));
        Assert.Equal(50f, MathF.Abs(Mathf.DeltaAngle(heading, knight.EulerAngles.y)), 1f);
        // Remembered before the choice, since the eye must move more than 3 units towards smaller
        // x to face the mage.
        float x = Find("Creation/Eye").Transform.Position.x;
        Click("Creation/CreationPanel/Heroes/Mage");
        World.Run(seconds: 1.5f);
        Assert.True(Find("Creation/Eye").Transform.Position.x < x - 3f);
        Assert.Equal("The mage", Text("Creation/CreationPanel/Card/Title"));
        Assert.Equal("Ui", Find("Creation/CreationPanel/Heroes/Mage/Face").GetComponent<Sprite>()!.Atlas!.Name);
    }

    [Fact]
    public void The_lobby_is_dragged_along_and_has_a_shop_to_visit()
    {
        World.Open("Lobby");
        World.Run(seconds: 0.5f);
        Transform turn = Find("Lobby/Points/Default/Turn").Transform;
        Assert.Equal(175f, turn.EulerAngles.y, 0.1f);
        Drag(new(300f, 400f), new(450f, 400f));
        // The drag of 150 pixels has to turn the view by 5 to 35 degrees from its 175.
        Assert.InRange(turn.EulerAngles.y, 140f, 170f);
        // Taken half a second after the release. The drag of a single pixel that follows would
        // reveal any further sliding as a difference above 0.5 degrees.
        float heading = turn.EulerAngles.y;
        Drag(new(450f, 400f), new(451f, 400f)); // The view hasn't slid on meanwhile.
        Assert.Equal(heading, turn.EulerAngles.y, 0.5f);

        Click("Lobby/LobbyPanel/Signs/Shop/Button");
        // The path finds the knight only if he has been moved to the shop's place.
        Assert.Equal("AvatarPos", Find("Lobby/Points/Shop/AvatarPos/Knight").Transform.Parent!.SceneObject.Name);
        Transform eye = Find("Lobby/Points/Shop/Look/Eye").Transform;
        Assert.Equal(4.4f, eye.LocalPosition.Magnitude, 0.01f);
        // Two fingers 100 pixels apart spread to 200, which brings the eye one unit closer, from
        // 4.4 to 3.4.
        World.Input.PressPointer(1, new(500f, 400f));
        World.Input.PressPointer(2, new(600f, 400f));
        World.Run(seconds: 0.1f);
        World.Input.MovePointer(2, new(700f, 400f));
        World.Run(seconds: 0.1f);
        Assert.Equal(3.4f, eye.LocalPosition.Magnitude, 0.01f);
        // Both fingers are lifted before the wheel turns, so that the change from 3.4 to 3.8 comes
        // from the wheel alone.
        World.Input.ReleasePointer(1);
        World.Input.ReleasePointer(2);
        World.Run(seconds: 0.1f);
        World.Input.TurnWheel(new(0f, -1f));
        World.Run(seconds: 0.1f);
        Assert.Equal(3.8f, eye.LocalPosition.Magnitude, 0.01f);
        Click("Lobby/LobbyPanel/Photo");
        Assert.StartsWith("Saved ", Text("Lobby/LobbyPanel/Note/Text"));
        // The card is kept in a variable, as it is looked at both while shown and while hidden.
        SceneObject card = Find("Lobby/LobbyPanel/Album/Postcard");
        World.Run(seconds: 4f);
        Assert.False(card.ActiveSelf);
        // A second photo must bring the card back at full opacity after it has vanished once.
        Click("Lobby/LobbyPanel/Photo");
        Assert.Equal((true, 1f), (card.ActiveSelf, card.GetComponent<Panel>()!.Alpha));
        Click("Lobby/LobbyPanel/Back");
        Assert.Equal((true, false), (Find("Lobby/Points/Default").ActiveSelf, card.ActiveSelf));
        // Two seconds let other sounds end and the volume settle, because Single fails if anything
        // besides the music is playing.
        World.Run(seconds: 2f);
        (SoundSample music, VoiceMix mix) = Assert.Single(((SilentSoundOutput)World.Audio.Output).Playing);
        Assert.Equal(("musicLobby", 0.42f), (music.Name, MathF.Round(mix.Volume, 2)));
    }

    [Fact]
    public void The_hero_shows_himself_from_all_sides()
    {
        World.Open("Lobby");
        World.Run(seconds: 0.5f);
        SceneObject lobby = Find("Lobby/LobbyPanel");
        // Counted before the first visit, so that a camera left behind by the hero's page shows up
        // as a difference.
        int cameras = World.FindAll<Camera>().Length;
        // The second visit proves that closing the page leaves the lobby fit to open it again.
        for (int visit = 0; visit < 2; visit++)
        {
            Click("Lobby/LobbyPanel/Plate/Face");
            WaitUntil(() => !lobby.ActiveInHierarchy);
            World.Step(); // Nobody can touch what isn't shown yet.
            Assert.Equal("The knight", Text("UIHero(Clone)/Page/Card/Title"));
            Assert.Equal(7f, Find("UIHero(Clone)/Show/Stand/Eye").GetComponent<Camera>()!.Depth);
            Transform figures = Find("UIHero(Clone)/Show/Figures").Transform;
            float heading = figures.EulerAngles.y;
            Drag(new(300f, 300f), new(400f, 300f));
            Assert.Equal(50f, MathF.Abs(Mathf.DeltaAngle(heading, figures.EulerAngles.y)), 1f);

            Click("UIHero(Clone)/Page/Card/Back");
            Assert.Null(World.Find("UIHero(Clone)"));
            Assert.Equal(cameras, World.FindAll<Camera>().Length);
        }
    }

    [Fact]
    public void Friends_from_won_stages_stroll_about_the_meadow_and_earn_their_lessons()
    {
        World.Open("Lobby");
        World.Run(seconds: 0.5f);
        LuaManager.Instance!.DoString("require('Server').winStage('Glade', 26)", "test");
        Click("Lobby/LobbyPanel/Meadow");
        World.Run(seconds: 0.5f);
        Character[] friends = World.FindAll<Character>();
        // Asks the scripts how many creatures the player owns, and the meadow must show just as
        // many. The check for more than one keeps the comparison from passing on an empty meadow.
        int expected = LuaManager.Instance.DoString<int>("return #require('Server').creatures()", "test");
        Assert.Equal((true, expected), (expected > 1, friends.Length));
        Vector3 home = friends[0].Transform.Position;
        World.Run(seconds: 6f);
        Assert.NotEqual(home, friends[0].Transform.Position);

        // A creature that is touched stands still for the camera, and only then shows its buttons.
        Camera eye = GameMainCamera.Instance.camera!;
        // Kept for the end, when leaving the creature must bring the camera back to this very
        // place.
        Vector3 farAway = eye.Transform.Position;
        // Aims 0.6 above the creature's position, not at the position itself.
        World.Click(eye, friends[0].Transform.Position + Vector3.Up * 0.6f);
        World.Run(seconds: 1f);
        Assert.InRange(Vector3.Distance(eye.Transform.Position, friends[0].Transform.Position), 6f, 9f);
        ClickTip("Bg");
        Assert.Equal("34", Text("Lobby/LobbyPanel/Plate/Gold"));
        // The lesson costs 30 of the 34 gold pieces, which leaves 4.
        ClickTip("LevelUpTipBg");
        Assert.Equal("4", Text("Lobby/LobbyPanel/Plate/Gold"));
        World.Run(seconds: 1f);
        Assert.NotNull(World.Find("FxLevelUp(Clone)")); // It outlasts the creature's joy.
        Click("Lobby/LobbyPanel/Back");
        World.Run(seconds: 1f);
        Assert.Equal(0f, Vector3.Distance(farAway, eye.Transform.Position), 0.001f);
        // The first Back left only the creature; this one leaves the meadow for the lobby.
        Click("Lobby/LobbyPanel/Back");
        Assert.True(Find("Lobby/Points/Default").ActiveSelf);
        var guest = Find("Inn/InnTroll").GetComponent<ClipPlayer>()!;
        WaitUntil(() => guest.IsPlaying("Attack1")); // He still boasts from time to time.
    }

    [Fact]
    public void The_meadow_can_be_dragged_and_zoomed_on_every_visit()
    {
        World.Open("Lobby");
        World.Run(seconds: 0.5f);
        // On the second visit the camera must obey as on the first, with the same numbers.
        for (int visit = 0; visit < 2; visit++)
        {
            Click("Lobby/LobbyPanel/Meadow");
            World.Run(seconds: 0.5f);
            Transform eye = GameMainCamera.Instance.camera!.Transform;
            Vector3 start = eye.Position;
            // The mouse is in place before the button goes down, so exactly 100 pixels are
            // dragged. They move the camera 1.4 units the opposite way, towards smaller x.
            World.Input.MoveMouse(new(500f, 400f));
            World.Input.Press(Key.Mouse0);
            World.Step();
            World.Input.MoveMouse(new(600f, 400f));
            World.Step();
            World.Input.Release(Key.Mouse0);
            World.Step();
            Assert.Equal(1.4f, start.x - eye.Position.x, 0.01f);
            World.Input.TurnWheel(new(0f, 1f));
            World.Step();
            // Giving start the present x removes what the drag has done, so only the wheel's
            // movement of one unit is measured.
            Vector3 way = eye.Position - start with { x = eye.Position.x };
            Assert.Equal((1f, true), (MathF.Round(way.Magnitude, 2), way.z > 0f)); // Closer, as at the shop.
            Click("Lobby/LobbyPanel/Back");
        }
    }

    [Fact]
    public void A_name_that_nobody_knows_is_asked_about_where_others_are_known()
    {
        World.Open("Login");
        World.Run(seconds: 0.2f);
        // Makes Ada known to the server and stores her name on the device before the film is over,
        // as if she had played here earlier.
        LuaManager.Instance!.DoString(
            "require('Server').login('Ada') GameSettings.Store:SetText(GameSettings.MakeKey('Player'), 'Ada')",
            "test"
        );
        World.Run(seconds: 5f);
        var name = Find("Login/LoginPanel/Sign/Name").GetComponent<InputField>()!;
        name.Text = "Adaa";
        Click("Login/LoginPanel/Sign/Enter");
        Click("Login/LoginPanel/Sign/Enter"); // A double click is no answer.
        World.Run(seconds: 2f);
        Assert.Equal("Are you new here, Adaa?", Text("Login/LoginPanel/Sign/Title"));
        Assert.True(Find("Login/LoginPanel/Sign").ActiveSelf);
        name.Text = "Ada";
        // Read without a step in between, so the title has to change as soon as the text does.
        Assert.Equal("Welcome back!", Text("Login/LoginPanel/Sign/Title"));
        Assert.Equal("Begin", Text("Login/LoginPanel/Sign/Enter/Text"));
        Click("Login/LoginPanel/Sign/Enter");
        World.Run(seconds: 2f);
        Assert.Equal("Welcome, Ada!", Text("Login/LoginPanel/Welcome"));
    }

    [Fact]
    public void Pip_praises_whoever_has_won_the_whole_road_once()
    {
        World.Open("WorldMap");
        World.Run(seconds: 0.2f);
        // The empty action is enough here, since only the victories matter.
        WinStages(static _ => { });
        // The first opening after the last victory must show the praise, and the next one must
        // not.
        foreach (bool isFirst in (bool[])[true, false])
        {
            World.Open("WorldMap");
            World.Run(seconds: 0.5f);
            Assert.Equal(isFirst, World.FindAll<Label>().Any(static label => label.Text.StartsWith("You did it!")));
            World.Unload(World.Scenes[^1]);
        }
    }

    [Fact]
    public void A_new_stage_has_a_badge_until_the_player_was_there()
    {
        // Opens a scene, counts the sprites named "Reminder" and unloads it again, so that its
        // badges aren't counted with those of the next scene.
        int CountBadges(string scene)
        {
            World.Open(scene);
            World.Run(seconds: 0.5f);
            int badges = World.FindAll<Sprite>().Count(static sprite => sprite.SceneObject.Name == "Reminder");
            World.Unload(World.Scenes[^1]);
            return badges;
        }
        Assert.Equal((1, 1), (CountBadges("Lobby"), CountBadges("WorldMap")));
        // The count is ignored; opening the stage is what makes it visited.
        CountBadges("Glade");
        Assert.Equal((0, 0), (CountBadges("Lobby"), CountBadges("WorldMap")));
    }

    [Fact]
    public void The_map_opens_at_the_island_that_the_player_comes_from()
    {
        World.Open("WorldMap");
        World.Run(seconds: 0.1f);
        // The names are copied into an array at once, because the islands themselves go away when
        // the map is unloaded.
        string[] islands = [.. WorldMap.Instance!.stages.Select(static island => island.SceneObject.Name)];
        Assert.NotEmpty(islands);
        foreach (string island in islands)
        {
            World.Unload(World.Scenes[^1]);
            // Set while no map is open, so that the next one finds it when it starts.
            LuaManager.Instance!.DoString($"require('Road').former = '{island}'", "test");
            World.Open("WorldMap");
            World.Run(seconds: 0.5f);
            Vector3 way =
                Find($"World/Maps/Isles/StageRoot/{island}").Transform.Position - Find("World/Eye").Transform.Position;
            // Height is left out, as the eye only has to be level with the island in x and z.
            Assert.True(way.ClearY().Magnitude < 0.1f, $"{island} is {way} away");
        }
    }

    [Theory]
    [InlineData("stages[2]")]
    [InlineData("herd[3].stage")]
    public void The_map_tells_the_author_of_a_misspelt_stage(string place)
    {
        World.Open("WorldMap");
        World.Run(seconds: 0.5f);
        // The map must be silent while all names are right, so the later warning can only come
        // from the misspelt one.
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
        LuaManager.Instance!.DoString($"require('Server').{place} = 'MoonGat'", "test.lua");
        // The name is spoilt in the data behind the map, so the map has to be opened anew to read
        // it.
        World.Unload(World.Scenes[^1]);
        World.Open("WorldMap");
        World.Run(seconds: 0.5f);
        LogEntry warning = Assert.Single(Logged, static entry => entry.Level != LogLevel.Info);
        Assert.Contains("\"MoonGat\"", warning.Text);
        // Dispose would otherwise fail the test for the warning that was wanted.
        Logged.Clear();
    }

    [Fact]
    public void An_island_of_the_map_is_chosen_by_touching_it()
    {
        World.Open("WorldMap");
        World.Run(seconds: 1.5f);
        Camera eye = Find("World/Eye/Camera").GetComponent<Camera>()!;
        Transform root = Find("World/Eye").Transform;
        Assert.Equal(Vector3.Zero, root.Position);

        // A point in the scene on the island of the ruins. The eye then glides to its x of 9.
        World.Click(eye, new(9f, 0.5f, 5.5f));
        World.Run(seconds: 1f);
        Assert.Equal("The ruins", Text("MapPanel/Card/Title"));
        Assert.Equal(9f, root.Position.x, 0.1f);
        Assert.True(Find("World/Maps/Isles/StageRoot/Summons/ChooseEffect").ActiveSelf);
        Drag(new(300f, 400f), new(900f, 400f));
        Assert.True(root.Position.x < 7f);

        // Brings the eye to the Glade before Pip's place on the screen is worked out.
        WorldMap.Instance!.SetCameraRootPos(Find("World/Maps/Isles/StageRoot/Glade"));
        World.Run(seconds: 0.2f);
        // Worked out once for both clicks, so the second hits the same pixel even if the view has
        // changed.
        Vector3 pip = eye.WorldToScreen(Find("World/Pip").Transform.Position + Vector3.Up);
        for (int click = 0; click < 2; click++) // A double click opens the dialogue, too.
        {
            World.Click(new Vector2(pip.x, pip.y));
            World.Run(seconds: 0.2f);
        }
        Assert.True(Find("World/CloseEye").ActiveSelf);
        World.Run(seconds: 0.2f);
        Assert.False(Find("MapPanel/Card").ActiveSelf);
        // A click in the middle of the screen, away from Pip, ends the dialogue.
        World.Click(new Vector2(640f, 400f));
        World.Run(seconds: 0.2f);
        Assert.False(Find("World/CloseEye").ActiveSelf);
    }

    [Fact]
    public void No_name_on_the_map_covers_the_way_home()
    {
        World.Open("WorldMap");
        World.Run(seconds: 0.5f);
        UIFollowTarget name = World.FindAll<UIFollowTarget>()[0];
        // Switched off, the name stops following its target and stays where the next line puts it,
        // right over the button.
        name.Enabled = false;
        name.Transform.Position = Find("MapPanel/Home").Transform.Position;
        Vector3 home = UiCamera.WorldToScreen(name.Transform.Position);
        World.Input.MoveMouse(new(home.x, home.y));
        World.Run(seconds: 0.1f);
        Assert.Equal("Home", World.Ui.HoveredObject!.Name);
    }

    [Fact]
    public void Pip_has_something_to_say_about_every_stage()
    {
        World.Open("WorldMap");
        World.Run(seconds: 0.5f);
        // Add returns false for a text that was said before, so every stage needs advice of its
        // own.
        var said = new HashSet<string>();
        WinStages(stage =>
        {
            // Stays empty if the callback hasn't run by the time of the check. The advice is a
            // key, which the localization must know.
            string advice = "";
            UIDataManager.GetNPCText("pip", text => advice = text);
            Assert.True(said.Add(advice) && World.Localization.Has(advice), stage);
        });
    }
}
