/*
 * Plays one player of a shared fight without a human. The constructor sets up a world with random
 * settings and loads the first scene; Travel then signs in, visits places, begins the shared time
 * and switches between Join and Fight until the fight has run for the agreed number of frames.
 * Game time passes through Frame, mostly by way of Wait and WaitFor, which blocks on the shared
 * clock before it steps the world. What the players must agree on comes from SharedFight, while
 * the actions come from a generator that differs by side. FightLog records the steps meanwhile,
 * for comparison with the other process.
 */
using Engine;
using KvPackSystem;
using Lockstep;

namespace Battles;

/// <summary>
/// A simulated player who starts the game, visits some random places and then fights over a relay. All his actions are
/// random, and must not affect the result of the fight.
/// </summary>
internal sealed class Traveller : IDisposable
{
    // Frames per second.
    private const float MinFrames = 7f;
    private const float MaxFrames = 240f;

    private const float TapSeconds = 0.05f;

    /// <summary>The time until new buttons can be pressed, since their layout must be finished.</summary>
    private const float LayoutSeconds = 0.5f;
    private const float LongestWait = 120f;

    /// <summary>
    /// Among them are an empty name, Chinese characters, spaces and brackets, so that unusual names
    /// take part in fights too.
    /// </summary>
    private static readonly string[] names = ["Ada", "", "X", "李雷", "Hildegard von der Au", "a b", "[FF0000]Red"];
    private static readonly string[] heroes = ["Knight", "Mage", "Ranger"];
    private static readonly string[] homes = ["Lobby", "Inn", "Study", "Wardrobe", "WorldMap", "CharacterCreation"];
    private static readonly string[] stages =
    [
        "Glade",
        "MoonGate",
        "LongNight",
        "Trials",
        "Melee",
        "Duel",
        "Summons",
        "Rivals",
        "Shrine",
    ];
    private static readonly string[] languages = ["en-US", "zh-CN"];
    private static readonly Key[] keys = [Key.W, Key.A, Key.S, Key.D, Key.J, Key.K, Key.L, Key.I];

    private readonly SharedFight fight;
    private readonly string relay;
    private readonly SharedTime time = new();
    private readonly System.Random chance;
    private readonly World world;
    private readonly FightLog log;
    private readonly StreamWriter diary;
    private readonly TextWriter gameLog;
    /// <summary>
    /// The length of a normal frame. Wait and WaitFor subtract it per frame, so Settle must set it
    /// before either of them runs.
    /// </summary>
    private float frameSeconds;

    public Traveller(int number, int side, string relay, string folder)
    {
        // Depends on the number alone, so the other process gets the same settings.
        fight = new(number);
        this.relay = relay;
        // Gives the sides different seeds that don't recur in the neighbouring tests: test 5 uses
        // 10 and 11, test 6 uses 12 and 13.
        chance = new(number * 2 + side);
        log = new(folder, side);
        // Synchronized keeps entries whole if several threads log at once, and AutoFlush saves
        // them even if the process is killed.
        gameLog = TextWriter.Synchronized(
            new StreamWriter(Path.Combine(folder, $"log{side}.txt")) { AutoFlush = true }
        );
        Log.Written += Keep;
        // A personal folder per side keeps the saved data of the two processes apart.
        world = new() { Paths = GamePaths.Usual with { Personal = Path.Combine(folder, $"player{side}") } };
        diary = new(Path.Combine(folder, $"diary{side}.txt")) { AutoFlush = true };
        // Needs the world and the diary, since the changes made here are noted.
        Settle();
        ClientStart.Prepare(world, ClientStart.FirstScene);
        ClientStart.OpenPacks(world);
        GameSettings.Init();
        Messenger.AddListener<string>(MessengerEvents.ON_VIEW_LOADED, PrepareRoom);
        world.LoadScene(ClientStart.FirstScene);
    }

    private static LockstepManager? Loop => LockstepManager.Instance;

    private static bool IsFighting => Loop is { isStarted: true, isLocalPlaying: false };

    /// <summary>
    /// Counts the frames of the shared fight and not those of a local one. A player who rejoins
    /// starts again from frame 0 and has to catch up first.
    /// </summary>
    private bool IsOver => IsFighting && Loop!.frameID >= fight.Frames;

    private string Place => world.Scenes.Last().Name;

    public void Travel()
    {
        SignIn();
        for (int i = chance.Next(4); i > 0; i--)
            Visit(Any(chance.Next(2) == 0 ? homes : stages));
        // Signing in and visiting took a different time in each process. From here on the frames
        // wait for the other process.
        time.Begin();
        // One player in three starts at once, the others up to 20 or 40 seconds later, so that
        // they reach the fight at different times.
        Wait(chance.Next(3) * chance.NextSingle() * 20f);
        while (!IsOver)
        {
            // Checked anew after each action, since a visit or a lost connection may have taken
            // the player out of the fight.
            if (IsFighting)
                Fight();
            else
                Join();
        }
    }

    public void Dispose()
    {
        log.Dispose();
        world.Dispose();
        // Removed after the world's disposal, so that its last messages are kept, but before
        // gameLog is closed, as Keep would then write to a closed file.
        Log.Written -= Keep;
        diary.Dispose();
        gameLog.Dispose();
    }

