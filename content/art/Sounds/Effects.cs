/*
 * Synthesises the short sounds of the game from tones, noise and a plucked string. All pairs each
 * sample name with a function that renders it when called, and the events in Bank refer to these
 * names. Small builders such as Knock, Bell, Air and Crack return new sounds, which the larger
 * ones mix at offsets in seconds. Where reverb is used, Room comes before Level, because Room
 * changes the peak that Level sets. Fanfare and Sigh are short pieces played through a Score
 * instead. The noise seeds are fixed, so a sound comes out the same each time.
 */
using Engine;

namespace Art;

/// <summary>The short sounds of the game: soft wood and glass for the panels, air, wood and stone for the fight.</summary>
public static class Effects
{
    /// <summary>
    /// Reading this only builds the list; the costly rendering starts when a Make function is
    /// called. Variants such as step1 to step3 differ in pitch and seed, so repeated steps don't
    /// sound like one recording. A new name here is heard only once an event in Bank lists it.
    /// </summary>
    public static IEnumerable<(string Name, Func<Sound> Make)> All =>
        [
            ("click", static () => Knock(880f, 0.07f).Level(0.5f)),
            ("tab", static () => Knock(660f, 0.06f).Mix(Knock(990f, 0.07f), 0.045f, 0.8f).Level(0.45f)),
            (
                "open",
                static () =>
                    new Sound(0.4f)
                        .Mix(Air(0.25f, 500f, 2400f), 0f, 0.35f)
                        .Mix(Bell(659f, 0.3f), 0.03f, 0.5f)
                        .Mix(Bell(988f, 0.3f), 0.09f, 0.5f)
                        .Level(0.45f)
            ),
            (
                "close",
                static () =>
                    new Sound(0.35f)
                        .Mix(Air(0.22f, 2200f, 450f), 0f, 0.35f)
                        .Mix(Bell(784f, 0.2f), 0.02f, 0.45f)
                        .Mix(Bell(523f, 0.25f), 0.08f, 0.5f)
                        .Level(0.42f)
            ),
            ("error", static () => new Sound(0.3f).Mix(Buzz(196f, 0.1f)).Mix(Buzz(165f, 0.14f), 0.12f).Level(0.4f)),
            ("step1", static () => Step(1, 340f)),
            ("step2", static () => Step(2, 300f)),
            ("step3", static () => Step(3, 370f)),
            ("swing1", static () => Air(0.22f, 700f, 2600f, 3).Level(0.5f)),
            ("swing2", static () => Air(0.25f, 2300f, 600f, 4).Level(0.5f)),
            ("hit1", static () => Blow(430f, 1900f, 5)),
            ("hit2", static () => Blow(360f, 1500f, 6)),
            ("smash", static () => Smash()),
            (
                "shot",
                static () =>
                    new Sound(0.35f)
                        .Mix(Sound.Pluck(0.3f, 196f, 0.35f), 0f, 0.9f)
                        .Mix(Air(0.24f, 1400f, 4000f, 8), 0.02f, 0.7f)
                        .Level(0.5f)
            ),
            ("cast", static () => Cast()),
            ("heal", static () => Rise([523f, 659f, 784f, 1047f], 0.09f, 0.9f).Room(0.5f).Level(0.45f)),
            ("pickup", static () => new Sound(0.4f).Mix(Bell(988f, 0.12f)).Mix(Bell(1319f, 0.32f), 0.07f).Level(0.45f)),
            ("eat", static () => new Sound(0.3f).Mix(Crunch(1)).Mix(Crunch(2), 0.13f, 0.8f).Level(0.45f)),
            ("levelUp", static () => LevelUp()),
            (
                "chest",
                static () =>
                    new Sound(1.2f)
                        .Mix(Crunch(3), 0f, 0.5f)
                        .Mix(Rise([392f, 523f, 659f, 784f, 1047f], 0.07f, 1f), 0.12f)
                        .Room(0.5f)
                        .Level(0.5f)
            ),
            ("ice", static () => Ice()),
            ("win", static () => Fanfare()),
            ("lose", static () => Sigh()),
        ];

