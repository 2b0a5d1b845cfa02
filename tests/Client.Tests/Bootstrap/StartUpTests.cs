/*
 * Starts the game in a World whose configuration and Lua script are put into its assets
 * beforehand, then checks the managers, the launcher, the callbacks to the scripts and the
 * shutdown. The constructor registers the assets, Start builds the scene objects and steps the
 * world, and the tests read the outcome through instances such as GameManager.Instance. The script
 * keeps a list of its callbacks, which Calls reads back as one string, so a test compares both
 * their order and their arguments. A test that needs another script or other settings must provide
 * them before or through Start.
 */
using System.Text;
using Engine;
using Korvane;
using KvPackSystem;
using Lua;
using Tarvex;

/// <summary>The start of the game, from the first scene to the scripts, with assets that are already loaded.</summary>
public sealed class StartUpTests : WorldTest
{
    /// <summary>
    /// The function note joins a name and its arguments with spaces, so OnInitOK(false) with a game
    /// manager present becomes "OnInitOK false true". OnDestroy notes itself first and then hands
    /// the whole list to the global function report, because the list can't be read through Calls
    /// once the world is gone.
    /// </summary>
    private const string Script = """
        calls = {}
        local function note(name, ...) calls[#calls + 1] = table.concat({ name, ... }, ' ') end
        GameMain = {
            OnInitOK = function(testScene)
                note('OnInitOK', tostring(testScene), tostring(Tarvex.LuaHelper.GetGameManager() ~= nil))
            end,
            OnApplicationQuit = function() note 'OnApplicationQuit' end,
            OnDestroy = function() note 'OnDestroy' report(table.concat(calls, ', ')) end,
        }
        Network = { OnSocket = function(key, bytes) note('OnSocket', key, #bytes) end }
        """;

    /// <summary>
    /// Set from Lua while the world is being disposed of, and read after that.
    /// </summary>
    private string? report;

    public StartUpTests()
        : base(new World { Paths = new("nowhere", "nowhere") })
    {
        ClientStart.Prepare(World, ClientStart.FirstScene);
        AddConfiguration();
        AddScript(Script);
        World.Assets.Add("Managers", Template.Read(World, "{}"));
    }

    public override void Dispose()
    {
        // The world goes first, since its end still runs script callbacks; only then are the
        // static protocols and version emptied, which would otherwise reach into the next test.
        base.Dispose();
        ProtoManager.InitOrignalProtos([], [], []);
        GameConfig.gameVersion = new();
    }

    private static SceneObject Home => GameManager.Instance!.SceneObject;

    /// <summary>
    /// The version file has a heading row and one row of values, so the column "full" yields the
    /// "1.2.3" that the tests expect. The protocol files are valid but empty.
    /// </summary>
    private void AddConfiguration() =>
        World.Assets.Add(
            "config",
            new ConfigHolder
            {
                fileInfos =
                [
                    File("gameVersion", "main,full\n1.2,1.2.3", ConfigFileType.Csv),
                    File("proto.clientProtos", "{}", ConfigFileType.Json),
                    File("proto.serverProtos", "{}", ConfigFileType.Json),
                    File("proto.dictionary", "[]", ConfigFileType.Json),
                ],
            }
        );

    /// <summary>
    /// Configuration goes through ConfigScrambling.Apply before it is stored, whereas AddScript
    /// stores its text as plain UTF-8.
    /// </summary>
    private static ConfigFileInfo File(string name, string text, ConfigFileType type) =>
        new()
        {
            fileName = name,
            fileType = type,
            content = ConfigScrambling.Apply(Encoding.UTF8.GetBytes(text)),
        };

    /// <summary>
    /// A second call takes the place of the script that the constructor added, as both use the name
    /// "lua64".
    /// </summary>
    private void AddScript(string text) =>
        World.Assets.Add(
            "lua64",
            new LuaHolder { fileInfos = [new() { fileName = "GameMain", content = Encoding.UTF8.GetBytes(text) }] }
        );

