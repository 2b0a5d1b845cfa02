/*
 * Checks World.Audio by what reaches a SilentSoundOutput, so nothing has to be heard. The
 * constructor gives each test two samples and a bank of three events. Tests create instances by
 * path, move the clock with World.Step and then read the instance's State or the Mix of the voices
 * in Output.Playing. A started sound reaches the output with the next step, so a mix can't be read
 * before one.
 */
using System.Text;
using Engine;

public class AudioTests : WorldTest
{
    /// <summary>
    /// The tests count on these numbers: the volume and fade of the music, the near and far
    /// distance of the hit, and a sample that the constructor does not add.
    /// </summary>
    private const string Events = """
        {
          "events": [
            { "path": "event:/Music", "samples": ["song"], "loop": true, "volume": 0.5, "fadeOut": 1 },
            { "path": "event:/Hit", "samples": ["hit"], "minDistance": 2, "maxDistance": 12 },
            { "path": "event:/Lost", "samples": ["no such sample"] }
          ]
        }
        """;

    private SilentSoundOutput Output => (SilentSoundOutput)World.Audio.Output;

    public AudioTests()
    {
        World.Assets.Add("song", new SoundSample("song", SilentWav.Make(seconds: 3f)));
        World.Assets.Add("hit", new SoundSample("hit", SilentWav.Make(seconds: 0.5f)));
        World.Audio.LoadBank("Master", Encoding.UTF8.GetBytes(Events));
    }

    private SoundInstance Start(string path)
    {
        SoundInstance instance = World.Audio.Create(path);
        instance.Start();
        return instance;
    }

    /// <summary>
    /// Moves the clock in tenths of a second, so 0.4 makes four steps. A part of a tenth counts as
    /// a whole step.
    /// </summary>
    private void Steps(float seconds)
    {
        for (int i = 0; i < seconds * 10f; i++)
            World.Step(0.1f);
    }

    [Fact]
    public void Plays_to_its_end_by_the_games_clock()
    {
        SoundInstance hit = Start("event:/Hit");
        // The hit lasts 0.5 seconds. 0.4 leave it playing, the paused second doesn't count, and
        // the 0.3 after it carry it past its end.
        Steps(0.4f);
        Assert.Equal(PlaybackState.Playing, hit.State);
        hit.IsPaused = true;
        Steps(1f);
        Assert.Equal(PlaybackState.Playing, hit.State);
        hit.IsPaused = false;
        Steps(0.2f);
        Steps(0.1f);
        Assert.Equal(PlaybackState.Stopped, hit.State);
        // A sound that came to its end stays valid until it is released, so it can be started
        // again.
        Assert.True(hit.IsValid);
        hit.Start();
        Assert.Equal(PlaybackState.Playing, hit.State);
    }

    [Fact]
    public void Sounds_can_be_read_before_they_start()
    {
        World.Audio.Prepare("");
        Assert.Empty(Logged);
        // Preparing looks for the samples, so a missing one is logged though nothing plays.
        World.Audio.Prepare("event:/Lost");
        Assert.Contains(Logged, static entry => entry.Text.Contains("no such sample"));
        Assert.Equal(0, World.Audio.PlayingCount);
    }

    [Fact]
    public void Music_goes_on_until_it_is_stopped_and_fades_if_allowed()
    {
        SoundInstance music = Start("event:/Music");
        // More than three times the length of the sample, which lasts 3 seconds, so it must have
        // begun anew.
        Steps(10f);
        Assert.Equal(0.5f, Output.Playing.Single().Mix.Volume);

        music.Stop();
        // Releasing doesn't cut the fade short. The instance stays in use until the fade is over
        // and is invalid after that.
        music.Release();
        Steps(0.5f);
        Assert.Equal(PlaybackState.Stopping, music.State);
        // Half of the fade of 1 second is over, which leaves half of the volume: 0.5 * 0.5 = 0.25.
        Assert.Equal(0.25f, Output.Playing.Single().Mix.Volume, 0.01f);
        // With the 0.5 seconds before, this makes 1.1 and so passes the end of the fade.
        Steps(0.6f);
        Assert.Equal(PlaybackState.Stopped, music.State);
        Assert.False(music.IsValid);
        Assert.Empty(Output.Playing);

        Start("event:/Music").Stop(allowFadeOut: false);
        Assert.Empty(Output.Playing);
    }