    private void Keep(LogEntry entry) => gameLog.WriteLine($"{entry.Level}: {entry.Text}\n{entry.Exception}".TrimEnd());

    /// <summary>Writes a line to the diary, to find out how a fight came to differ.</summary>
    private void Note(string what) =>
        diary.WriteLine($"{world.Clock.RealTime:0.0} s, {Place}, step {Loop?.frameID}: {what}");

    /// <summary>
    /// Fails for an empty array, so a caller whose array may be empty has to check first.
    /// </summary>
    private T Any<T>(T[] items) => items[chance.Next(items.Length)];

    /// <summary>Sets random properties of the device and random settings.</summary>
    private void Settle()
    {
        ChangeFrameRate();
        ChangeWindow();
        world.Preferences.SetInt(GameSettings.QUALITY_KEY, chance.Next(3));
        world.Preferences.SetInt(GameSettings.JOYSTICK_KEY, chance.Next(3));
        world.Preferences.SetText(DefaultChannel.LanguageKey, Any(languages));
    }

    private void ChangeFrameRate()
    {
        // Spreads the rates evenly by ratio, so that low ones are as likely as high ones: 0 gives
        // 7, 0.5 gives about 41 and values near 1 approach 240. An even spread by difference would
        // have its middle at 123.5.
        float rate = MinFrames * Mathf.Pow(MaxFrames / MinFrames, chance.NextSingle());
        frameSeconds = 1f / rate;
        Note($"{rate:0} frames a second");
    }

    private void ChangeWindow()
    {
        world.Screen.FitInto(chance.Next(300, 2600), chance.Next(200, 1500));
        Note($"a window of {world.Screen.Width}x{world.Screen.Height}");
    }

    private void SignIn()
    {
        WaitFor(() => IsThere("Login/LoginPanel/Sign"));
        Wait(LayoutSeconds);
        // WaitFor doesn't tell whether it gave up, so a panel that failed to appear shows up here
        // as a null reference.
        world.Find("Login/LoginPanel/Sign/Name")!.GetComponent<InputField>()!.Text = Any(names);
        Click("Login/LoginPanel/Sign/Enter");
        WaitFor(() => IsThere("Creation/CreationPanel/Heroes/Knight"));
        Wait(LayoutSeconds);
        Click($"Creation/CreationPanel/Heroes/{Any(heroes)}");
        Click("Creation/CreationPanel/Card/Choose");
        WaitFor(() => Place == "Lobby");
        if (chance.Next(2) == 0)
            LuaManager.Instance!.DoString("require('Server').see('FirstSteps')", "Traveller.lua"); // Skips the lesson.
        Wait(chance.NextSingle() * 5f);
    }

    /// <summary>Enters a place and presses random keys and buttons there.</summary>
    private void Visit(string place)
    {
        Enter(place);
        // Up to 11 actions. A third are buttons, a ninth the back key (2/3 * 1/6), and the rest
        // are keys.
        for (int i = chance.Next(12); i > 0; i--)
        {
            if (chance.Next(3) == 0)
                PressAnyButton();
            else if (chance.Next(6) == 0)
                Tap(Key.Escape);
            else
                PressKeys();
        }
    }

    private void Enter(string place)
    {
        Note($"on the way to {place}");
        do
        {
            LuaManager.Instance!.DoString($"require('Places').enter('{place}')", "Traveller.lua");
            Scene before = world.Scenes.Last();
            WaitFor(() => world.Scenes.Last() != before);
        } while (Place != place); // A button pressed before may have led to another place.
        Wait(LayoutSeconds);
    }

    private void Join()
    {
        // Without a visible choice the player goes to the place first; Travel's loop then calls
        // this again.
        if (world.FindFirst<MeleeStage>() is not { choice: { ActiveInHierarchy: true } choice } stage)
        {
            Enter("Melee");
            return;
        }
        if (chance.Next(3) == 0)
            LookAtMenu();
        Click(choice.FindChild("Together"));
        if (chance.Next(4) == 0)
            LookAtMenu();
        // Waits briefly, so that a failed attempt returns to Travel's loop and is repeated.
        WaitFor(() => IsFighting, longest: 10f);
        if (!IsFighting)
            Note($"still waits: {stage.notice?.Text}");
    }

    private void Fight()
    {
        // One action per call. Of the 80 values, 17 to 79 press keys, so the disturbances above
        // them stay rare: the menu has 8 values, a stall 1.
        switch (chance.Next(80))
        {
            case < 8:
                LookAtMenu();
                break;
            case < 10:
                Note("the picture is slow");
                Messenger.Broadcast("LowFPSDetected"); // The question follows in the next place.
                break;
            case < 12:
                ChangeFrameRate();
                break;
            case < 14:
                ChangeWindow();
                break;
            case 14:
                Stall();
                break;
            case 15:
                LoseConnection();
                break;
            case 16:
                Visit(Any(chance.Next(2) == 0 ? homes : stages));
                break;
            default:
                PressKeys();
                break;
        }
        // Click ignores null, so this does nothing until the board shows its button.
        Click(world.FindFirst<MeleeBoard>()?.end?.FindChild("Again"));
    }