    /// <summary>
    /// The GUI object must exist before Main starts if the game is to find it; without it GUIObj
    /// stays null. After the two steps the scripts have had OnInitOK, unless the launcher holds
    /// them back or they are turned off.
    /// </summary>
    private void Start(MainSettings settings, bool withGui = true)
    {
        if (withGui)
            new SceneObject("GUI").AddComponent<UiCamera>();
        new SceneObject("GameManager").AddComponent<Main>().mainSettings = settings;
        World.Step();
        World.Step();
    }

    /// <summary>
    /// Runs Lua to join the list, so it works only while the LuaManager is alive.
    /// </summary>
    private static string? Calls =>
        LuaManager.Instance!.DoString<string>("return table.concat(calls, ', ')", "test.lua");

    [Fact]
    public void Every_manager_comes_once_and_in_its_order()
    {
        Start(new() { showLauncher = false });
        Type[] managers =
        [
            typeof(ThreadManager),
            typeof(ObjectPoolManager),
            typeof(LuaManager),
            typeof(PanelManager),
            typeof(ResourceManager),
            typeof(KorlinkClientManager),
            typeof(HTMLManager),
            typeof(DispatcherEx),
            typeof(AnimationTransitionManager),
            typeof(ConfigLoader),
            typeof(ResourceUpdater),
            typeof(GameStatusManager),
            typeof(PushNotificationManager),
            typeof(GameNotificationsManager),
            typeof(LauncherManager),
            typeof(GameManager),
        ];
        // The filter drops components that are not in the list, so others may be added freely, but
        // a listed manager that is missing, doubled or out of order fails the comparison.
        Assert.Equal(managers, Home.Components.Select(one => one.GetType()).Where(managers.Contains));
        Assert.Null(AppFacade.Instance.GetManager<GameCenterManager>(ManagerName.GameCenter));
        Assert.Same(GameManager.Instance, AppFacade.Instance.GetManager<GameManager>(ManagerName.Game));

        // A second StartUp must not add any component.
        int count = Home.Components.Count;
        AppFacade.Instance.StartUp();
        Assert.Equal(count, Home.Components.Count);
    }

    [Fact]
    public void The_scripts_begin_once_all_is_there()
    {
        // Starts from 30 so that the 60 below can only come from the start of the game.
        World.Screen.FrameRate = 30;
        Start(new() { showLauncher = false });
        Assert.Equal("OnInitOK false true", Calls);
        Assert.Equal((60, true), (World.Screen.FrameRate, World.Screen.NeverSleeps));
        Assert.Equal("1.2.3", GameConfig.gameVersion.full);
        Assert.NotNull(GameManager.Instance!.GUIObj);
        // Errors are allowed only if they concern the missing sound banks; any other logged error
        // fails the test.
        Assert.All(
            Logged.Where(static entry => entry.Level == LogLevel.Error),
            static entry => Assert.Contains("sonantbank", entry.Text) // It has no sound banks.
        );
    }

    [Fact]
    public void The_launcher_comes_first_where_there_is_one()
    {
        // The default settings show the launcher, so the loop of the scripts stays null until the
        // update is reported as completed; one step later OnInitOK has run.
        Start(new());
        Assert.Null(LuaManager.Instance!.loop);
        LauncherManager.Instance!.SetUpdateState(UpdateState.Completed, null);
        World.Step();
        Assert.Equal("OnInitOK false true", Calls);
    }

    [Fact]
    public void A_test_scene_needs_no_panels()
    {
        Start(new() { testScene = true }, withGui: false);
        Assert.Equal("OnInitOK true true", Calls);
        Assert.Null(GameManager.Instance!.GUIObj);
        Assert.Single(Home.GetComponents<GameManager>());
        Assert.Single(Home.GetComponents<LauncherManager>());
    }