    /// <summary>
    /// Volume falls evenly from the near distance of 2 to the far one of 12: at 7 it is (12 - 7) /
    /// (12 - 2) = 0.5, and at 20 nothing is left. The side is full from the near distance on; at 1,
    /// half of that distance, it is 0.5.
    /// </summary>
    [Theory]
    [InlineData(1f, 1f, 0.5f)] // Nearer than the near distance: loud, and not yet quite on one side.
    [InlineData(7f, 0.5f, 1f)]
    [InlineData(-7f, 0.5f, -1f)]
    [InlineData(20f, 0f, 1f)]
    public void Distance_lowers_a_sound_and_its_side_shifts_it(float x, float volume, float pan)
    {
        var ear = new SceneObject("ear");
        ear.AddComponent<AudioListener>();
        // Away from the origin, so that a place not taken relative to the ear would give other
        // numbers.
        ear.Transform.Position = new(100f, 0f, 0f);
        SoundInstance hit = Start("event:/Hit");
        hit.Position = new(100f + x, 0f, 0f);
        World.Step(0.1f);
        VoiceMix mix = Output.Playing.Single().Mix;
        Assert.Equal((volume, pan), (mix.Volume, mix.Pan));

        World.Audio.Volume = 0.5f;
        hit.Volume = 0.5f;
        World.Step(0.1f);
        // The volume of the world and that of the instance multiply: 0.5 * 0.5 is a quarter.
        Assert.Equal(volume / 4f, Output.Playing.Single().Mix.Volume);
    }

    [Fact]
    public void What_is_said_of_a_sound_in_its_first_frame_holds_from_its_beginning()
    {
        SoundInstance music = Start("event:/Music");
        // Starting alone hands nothing to the output. That leaves the caller the rest of the frame
        // to set volume and place, and no loud beginning slips out.
        Assert.Empty(Output.Playing);
        music.Volume = 0f;
        World.Step();
        Assert.Equal(0f, Output.Playing.Single().Mix.Volume);
    }

    [Theory]
    [InlineData(float.NaN, 0f)]
    [InlineData(1f, float.NaN)]
    public void A_volume_or_place_that_is_no_number_is_silent_until_it_is_one(float volume, float x)
    {
        new SceneObject("ear").AddComponent<AudioListener>();
        SoundInstance hit = Start("event:/Hit");
        (hit.Volume, hit.Position) = (volume, new(x, 0f, 0f));
        World.Step(0.1f);
        // Neither value may pass NaN on to the output: the voice gets volume 0, the middle and the
        // usual pitch, and keeps its place among those playing.
        Assert.Equal(new(0f, 0f, 1f), Output.Playing.Single().Mix);
        (hit.Volume, hit.Position) = (1f, default);
        World.Step(0.1f);
        Assert.Equal(new(1f, 0f, 1f), Output.Playing.Single().Mix);
    }

    /// <summary>
    /// The distances 7, 2 and 11 give volumes of 0.5, 1 and 0.1. The three start in the same frame,
    /// and a single voice, the one at 2, comes out of it.
    /// </summary>
    [Fact]
    public void Of_equal_blows_at_one_moment_the_loudest_sounds()
    {
        var ear = new SceneObject("ear");
        ear.AddComponent<AudioListener>();
        SoundInstance[] hits = [.. new[] { 7f, 2f, 11f }.Select(HitAt)];
        // Which of them is dropped is settled in the step, so until then all three count as
        // playing.
        Assert.All(hits, static hit => Assert.Equal(PlaybackState.Playing, hit.State));
        World.Step(0.02f);
        Assert.Equal([1f], Volumes());
        Assert.Equal(PlaybackState.Playing, hits[1].State);

        // An equal sound shortly afterwards is dropped if it is no louder. A later one is played.
        HitAt(7f);
        World.Step(0.02f);
        Assert.Equal([1f], Volumes());
        // With this step 0.08 seconds have passed since the first blows, enough for an equal sound
        // to be played beside the loud one.
        World.Step(0.04f);
        HitAt(7f);
        World.Step(0.02f);
        Assert.Equal([1f, 0.5f], Volumes());

        float[] Volumes() => [.. Output.Playing.Select(static voice => voice.Mix.Volume)];

        SoundInstance HitAt(float distance)
        {
            SoundInstance hit = Start("event:/Hit");
            hit.Position = new(0f, 0f, distance);
            return hit;
        }
    }