    /// <summary>
    /// Falls from 1 at the start to e^-5, about 0.7%, after the given seconds; halfway it is at 8%.
    /// So a tone that lasts as long as its decay ends almost silent.
    /// </summary>
    private static float Decay(float time, float seconds) => Mathf.Exp(-time * 5f / seconds);

    /// <summary>A small wooden key.</summary>
    private static Sound Knock(float pitch, float seconds) =>
        new Sound(seconds + 0.05f)
            .Mix(
                Sound.Tone(
                    seconds,
                    time => pitch * (1f + 0.25f * Mathf.Exp(-time * 200f)),
                    time => Decay(time, seconds)
                )
            )
            .Mix(Sound.Tone(seconds * 0.4f, pitch * 3.9f, time => 0.3f * Decay(time, seconds * 0.25f)));

    /// <summary>
    /// The overtone at 2.76 times the pitch is not a whole multiple, which gives the metallic ring.
    /// Both overtones die sooner than the main tone, so a bright strike turns into a pure note. The
    /// peak may pass 1 before the caller scales it.
    /// </summary>
    private static Sound Bell(float pitch, float seconds) =>
        new Sound(seconds)
            .Mix(Sound.Tone(seconds, pitch, time => Decay(time, seconds)))
            .Mix(Sound.Tone(seconds, pitch * 2.76f, time => 0.25f * Decay(time, seconds * 0.4f)))
            .Mix(Sound.Tone(seconds, pitch * 2f, time => 0.2f * Decay(time, seconds * 0.7f)));

    /// <summary>
    /// The decay is twice as long as the tone, so it still has about 8% of its loudness at the end,
    /// and the short fade in Tone closes it.
    /// </summary>
    private static Sound Buzz(float pitch, float seconds) =>
        Sound.Tone(seconds, pitch, time => Decay(time, seconds * 2f), Shapes.Hollow);

    /// <summary>
    /// The pitch glides by equal ratios, as the ear hears it: from 500 to 2400 Hz it passes about
    /// 1095 Hz halfway, not 1450. The loudness starts and ends at 0, and the power of 0.7 moves its
    /// peak forward to about 37% of the time. Both pitches must be above 0.
    /// </summary>
    private static Sound Air(float seconds, float from, float to, int seed = 2) =>
        Sound.Hiss(
            seconds,
            time => from * Mathf.Pow(to / from, time / seconds),
            1.6f,
            time => Mathf.Pow(Mathf.Sin(MathF.PI * Mathf.Pow(time / seconds, 0.7f)), 2f),
            seed
        );

    // Small speakers hardly play anything below 250 Hz. So impacts have their main part above that, and only add weight
    // below.

    /// <summary>A sole on grass.</summary>
    private static Sound Step(int seed, float pitch) =>
        new Sound(0.13f)
            .Mix(Knock(pitch, 0.05f).Level(0.4f))
            .Mix(Thud(pitch * 0.4f, 0.07f), 0f, 0.35f)
            .Mix(Crack(0.11f, 1000f + seed * 130f, 800f, 0.08f, seed), 0.006f, 0.6f)
            .Level(0.28f);

    /// <summary>A hit: a smack, the knock of the target, and a low thud.</summary>
    private static Sound Blow(float pitch, float smack, int seed) =>
        new Sound(0.32f)
            .Mix(Crack(0.16f, smack, smack * 0.45f, 0.1f, seed), 0f, 0.75f)
            .Mix(Knock(pitch, 0.13f).Level(0.75f))
            .Mix(Knock(pitch * 1.48f, 0.08f).Level(0.3f), 0.004f)
            .Mix(Thud(pitch * 0.36f, 0.18f), 0f, 0.5f)
            .Level(0.8f, 2f);

