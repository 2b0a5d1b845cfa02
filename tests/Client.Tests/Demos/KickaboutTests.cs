/*
 * Plays the scene "Lockstep" with mouse and keys and watches the figure's position, the hint and
 * the log. A round is recorded while it runs, and R plays the recording back, which has to end at
 * the same position. The world of each test has a temporary folder of its own for personal files,
 * which Dispose deletes once the world is gone.
 */
using Engine;
using Lockstep;
using Lockstep.Math;

/// <summary>The scene "Lockstep", played with the keys that a person has.</summary>
public class KickaboutTests() : WorldTest(new World { Paths = GamePaths.Usual with { Personal = FindFolder() } })
{
    [Fact]
    public void The_figure_runs_where_a_finger_drags()
    {
        World.Open("Lockstep");
        World.Step();
        Vector3 start = Knight;
        World.Input.MoveMouse(new(400f, 300f));
        World.Input.Press(Key.Mouse0);
        World.Step();
        World.Input.MoveMouse(new(300f, 300f));
        World.Run(0.25f);
        World.Input.Release(Key.Mouse0);
        World.Run(0.5f);
        Assert.InRange(Knight.x, start.x - 2f, start.x - 1f);
        Assert.Equal(start.z, Knight.z);
    }

    [Fact]
    public void A_minute_of_play_can_be_seen_again_to_the_same_end()
    {
        World.Open("Lockstep");
        KickRoom room = World.FindFirst<KickRoom>()!;
        room.seconds = 20;
        Vector3 start = Knight;

        Key[] keys = [Key.W, Key.D, Key.S, Key.A, Key.Space, Key.Left, Key.Up];
        for (int i = 0; i <= 20 * 60; i++)
        {
            // Presses and releases follow different beats, so keys overlap and stay down for
            // uneven times. Step 11 presses keys[121 % 7], which is S, and step 17 releases
            // keys[17 % 7], which is A.
            if (i % 11 == 0)
                World.Input.Press(keys[i * i % keys.Length]);
            if (i % 17 == 0)
                World.Input.Release(keys[i % keys.Length]);
            World.Step();
        }
        Vector3 end = Knight;
        Assert.StartsWith("Time is up!", room.hint!.Text);
        Assert.NotEqual(start, end);

        World.Input.Press(Key.R);
        // 620 steps of 1/30 s make about 20.7 s, a little more than the round of 20 s, so the
        // replay has time to end.
        for (int i = 0; i < 20 * 31; i++)
            World.Step(1f / 30f);
        Assert.StartsWith("Everything ended where it did before", room.hint.Text);
        Assert.Equal(end, Knight);
        Assert.Empty(Logged);
    }

    [Fact]
    public void A_damaged_recording_is_told_and_another_round_can_begin()
    {
        World.Open("Lockstep");
        KickRoom room = World.FindFirst<KickRoom>()!;
        World.Run(1f);
        World.Tap(Key.R);
        World.Run(0.1f);
        LockstepManager loop = LockstepManager.Instance!;
        File.WriteAllText(loop.replayFile, """{"frameID":0,"playerInputs":[{"playerID":"\ud800"}]}""");
        World.Tap(Key.R);
        Assert.StartsWith("The recording is damaged", room.hint!.Text);
        World.Tap(Key.Enter);
        World.Run(0.1f);
        // So low a number shows that the frames are counted from the start again, since the first
        // round had run for more than a second.
        Assert.InRange(loop.frameID, 1, 3);
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(World.Paths.Personal, recursive: true);
    }

    private Vector3 Knight => World.Find("Knight")!.GetComponent<Kicker>()!.transform3D.position.ToVector3();

    private static string FindFolder() => Directory.CreateTempSubdirectory("kickabout").FullName;
}
