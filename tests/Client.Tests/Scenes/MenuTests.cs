/*
 * Clicks through the menu, its places and the road from the login to a stage, and checks that
 * scenes, music and log are in order afterwards. The constructor waits for the main menu, so a
 * test can click at once. Click finds a button by name and needs it to exist, so each change of
 * place is followed by WaitFor or WaitUntil before the next click. Leave brings a test back to the
 * menu from any place that it has entered.
 */
using Engine;
using KvPackSystem;
using Lockstep;

/// <summary>The game as a player starts it: from the first scene into a stage and back.</summary>
public sealed class MenuTests : WorldTest
{
    public MenuTests()
    {
        World.Open(ClientStart.FirstScene);
        WaitFor("MainMenu(Clone)");
    }

    public override void Dispose()
    {
        Room.current?.SceneObject.Destroy();
        LockstepManager.Room = null;
        BaseRoom.SetSelfPlayerID(0);
        base.Dispose();
        // Language and protos are static as well and would reach into the next test.
        GameConfig.language = "zh-CN";
        ProtoManager.InitOrignalProtos([], [], []);
    }

    /// <summary>
    /// The half second after the object has appeared gives it time to settle before a click aims at
    /// it.
    /// </summary>
    private void WaitFor(string name)
    {
        WaitUntil(() => World.Find(name) != null);
        World.Run(seconds: 0.5f);
    }

    private void Click(string button) =>
        World.Click(World.Ui.FindUiCamera(Layers.UI)!.Camera!, World.Find(button)!.Transform.Position);

    /// <summary>As if all waves were beaten.</summary>
    private void ClickAtTheEnd(string button) =>
        Call.RunAll(World.FindFirst<StageSigns>()!.victory!.Transform.Find(button)!.GetComponent<Button>()!.Calls);

    /// <summary>
    /// Tells music from other sounds by its length of more than 10 seconds. Single fails while two
    /// pieces overlap or none plays, so let a change of music finish before reading it.
    /// </summary>
    private string Music =>
        Assert
            .Single(((SilentSoundOutput)World.Audio.Output).Playing, static voice => voice.Sample.Length > 10f)
            .Sample.Name;

    private void Leave()
    {
        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        Click("Leave");
        WaitFor("MainMenu(Clone)");
    }

    [Fact]
    public void A_player_goes_into_the_glade_and_comes_back()
    {
        string music = Music;
        Click("Glade");
        WaitFor("BattleConfigs");
        World.Run(seconds: 2f);
        Assert.NotEqual(music, Music);
        Assert.Null(World.Find("MainMenu(Clone)"));
        Assert.Equal(4, World.FindAll<Monster>().Length);

        World.Tap(Key.Escape);
        WaitFor("LeavePlace(Clone)");
        World.Tap(Key.Escape);
        World.Run(seconds: 0.2f);
        Assert.Null(World.Find("LeavePlace(Clone)"));
        // Kept so that the wait below can tell the new room from the old one; Room.current alone
        // may still be the old one, or null.
        Room left = Room.current!;
        ClickAtTheEnd("Again");
        WaitUntil(() => Room.current is { } room && room != left);
        World.Run(seconds: 0.5f);
        ClickAtTheEnd("Next");
        WaitFor("Square");
        Leave();
        Assert.Null(BaseRoom.current);
        World.Run(seconds: 2f);
        Assert.Equal(music, Music);
        Assert.Empty(World.FindAll<Monster>());
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Stages_can_hide_behind_the_curtain()
    {
        // Set by the callback, which must have come by the time the curtain is closed.
        bool isDark = false;
        LuaFunctionHelper.FadeInBlackScreen!(() => isDark = true);
        World.Run(seconds: 0.5f);
        AlphaTween curtain = World.Find("Curtain")!.GetComponent<AlphaTween>()!;
        Assert.Equal((true, 1f), (isDark, curtain.Value));
        LuaFunctionHelper.FadeOutBlackScreen!(null);
        World.Run(seconds: 0.5f);
        Assert.Equal(0f, curtain.Value);
    }

    [Fact]
    public void Every_place_of_the_menu_can_be_entered_one_after_the_other()
    {
        // The names are read before the first click, because the menu's objects go when a place is
        // entered.
        string[] places =
        [
            .. World
                .Find("MainMenu(Clone)/Places")!
                .GetComponentsInChildren<Button>()
                .Select(static button => button.SceneObject.Name),
        ];
        foreach (string place in places)
        {
            Click(place);
            WaitUntil(() => World.Scenes.Any(scene => scene.Name == place));
            World.Run(seconds: 0.5f);
            Leave();
        }
        // Compares the whole list in its order, so a scene that a place has left behind fails the
        // test.
        Assert.Equal(["Main", "Start", "Menu"], World.Scenes.Select(static scene => scene.Name));
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void The_road_leads_from_the_login_to_a_stage()
    {
        // Enters the login through the script, not through a button of the menu.
        LuaManager.Instance!.DoString("require('Places').enter('Login')", "test.lua");
        WaitFor("Login/LoginPanel/Sign");
        Click("Login/LoginPanel/Sign/Enter");
        WaitFor("Creation");
        Click("Creation/CreationPanel/Heroes/Ranger");
        Click("Creation/CreationPanel/Card/Choose");
        WaitFor("Lobby");
        Assert.NotNull(World.Find("Lobby/Points/Default/AvatarPos/Ranger"));
        Click("Lobby/LobbyPanel/SetOut");
        WaitFor("MapPanel");
        // Clicks through the map's own camera on the middle of the world, not on a button.
        World.Click(World.Find("World/Eye/Camera")!.GetComponent<Camera>()!, Vector3.Zero);
        World.Run(seconds: 0.5f);
        Click("MapPanel/Card/Go");
        WaitFor("BattleConfigs");
        Leave();
        Assert.DoesNotContain(Logged, static entry => entry.Level != LogLevel.Info);
    }
}