    /// <summary>
    /// Of the enabled listeners the one added last counts. Disabling it gives the role back to the
    /// one before, so a cutscene need not know whose ear it took.
    /// </summary>
    [Fact]
    public void The_latest_ear_counts_and_hands_back()
    {
        AudioListener scene = new SceneObject("scene").AddComponent<AudioListener>();
        AudioListener cutscene = new SceneObject("cutscene").AddComponent<AudioListener>();
        Assert.Equal(cutscene, World.Audio.Listener);
        cutscene.Enabled = false;
        Assert.Equal(scene, World.Audio.Listener);
    }

    /// <summary>
    /// An unknown event and one without its sample behave alike: each call on the instance is
    /// harmless, and it isn't valid.
    /// </summary>
    [Theory]
    [InlineData("event:/Nothing")]
    [InlineData("event:/Lost")]
    public void What_is_missing_is_silent_and_logged_once(string path)
    {
        for (int i = 0; i < 3; i++)
        {
            SoundInstance lost = Start(path);
            lost.IsPaused = true;
            lost.Volume = 0.5f;
            lost.Stop();
            lost.Release();
            World.Step();
            Assert.False(lost.IsValid);
        }
        Assert.Empty(Output.Playing);
        // Three rounds make one entry, so a sound that is missing in each frame doesn't flood the
        // log.
        Assert.Single(Logged);
    }

    /// <summary>
    /// Each row has one fault and a word that the message must hold beside the name of the bank, so
    /// that its author finds the place.
    /// </summary>
    [Theory]
    [InlineData("{", "JSON")]
    [InlineData("""{ "events": [ { "path": "event:/A", "samples": ["a"], "loudness": 1 } ] }""", "loudness")]
    [InlineData("""{ "events": [ { "path": "event:/A", "samples": ["a"], "volume": 3 } ] }""", "volume")]
    [InlineData("""{ "events": [ { "path": "event:/A", "samples": [] } ] }""", "no samples")]
    [InlineData("""{ "events": [ null ] }""", "needs a path")]
    [InlineData("""{ "events": [ { "path": "A", "samples": ["a"] } ] }""", "event:/")]
    public void A_faulty_bank_names_its_fault_and_changes_nothing(string data, string fault)
    {
        var exception = Assert.Throws<DataException>(() =>
            World.Audio.LoadBank("Master", Encoding.UTF8.GetBytes(data))
        );
        Assert.Contains("Master", exception.Message);
        Assert.Contains(fault, exception.Message);
        // The faulty bank has the name of the one loaded by the constructor, whose events must
        // outlive the failed loading.
        Assert.True(World.Audio.Create("event:/Hit").IsValid);
    }

    [Fact]
    public void A_cut_or_foreign_sound_file_is_refused()
    {
        byte[] whole = SilentWav.Make(1f);
        Assert.Equal(1f, new SoundSample("whole", whole).Length);
        // The header still promises 16,000 bytes, but one of them is missing.
        Assert.Throws<InvalidDataException>(() => new SoundSample("cut", whole[..^1]));
        // Ends within the header of 44 bytes, just before the size of the data.
        Assert.Throws<InvalidDataException>(() => new SoundSample("header", whole[..40]));
        Assert.Throws<InvalidDataException>(() => new SoundSample("text", "no sound at all"u8.ToArray()));
    }
}