    /// <summary>Opens the menu, possibly in the middle of an action with keys held.</summary>
    private void LookAtMenu()
    {
        Tap(Key.Escape);
        Wait(chance.NextSingle() * 3f);
        if (chance.Next(3) == 0)
        {
            // Clicks on missing windows do nothing, so these steps also work if the back key
            // opened no menu.
            Click("LeavePlace(Clone)/Window/Settings");
            Wait(chance.NextSingle());
            Click($"SettingsWindow(Clone)/Settings/{Any(languages)}");
            GameSettings.SetQuality(chance.Next(3));
            Click("SettingsWindow(Clone)/Settings/Close");
            Wait(chance.NextSingle());
        }
        Click("LeavePlace(Clone)/Window/Stay");
    }

    private void Stall()
    {
        float seconds = chance.NextSingle() * 8f;
        Note($"one frame of {seconds:0.0} s");
        // The shared clock divides this into its own ticks, about 20 for one second, so the other
        // player goes on while this world stands still.
        Frame(seconds);
    }

    private void LoseConnection()
    {
        Note("loses the connection");
        if (world.FindFirst<RelayGuest>() is not { } guest)
            return;
        // Changed before the connection is cut, so that a new attempt doesn't find the relay
        // during the wait.
        guest.address = "127.0.0.1:1";
        KorlinkClientManager.Instance!.replicatorClient?.disconnect();
        Wait(chance.NextSingle() * 15f);
        // The guest may have been destroyed during the wait.
        if (guest.IsAlive())
            guest.address = relay;
    }

    private void PressKeys()
    {
        Key key = Any(keys);
        // Pressed keys stay held until a later call happens to release them, so several may be
        // down at once.
        if (chance.Next(3) == 0)
            world.Input.Release(key);
        else
            world.Input.Press(key);
        Wait(chance.NextSingle() * 0.5f);
    }

    private void PressAnyButton()
    {
        Button[] buttons = [.. world.FindAll<Button>().Where(static button => button.SceneObject.ActiveInHierarchy)];
        if (buttons.Length > 0)
            Click(Any(buttons).SceneObject);
    }

    private void Tap(Key key)
    {
        if (key == Key.Escape)
            Note("back key");
        world.Input.Press(key);
        // Lasts at least one frame unless the fight is over, so that the press and the release
        // fall into different frames: one frame at 7 a second, about 12 at 240.
        Wait(TapSeconds);
        world.Input.Release(key);
        Wait(TapSeconds);
    }

    private bool IsThere(string path) => world.Find(path) is { ActiveInHierarchy: true };

    private void Click(string path) => Click(world.Find(path));

    /// <summary>Clicks an object if it exists and is visible.</summary>
    private void Click(SceneObject? item)
    {
        if (item is not { ActiveInHierarchy: true } || world.Ui.FindUiCamera(item.Layer)?.Camera is not { } camera)
            return;
        Vector3 place = camera.WorldToScreen(item.Transform.Position);
        var pixel = new Vector2(place.x, place.y);
        // Serves the diary alone. The click goes to the pixel even if something covers the item,
        // as with a real mouse.
        SceneObject? touched = world.Ui.FindTouched(pixel, out _);
        Note($"clicks {item.Path}{(touched == item ? "" : $", but hits {touched?.Path}")}");
        world.Input.MoveMouse(pixel);
        Tap(Key.Mouse0);
    }

    private void Wait(float seconds)
    {
        // Rounds up to whole frames: 0.5 s at 7 frames a second takes 4. It stops early when the
        // fight is over, so that no further steps are simulated.
        for (; seconds > 0f && !IsOver; seconds -= frameSeconds)
            Frame(frameSeconds);
    }

    private void WaitFor(Func<bool> condition, float longest = LongestWait)
    {
        for (; longest > 0f && !condition(); longest -= frameSeconds)
        {
            // Game time would otherwise run out before loading or messages got enough real time. A
            // frame of 0.1 s sleeps for 10 ms.
            SharedTime.WaitForOutside(frameSeconds);
            Frame(frameSeconds);
        }
    }

    private void Frame(float seconds)
    {
        // A fight that is paused or has no frames left depends on messages from the relay, which
        // need real time to arrive.
        if (Loop is { isStarted: true, isLocalPlaying: false } loop && (loop.IsPaused || loop.frames.Count == 0))
            SharedTime.WaitForOutside(seconds);
        // Comes before the step, so that the world doesn't get ahead of the other process. It
        // returns at once until Begin was called.
        time.Pass(seconds);
        world.Step(seconds);
    }

    /// <summary>Sets the address of the test's relay, and short rounds, so that a fight has several.</summary>
    private void PrepareRoom(string place)
    {
        // Runs for each loaded view, and does nothing unless it finds the stage of the shared
        // fight.
        if (world.FindFirst<MeleeStage>() is not { } stage)
            return;
        stage.address = relay;
        stage.GetComponent<MeleeRoom>()!.seconds = fight.RoundSeconds;
    }
}
