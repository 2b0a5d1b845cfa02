/*
 * Tries the tools with which developers watch and change a running client: switches for renderers,
 * the log window, profilers, the frame rate label, moving an object by keys and the list of
 * objects. Each test works the tool as its user would and reads the outcome from the scene, the
 * log or a file. The log's filter and the profilers' records are static, so Dispose resets them
 * for the tests that follow.
 */
using Engine;

/// <summary>Tools for developers and game masters.</summary>
public class DeveloperToolTests : PanelTest
{
    public override void Dispose()
    {
        Log.Filter = LogLevel.Info;
        PerformanceProfiler.ResetAll();
        base.Dispose();
    }

    [Fact]
    public void Renderers_that_were_off_stay_off()
    {
        MeshRenderer[] renderers =
        [
            .. Enumerable.Range(0, 3).Select(static i => new SceneObject($"{i}").AddComponent<MeshRenderer>()),
        ];
        // Off before the switch is used. Turning them on again has to restore what was, not enable
        // the lot.
        renderers[1].Enabled = false;
        GMOrderManager.EnableMeshRenderer(false);
        Assert.All(renderers, static renderer => Assert.False(renderer.Enabled));
        GMOrderManager.EnableMeshRenderer(true);
        Assert.Equal([true, false, true], renderers.Select(static renderer => renderer.Enabled));
    }

    [Fact]
    public void The_log_window_shows_what_happens_and_hears_nothing_of_itself()
    {
        LogManager.Instance.SetFilterLogType((int)LogType.Warning);
        Assert.Equal(LogLevel.Warning, Log.Filter);
        LogManager.Instance.EnableReporter(false);
        LogManager.Instance.EnableDebugLog((int)LogType.Log);
        // The same call lets more through in a debug build than in a release build, so the
        // expectation depends on the build.
        Assert.Equal(Const.DebugBuild ? LogLevel.Info : LogLevel.Error, Log.Filter);
        SceneObject window = World.Find("Reporter")!;
        Log.Error("[b]One[/b]");
        // With the line before, 251 errors arrive, but the window keeps 200 lines with the newest
        // on top. So the first shows 249, and the oldest 51 are gone.
        for (int i = 0; i < 250; i++)
            Log.Error($"{i}");
        Label[] lines = window.GetComponentsInChildren<Label>();
        Assert.Equal(200, lines.Length);
        Assert.StartsWith("249\n", lines[0].Text);
        LogManager.Instance.EnableReporter(false);
        // The window is closed and must not take this in: its top line remains 249.
        Log.Error("Unheard");
        Assert.StartsWith("249\n", lines[0].Text);
        Messenger.Broadcast(MessengerEvents.OPEN_LOG_CONSOLE);
        Assert.True(window.ActiveSelf);
    }

    [Fact]
    public void Profilers_say_what_took_how_long()
    {
        // Created before the records, which find it by its name. The two add up to 8.00 in two
        // calls, and the dump pads the name to 40 characters.
        _ = new PerformanceProfiler("Food");
        PerformanceProfiler.Record("Food", 3f);
        PerformanceProfiler.Record("Food", 5f);
        PerformanceProfiler.DumpTops();
        Assert.Contains(Messages, static text => text.Contains($"\n{"Food", -40} took 8.00, called 2\n"));

        SimpleProfiler run = new SimpleProfiler("x").Begin();
        Wait(0.25f);
        run.Record("A");
        Wait(0.25f);
        run.Record("B");
        Wait(0.25f);
        run.End();
        // Each mark gives the time since Begin, not since the mark before: B stands at 0.500
        // though it came 0.250 after A.
        Assert.Contains("[Profiling] x : A - 0.250; B - 0.500; Total - 0.750; ", Messages);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(30)]
    public void The_frame_rate_is_told_twice_a_second(int rate)
    {
        Label label = AddPanel("GUI", """{ "name": "Rate", "components": { "Label": {}, "CalcFPS": {} } }""")
            .GetComponentInChildren<Label>()!;
        // Five seconds of frames. The label may be empty until the first count is done, but must
        // never show a wrong number.
        for (int frame = 0; frame < 5 * rate; frame++)
        {
            World.Step(1f / rate);
            Assert.Contains(label.Text, new[] { "", $"{rate}" });
        }
        // Without this, a label that stays empty would pass the loop above.
        Assert.NotEqual("", label.Text);
    }

    [Fact]
    public void An_object_is_moved_with_keys()
    {
        // Gravity is off, so the height changes by the key alone.
        SceneObject item = Add(
            "Probe",
            """{ "components": { "CharacterController": {}, "DebugScript.FreeController": { "disableGravity": true } } }"""
        );
        World.Input.Press(Key.D);
        World.Input.Press(Key.R);
        Wait(0.5f);
        // Both keys stay down for half a second, so 5 units mean 10 a second along each axis. The
        // tolerance allows for a frame more or less.
        Assert.Equal(5f, item.Transform.Position.x, 0.2f);
        Assert.Equal(5f, item.Transform.Position.y, 0.2f);
    }

    [Fact]
    public void All_objects_are_listed_in_a_file()
    {
        // Inactive objects are easily missed by a search of the scene, so the one looked for is
        // such an object.
        new SceneObject("Hidden").SetActive(false);
        CheatHelper.DumpSceneObjects();
        string list = File.ReadAllText(Path.Combine(World.Paths.PersistentData, "logs.txt"));
        Assert.StartsWith("total objs length = ", list);
        Assert.Contains("name = Hidden, type = SceneObject\n", list);
    }
}
