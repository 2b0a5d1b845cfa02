/*
 * Clicks through the scene "Settings" and checks that the choices take effect and are still there
 * in a later world. Open makes a world whose preferences lie in the test's temporary folder, so
 * two worlds opened one after the other share one file. Click aims at the middle of a widget
 * through the camera that draws the UI layer. Log entries of all the worlds in a test go to one
 * list, and Dispose undoes the static subscription and deletes the folder.
 */
using Engine;
using Lockstep;

/// <summary>The scene "Settings", used with the keys and the mouse that a person has.</summary>
public sealed class SettingsSceneTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("settings").FullName;
    private readonly List<LogEntry> logged = [];

    public SettingsSceneTests() => Log.Written += logged.Add;

    public void Dispose()
    {
        LockstepManager.Room = null;
        // Delegates are equal if target and method are, so this removes what the constructor
        // added, although logged.Add is written out anew.
        Log.Written -= logged.Add;
        Directory.Delete(folder, recursive: true);
    }

    private World Open(bool hasTouch = false)
    {
        var world = new World
        {
            Preferences = new(Path.Combine(folder, "preferences.json")),
            Input = { HasTouch = hasTouch },
        };
        world.Open("Settings");
        world.Step();
        return world;
    }

    private static void Click(World world, string widget) =>
        world.Click(world.Ui.FindUiCamera(Layers.UI)!.Camera!, world.Find(widget)!.Transform.Position);

    [Fact]
    public void What_the_player_sets_is_there_the_next_time()
    {
        // The block ends the first world before the second one opens with the same preferences
        // file.
        using (World world = Open())
        {
            // Read before "Low" is clicked; the check at the end of the block shows that there was
            // some bloom to turn off.
            float bloom = world.RenderSettings.Bloom;
            Click(world, "GUI/Settings/Music");
            Click(world, "GUI/Settings/Music volume"); // Has no effect while the music is off.
            Click(world, "GUI/Settings/Sound volume");
            Click(world, "GUI/Settings/Way guide");
            Click(world, "GUI/Settings/Low");
            Assert.Equal((false, 0f), (world.Graphics.AllowsShadows, world.RenderSettings.Bloom));
            // A click in the middle of the slider sets about one half; the tolerance allows for
            // the rounding to pixels.
            Assert.Equal(0.5f, world.Ui.SoundVolume, 0.02f);
            // Clicked a second time because the volume is one half by now, so this click must be
            // heard at that volume.
            Click(world, "GUI/Settings/Sound volume");
            Assert.Contains( // The click has the new volume.
                ((SilentSoundOutput)world.Audio.Output).Playing,
                static voice => voice.Sample.Name == "click" && MathF.Abs(voice.Mix.Volume - 0.5f) < 0.02f
            );
            Assert.True(bloom > 0f);
        }
        using World next = Open();
        Assert.False(next.Find("GUI/Settings/Music")!.GetComponent<Toggle>()!.Value);
        // Still at its full value, since the click on it came after the music had been turned off.
        Assert.Equal(1f, next.Find("GUI/Settings/Music volume")!.GetComponent<Slider>()!.Value);
        Assert.False(GameSettings.mapIndicator || next.Find("GUI/Settings/Way guide")!.GetComponent<Toggle>()!.Value);
        Assert.True(next.Find("GUI/Settings/Low")!.GetComponent<Toggle>()!.Value);
        Assert.Equal(0.5f, next.Find("GUI/Settings/Sound volume")!.GetComponent<Slider>()!.Value, 0.02f);
        Assert.False(next.Graphics.AllowsShadows);
        Assert.DoesNotContain(logged, entry => entry.Level != LogLevel.Info);
    }

    [Fact]
    public void Whoever_has_a_touch_screen_chooses_how_the_sticks_follow()
    {
        // Without a touch screen the choice is hidden. The later worlds have one, so there the
        // widget can be clicked and read.
        using (World world = Open())
            Assert.False(world.Find("GUI/Settings")!.FindChild("Sticks")!.ActiveSelf);
        using (World phone = Open(hasTouch: true))
            Click(phone, "GUI/Settings/Sticks/Follow");
        using World next = Open(hasTouch: true);
        Assert.Equal((int)UIJoystick.Mode.Follow, GameSettings.joystickMode);
        Assert.True(next.Find("GUI/Settings/Sticks/Follow")!.GetComponent<Toggle>()!.Value);
        // The mode is static and would carry over into other tests, so it is set back to Fixed.
        GameSettings.SetJoystickMode((int)UIJoystick.Mode.Fixed);
    }

    [Fact]
    public void A_board_speaks_to_whoever_walks_up()
    {
        using World world = Open();
        Assert.Equal(["Welcome! Walk up to a board to read it."], Tips(world));
        world.Input.Press(Key.A);
        world.Run(seconds: 1);
        Assert.Contains("High grass hides you from heroes outside it, but not from monsters.", Tips(world));
        Assert.DoesNotContain(logged, entry => entry.Level != LogLevel.Info);
    }

    private static string[] Tips(World world) =>
        [
            .. world
                .FindAll<UIFollowTarget>()
                .Where(tip => tip.isVisible)
                .Select(tip => tip.SceneObject.GetComponentInChildren<Label>()!.Text),
        ];
}
