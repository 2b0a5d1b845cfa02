/*
 * Drives an UnheardSound by hand, with made-up time steps and no device, to see that a mixer's
 * sounds still run out once nobody asks for samples.
 */
using Desktop;
using Engine;

public class UnheardSoundTests
{
    [Fact]
    public void Sounds_end_when_the_device_has_died()
    {
        const int Rate = 8000;
        var logged = new List<string>();
        void Note(LogEntry entry) => logged.Add(entry.Text);
        Log.Written += Note;
        var mixer = new SoundMixer(Rate);
        int hit = mixer.Start(new("hit", SilentWav.Make(seconds: 0.5f)), loop: false, new(1f));
        var unheard = new UnheardSound(mixer, Rate);
        Pass(0.9f);
        unheard.Pass(0.01f, wasAsked: true);
        unheard.Pass(3600f, wasAsked: false); // The machine slept.
        // After the last asked step the half-second sound has to outlast the hour plus 1.3 s of
        // small steps, and be over at 1.6 s.
        Pass(1.3f);
        Assert.True(mixer.IsPlaying(hit));
        Pass(0.3f);
        Assert.False(mixer.IsPlaying(hit));
        Log.Written -= Note;
        Assert.Equal("The sound device has stopped: the game is silent", Assert.Single(logged));

        void Pass(float seconds)
        {
            for (float passed = 0f; passed < seconds; passed += 0.01f)
                unheard.Pass(0.01f, wasAsked: false);
        }
    }
}