    [Fact]
    public void The_scripts_may_be_left_out()
    {
        // The configuration is loaded even without scripts, and a call into Lua then returns null.
        Start(new() { showLauncher = false, runLua = false });
        Assert.Equal("1.2.3", GameConfig.gameVersion.full);
        Assert.Null(Util.CallMethod("GameMain", "OnInitOK", true));
    }

    [Fact]
    public void The_game_says_why_it_can_not_start()
    {
        // The faulty statement stands after the line break, hence "GameMain.lua:2" in the expected
        // text. Troubles has to listen before Start, because the error arises during it.
        AddScript("GameMain = {}\nfunction GameMain.OnInitOK() missing.field = 1 end");
        using var troubles = new Troubles();
        troubles.TellIn(World);
        Start(new() { showLauncher = false });
        TroubleBox box = World.FindFirst<TroubleBox>()!;
        Assert.Contains("GameMain.lua:2: attempt to index global 'missing'", box.detail.Text);
        Assert.False(box.goOnButton.ActiveSelf);
    }

    [Fact]
    public void The_scripts_hear_of_the_end_while_they_can_still_run()
    {
        Start(new() { showLauncher = false });
        // The key 101 and three bytes become "OnSocket 101 3". The second message has no body and
        // must leave no entry in the list.
        AppFacade.Instance.SendMessageCommand(SocketCommand.Message, KeyValuePair.Create(101, new byte[3]));
        AppFacade.Instance.SendMessageCommand(SocketCommand.Message);
        LuaManager scripts = LuaManager.Instance!;
        // Puts a C# delegate into the Lua globals, so that OnDestroy can carry the list out of the
        // dying Lua state.
        scripts.DoString<TableHandle>("return _G", "")!["report"] = (Action<string>)(text => report = text);
        // Keeps a Lua function as a delegate beyond the end of the world, as a button might.
        // Calling it afterwards must neither throw nor run the script.
        var clicked = scripts.DoString<Action>("return function() report 'too late' end", "")!;
        World.Dispose();
        Assert.Equal("OnInitOK false true, OnSocket 101 3, OnApplicationQuit, OnDestroy", report);
        clicked();
        Assert.NotEqual("too late", report);
    }

    [Fact]
    public void The_back_key_is_for_the_scripts()
    {
        Start(new() { showLauncher = false });
        LuaManager.Instance!.DoString(
            "Korvane.GameManager.Instance:OnEscapeKeyPress(function() calls[#calls + 1] = 'back' end)",
            ""
        );
        // Of three presses only this one reaches the script: the second meets the disabled flag
        // and the third the iPhone platform. That is why "back" appears once.
        World.Tap(Key.Escape);
        GameManager.Instance!.enableEscapeKey = false;
        World.Tap(Key.Escape);
        GameManager.Instance.enableEscapeKey = true;
        World.Input.Platform = PlatformKind.IPhone;
        World.Tap(Key.Escape);
        Assert.Equal("OnInitOK false true, back", Calls);
    }

    [Fact]
    public void Only_what_must_always_be_seen_outlasts_the_hidden_panels()
    {
        Start(new() { showLauncher = false });
        SceneObject top = new("Top");
        // This camera draws the layer UITop, which is what keeps its object active while
        // EnableGUI(false) hides the GUI object.
        top.AddComponent<Camera>().CullingMask = LayerMask.Of("UITop");
        top.AddComponent<UiCamera>();
        GameManager.Instance!.EnableGUI(false);
        GameManager.Instance.EnableUIEvent(false);
        Assert.Equal((false, true), (GameManager.Instance.GUIObj!.ActiveSelf, top.ActiveSelf));
        GameManager.Instance.EnableGUI(true);
        Assert.True(GameManager.Instance.GUIObj.ActiveSelf);
        // Showing the GUI again does not bring back its input: both cameras keep the event mask 0
        // from EnableUIEvent(false).
        Assert.Equal([0, 0], World.Ui.Cameras.Select(static camera => camera.EventMask));
    }
}