    /// <summary>A heavy hit, followed by falling debris.</summary>
    private static Sound Smash()
    {
        // Three layers start together: weight, knock and a burst of noise. The noise lasts 0.45 s
        // and the low part 0.6 s, so the length of 0.9 s leaves space for the stones and some
        // reverb.
        Sound smash = new Sound(0.9f)
            .Mix(Thud(92f, 0.5f), 0f, 0.5f)
            .Mix(Knock(290f, 0.2f).Level(0.6f))
            .Mix(Crack(0.45f, 1500f, 420f, 0.3f, 9), 0f, 0.95f);
        // Start times of the falling stones in seconds, at uneven gaps so that they don't sound
        // like a rhythm.
        float[] stones = [0.07f, 0.12f, 0.16f, 0.23f, 0.29f, 0.38f];
        for (int i = 0; i < stones.Length; i++)
        {
            // The product is taken first, then the remainder, so the factors run 0, 1, 2, 3, 0, 1
            // and the pitches 520, 690, 860, 1030, 520 and 690 Hz.
            float pitch = 520f + i * 5 % 4 * 170f;
            // Level sets this knock's own peak, from 0.3 for the first stone to 0.125 for the
            // last. With more than eight stones, this peak would turn negative and flip the wave.
            smash.Mix(Knock(pitch, 0.06f).Level(0.3f - i * 0.035f), stones[i]);
            // The seed differs for each stone; with the same noise they would sound like copies.
            smash.Mix(Crack(0.07f, pitch * 3f, pitch * 2f, 0.05f, 20 + i), stones[i], 0.32f - i * 0.035f);
        }
        // The push of 1.8 raises the quieter debris against the first blow, which would otherwise
        // set the peak alone.
        return smash.Room(0.3f).Level(0.75f, 1.8f);
    }

    /// <summary>The low part of a hit, at full volume.</summary>
    private static Sound Thud(float pitch, float seconds) =>
        Sound
            .Tone(seconds * 1.2f, time => pitch * (0.45f + 1.2f * Mathf.Exp(-time * 30f)), time => Decay(time, seconds))
            .Level(1f);

    /// <summary>Noise that falls from one pitch to another, at full volume.</summary>
    private static Sound Crack(float seconds, float from, float to, float length, int seed) =>
        Sound
            .Hiss(
                seconds,
                time => to + (from - to) * Mathf.Exp(-time * 5f / length),
                0.9f,
                time => Decay(time, length),
                seed
            )
            .Level(1f);

    /// <summary>Thick ice that groans, and cracks more and more often.</summary>
    private static Sound Ice()
    {
        // The groan sinks from 330 Hz to about 159 Hz in 1.9 s, and wavers by 16 Hz nearly four
        // times a second. Its loudness is half a sine wave, so it swells and fades without an
        // edge.
        Sound ice = new Sound(2.6f).Mix(
            Sound.Tone(
                1.9f,
                time => 330f - 90f * time + 16f * Mathf.Sin(time * 23f),
                time => 0.25f * Mathf.Sin(MathF.PI * time / 1.9f),
                Shapes.Reed
            )
        );
        // The gaps shrink from 0.62 s to 0.08 s, which makes the cracks hurry. The last one ends
        // at about 2 s, and the rest of the 2.6 s belongs to the reverb.
        float[] cracks = [0f, 0.62f, 1.05f, 1.34f, 1.52f, 1.64f, 1.72f];
        for (int i = 0; i < cracks.Length; i++)
        {
            // The factor cycles through 0 to 3, so the pitches are 1500, 1920, 2340 and 2760 Hz
            // and then start again.
            float pitch = 1500f + i * 5 % 4 * 420f;
            // Volume grows from 0.5 to 0.86 over the seven cracks. The start of the sweep can pass
            // the highest pitch that Hiss allows, about 4923 Hz; it then stays there until the
            // sweep falls below it.
            ice.Mix(Crack(0.3f, pitch * 2.6f, pitch * 0.5f, 0.16f, 40 + i), cracks[i], 0.5f + i * 0.06f);
            ice.Mix(Bell(pitch, 0.2f), cracks[i], 0.3f);
        }
        return ice.Room(0.6f).Level(0.6f, 1.3f);
    }

    /// <summary>
    /// Nine bells climb over a rush of air. They start 45 ms apart and each rings for 0.35 s, so
    /// they overlap into a shimmer.
    /// </summary>
    private static Sound Cast()
    {
        var cast = new Sound(0.95f);
        cast.Mix(Air(0.7f, 500f, 3600f, 7), 0f, 0.35f);
        // Each step is 2.4 semitones, a fifth of an octave. The sixth bell is thus an octave above
        // the first, 1046 Hz, and the last is near 1585 Hz. The volume rises from 0.25 to 0.49 on
        // the way.
        for (int i = 0; i < 9; i++)
            cast.Mix(Bell(523f * Mathf.Pow(2f, i * 2.4f / 12f), 0.35f), i * 0.045f, 0.25f + i * 0.03f);
        return cast.Room(0.6f).Level(0.5f);
    }

