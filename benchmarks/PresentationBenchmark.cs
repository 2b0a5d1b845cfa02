/*
 * Times whole world steps, first in an almost empty world and then with effects and sounds, so
 * that the difference shows what these cost. Run registers its own sound bank, sample and
 * templates under the names that it later plays. Each of the 100 heroes gets an effect, and the
 * first 32 of them also a sound.
 */
using Engine;

/// <summary>100 running effects and 32 sounds. Goal: less than 0.3 ms per frame, without allocations.</summary>
public class PresentationBenchmark : IBenchmark
{
    private const int Effects = 100;
    private const int Sounds = 32;

    private const string Blast = """
        { "components": { "EffectSequencer": { "noneParticleEffects": [{ "gameObject": "Flash", "lifeTime": 1, "loop": true }] } } }
        """;

    public void Run()
    {
        using var world = new World();
        ClientStart.Prepare(world);
        world.Audio.Settings = new() { MasterBanks = [] };
        SonantBankLoader.LoadBanks();
        world.Audio.LoadBank("Hum", """{ "events": [{ "path": "event:/Hum", "samples": ["hum"] }] }"""u8.ToArray());
        // The sample lasts an hour, since a short one could end while frames are still being
        // measured.
        world.Assets.Add("hum", new SoundSample("hum", SilentWav(seconds: 3600)));
        world.Assets.Add("Flash", Template.Read(world, "{}", "Flash"));
        world.Assets.Add("Blast", Template.Read(world, Blast, "Blast"));
        new SceneObject("Ear").AddComponent<SonantAudioListener>();
        var sounds = new SceneObject("Sounds").AddComponent<SoundManager>();
        // This step is not timed, and neither is the one after the loop, so work that new objects
        // cause in their first step stays out of the results.
        world.Step();
        Measure.Report("Frame: nothing to see or hear", 500, Frames);

        for (int i = 0; i < Effects; i++)
        {
            var hero = new SceneObject("Hero");
            FXManager.Instance.Play(new() { name = "Blast", root = hero.Transform });
            if (i < Sounds)
                sounds.PlaySound(hero, new SonantAudioClip { eventName = "Hum" });
        }
        world.Step();
        Measure.Report($"Frame: {Effects} effects that follow somebody, {Sounds} sounds", 500, Frames);

        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
                world.Step();
        }
    }

    /// <summary>A silent sound file, with 100 samples of one byte per second.</summary>
    private static byte[] SilentWav(int seconds)
    {
        const int Rate = 100;
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        // Writes the bare bytes; a string would get its length in front.
        writer.Write("RIFF"u8);
        // The size of all that follows this field: 36 more bytes of header and the samples,
        // 360,036 for an hour.
        writer.Write(36 + seconds * Rate);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(Rate);
        // Bytes per second, which equals the sample rate because there is one channel of one byte.
        writer.Write(Rate);
        writer.Write((short)1);
        writer.Write((short)8);
        writer.Write("data"u8);
        writer.Write(seconds * Rate);
        writer.Write(new byte[seconds * Rate]);
        return file.ToArray();
    }
}