    /// <summary>
    /// The band wavers between 800 and 2200 Hz and the loudness flutters, which breaks the noise
    /// into grains. The seed picks the noise and also shifts the wavering, so two bites differ in
    /// both.
    /// </summary>
    private static Sound Crunch(int seed) =>
        Sound.Hiss(
            0.1f,
            time => 1500f + 700f * Mathf.Sin(time * 260f + seed),
            1.4f,
            time => Decay(time, 0.09f) * (0.6f + 0.4f * Mathf.Sin(time * 420f)),
            seed
        );

    /// <summary>
    /// Plays the pitches as bells, one every pace seconds. The seconds are the time left after the
    /// last step, not the length of a bell, which is 0.6 s. The heal sound, four bells at 0.09 s
    /// with 0.9 s, lasts 1.26 s; its last bell ends at 0.87 s and the rest is free for reverb.
    /// </summary>
    private static Sound Rise(float[] pitches, float pace, float seconds)
    {
        var rise = new Sound(pitches.Length * pace + seconds);
        for (int i = 0; i < pitches.Length; i++)
            rise.Mix(Bell(pitches[i], 0.6f), i * pace, 0.5f);
        return rise;
    }

    /// <summary>
    /// A run of five bells, then a held chord of its first three pitches. The chord enters at 0.36
    /// s, just after the last bell at 0.3 s, and swells in over 50 ms so that it doesn't cover the
    /// run.
    /// </summary>
    private static Sound LevelUp()
    {
        Sound up = new Sound(1.7f).Mix(Rise([523f, 659f, 784f, 1047f, 1319f], 0.075f, 1f));
        foreach (float pitch in (float[])[523f, 659f, 784f])
            up.Mix(
                Sound.Tone(0.9f, pitch, time => MathF.Min(1f, time * 20f) * Decay(time, 1.2f), Shapes.Reed),
                0.36f,
                0.22f
            );
        return up.Mix(Air(0.6f, 1500f, 5000f, 11), 0.1f, 0.12f).Room(0.55f).Level(0.55f);
    }

    /// <summary>
    /// The rows have 16 half-beat steps, 8 beats. The piece has 11, so the last three beats, about
    /// 1.4 s, let the chimes and the reverb fade. It must not loop, or that tail would sound over
    /// the opening.
    /// </summary>
    private static Sound Fanfare()
    {
        var music = new Score(132f, 11f, loops: false);
        music.Play(Instruments.Horn, "G4 G4 G4 C5 - - - G4 C5 - E5 - - - - -", 0.5f, 0.5f, until: 8f);
        music.Play(Instruments.Horn, "E4 E4 E4 G4 - - - E4 G4 - C5 - - - - -", 0.5f, 0.35f, until: 8f);
        music.Play(Instruments.Bass, "C3 . . C3 - - . . C3 - C3 - - - . .", 0.5f, 0.5f, until: 8f);
        music.Play(Instruments.Chime, ". . . . . . . . . . C6 E6 G6 C7 . .", 0.5f, 0.25f, until: 8f);
        return music.Finish(0.45f).Level(0.6f);
    }

    /// <summary>
    /// Works like Fanfare, but slow and falling: 12 half-beat steps fill 6 beats, and the last two
    /// stay free for the reverb. The two pad rows form one chord, as a row holds one note at a
    /// time.
    /// </summary>
    private static Sound Sigh()
    {
        var music = new Score(84f, 8f, loops: false);
        music.Play(Instruments.Flute, "A4 - G4 - F4 - D4 - - - . .", 0.5f, 0.5f, until: 6f);
        music.Play(Instruments.Pad, "F3 - - - D3 - - - - - . .", 0.5f, 0.35f, until: 6f);
        music.Play(Instruments.Pad, "C4 - - - A3 - - - - - . .", 0.5f, 0.3f, until: 6f);
        return music.Finish(0.5f).Level(0.5f);
    }
}
