/*
 * Turns rows of note names into sound. A Score owns one Sound of fixed length; Play reads a row,
 * asks an Instrument for each note and mixes it in at its beat, and Finish adds the reverb and
 * hands the sound out. So Play comes first, any number of times, and Finish once at the end. The
 * methods of Instruments fit the Instrument delegate and render a note from a pitch and a held
 * time. They may return more than that time, since release and ringing come on top.
 */
using Engine;

namespace Art;

/// <summary>Plays one note: its pitch in hertz and its duration in seconds.</summary>
public delegate Sound Instrument(float pitch, float seconds);

/// <summary>A piece of music, written as rows of notes.</summary>
public sealed class Score(float beatsPerMinute, float beats, bool loops = true)
{
    /// <summary>
    /// The index is the number of semitones above C, which PitchOf relies on, so the order matters.
    /// Only sharps are known: B flat is written A#.
    /// </summary>
    private static readonly string[] Names = ["C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"];

    /// <summary>
    /// Seconds per beat.
    /// </summary>
    private readonly float beat = 60f / beatsPerMinute;
    /// <summary>
    /// Set once from the beats, so notes never make the piece longer: their tails wrap to the start
    /// or are cut.
    /// </summary>
    private readonly Sound sound = new(beats * 60f / beatsPerMinute);
    /// <summary>
    /// Notes already rendered, by instrument, name and held seconds. Repeated rows reuse them,
    /// which saves most of the work in a looping drum part. They are shared, so nothing may change
    /// one in place; Mix only reads it.
    /// </summary>
    private readonly Dictionary<(Instrument, string, float), Sound> notes = [];

    /// <summary>
    /// Adds a row of steps: a note ("C#5"), "-" to hold it, "." for silence; "|" is ignored. The row repeats until the
    /// end of the piece or for the given number of beats.
    /// </summary>
    public Score Play(
        Instrument instrument,
        string row,
        float step,
        float volume = 1f,
        float from = 0f,
        float until = float.MaxValue
    )
    {
        // At least one step must remain, because the loop below takes positions modulo this
        // length.
        string[] steps = row.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Where(static word => word != "|")
            .ToArray();
        // The number of steps to play, not the number in the row: from beat 16 to 64 with steps of
        // 0.5 it is 96. Rounding absorbs small float errors. If the start is at or after the end,
        // nothing plays.
        int count = (int)MathF.Round((MathF.Min(until, beats) - from) / step);
        for (int i = 0; i < count; i++)
        {
            string word = steps[i % steps.Length];
            // Holds were already counted by the note before them, so they are passed over here. A
            // hold after a silence stays silent.
            if (word is "-" or ".")
                continue;
            // Counts the note and the holds after it: "C5 - - -" gives 4 steps, or 2 beats at a
            // step of 0.5. The count may run on into the next repeat of the row, but not past the
            // end of the part.
            int held = 1;
            while (i + held < count && steps[(i + held) % steps.Length] == "-")
                held++;
            // Notes on the beat are louder, which sounds more natural.
            float accent = (from + i * step) % 1f == 0f ? 1f : 0.82f;
            // The beat test above is exact, which works for steps such as 0.25 or 0.5 that a float
            // holds exactly. Position and length are turned from beats into seconds here.
            sound.Mix(Note(instrument, word, held * step * beat), (from + i * step) * beat, volume * accent, loops);
        }
        return this;
    }

    /// <summary>
    /// Changes the piece's own sound and returns that same object. A second call would add reverb
    /// to the reverb, and notes played afterwards would stay dry.
    /// </summary>
    public Sound Finish(float room) => sound.Room(room, 1.1f, loops);

    /// <summary>
    /// Renders a note on first use and keeps it. The key finds it from later rows too, as delegates
    /// to the same static method are equal.
    /// </summary>
    private Sound Note(Instrument instrument, string word, float seconds)
    {
        if (!notes.TryGetValue((instrument, word, seconds), out Sound? note))
            notes[(instrument, word, seconds)] = note = instrument(PitchOf(word), seconds);
        return note;
    }

    /// <summary>
    /// The last character is the octave, so it has one digit; the rest must be in Names.
    /// </summary>
    private static float PitchOf(string word)
    {
        int key = Array.IndexOf(Names, word[..^1]);
        if (key < 0)
            throw new ArgumentException($"'{word}' is no note");
        // Counts semitones from A4 at 440 Hz. A has the index 9, so A4 gives 0 semitones, and C5
        // gives 0 - 9 + 12 = 3, or about 523 Hz.
        return 440f * Mathf.Pow(2f, (key - 9 + (word[^1] - '4') * 12) / 12f);
    }
}

/// <summary>The instruments that play a <see cref="Score"/>.</summary>
public static class Instruments
{
    /// <summary>
    /// Drops to about 0.7% after the given seconds. The struck instruments use it with fixed times,
    /// so the written length of a note doesn't change them.
    /// </summary>
    private static float Decay(float time, float seconds) => Mathf.Exp(-time * 5f / seconds);

    /// <summary>An envelope: a short attack, a constant level, and a fade after the note's end.</summary>
    private static Func<float, float> Held(float seconds, float attack, float release) =>
        time => MathF.Min(1f, time / attack) * (time < seconds ? 1f : MathF.Max(0f, 1f - (time - seconds) / release));

    /// <summary>
    /// Rings for at least 1.6 s however short the step, so the notes of a broken chord overlap. The
    /// pitch is also the seed, which gives each string its own pluck, the same on every run.
    /// </summary>
    public static Sound Harp(float pitch, float seconds) =>
        Sound.Pluck(MathF.Max(seconds, 1.2f) + 0.4f, pitch, 0.5f, (int)pitch).Dull(1500f);

    /// <summary>
    /// The higher the overtone, the sooner it fades: the one at 9.2 times the pitch is a mere tap
    /// of 0.06 s. Held steps make no difference.
    /// </summary>
    public static Sound Marimba(float pitch, float seconds) =>
        new Sound(0.7f)
            .Mix(Sound.Tone(0.7f, pitch, static time => Decay(time, 0.55f)))
            .Mix(Sound.Tone(0.2f, pitch * 4f, static time => 0.28f * Decay(time, 0.12f)))
            .Mix(Sound.Tone(0.06f, pitch * 9.2f, static time => 0.1f * Decay(time, 0.04f)));

    /// <summary>
    /// One overtone at 2.76 times the pitch, no whole multiple, makes it sound like metal. It lasts
    /// 1.4 s whatever the step.
    /// </summary>
    public static Sound Chime(float pitch, float seconds) =>
        new Sound(1.4f)
            .Mix(Sound.Tone(1.4f, pitch, static time => Decay(time, 1.3f)))
            .Mix(Sound.Tone(0.8f, pitch * 2.76f, static time => 0.18f * Decay(time, 0.5f)));

    /// <summary>
    /// The extra 0.12 s equals the release, so the envelope reaches 0 just as the samples end. The
    /// vibrato of 0.5% grows over the first third of a second, and faint noise at twice the pitch
    /// adds breath. The filter follows the pitch, so high notes stay as clear as low ones.
    /// </summary>
    public static Sound Flute(float pitch, float seconds)
    {
        Func<float, float> held = Held(seconds, 0.05f, 0.12f);
        return new Sound(seconds + 0.12f)
            .Mix(
                Sound.Tone(
                    seconds + 0.12f,
                    time => pitch * (1f + 0.005f * MathF.Min(1f, time * 3f) * Mathf.Sin(time * 33f)),
                    held,
                    Shapes.Triangle
                )
            )
            .Mix(Sound.Hiss(seconds + 0.12f, _ => pitch * 2f, 3f, time => 0.05f * held(time)))
            .Dull(pitch * 4f);
    }

    /// <summary>
    /// Swells for 0.35 s and fades for 0.6 s after the note, so neighbouring chords melt together.
    /// </summary>
    public static Sound Pad(float pitch, float seconds)
    {
        Func<float, float> held = Held(seconds, 0.35f, 0.6f);
        var pad = new Sound(seconds + 0.6f);
        // Three slightly detuned copies drift against each other. At 440 Hz they are about 2 Hz
        // apart, heard as a slow waver. At 0.34 each, they add up to about one tone's level.
        foreach (float off in (float[])[0.996f, 1f, 1.0045f])
            pad.Mix(Sound.Tone(seconds + 0.6f, pitch * off, held, Shapes.Reed), 0f, 0.34f);
        return pad.Dull(1300f);
    }

    /// <summary>
    /// Starts at full level and sinks towards 45% while held, so each note has a punch but long
    /// ones still carry.
    /// </summary>
    public static Sound Bass(float pitch, float seconds) =>
        Sound
            .Tone(
                seconds + 0.08f,
                pitch,
                time => Held(seconds, 0.008f, 0.08f)(time) * (0.45f + 0.55f * Decay(time, 0.7f)),
                Shapes.Reed
            )
            .Dull(700f);

    /// <summary>
    /// The first tone starts 1.2% flat and slides up within about 0.1 s, like a player finding the
    /// note. The second is steady and 0.3% sharp, so the two sound like more than one horn.
    /// </summary>
    public static Sound Horn(float pitch, float seconds)
    {
        Func<float, float> held = Held(seconds, 0.03f, 0.1f);
        return new Sound(seconds + 0.1f)
            .Mix(
                Sound.Tone(
                    seconds + 0.1f,
                    time => pitch * (1f - 0.012f * Mathf.Exp(-time * 40f) + 0.003f * Mathf.Sin(time * 32f)),
                    held,
                    Shapes.Reed
                ),
                0f,
                0.6f
            )
            .Mix(Sound.Tone(seconds + 0.1f, pitch * 1.003f, held, Shapes.Reed), 0f, 0.4f)
            .Dull(2600f);
    }

    /// <summary>
    /// The level falls quickly to half, which makes the short steps of a fast row distinct.
    /// </summary>
    public static Sound Strings(float pitch, float seconds) =>
        Sound
            .Tone(
                seconds + 0.1f,
                pitch,
                time => Held(seconds, 0.02f, 0.1f)(time) * (0.5f + 0.5f * Decay(time, 0.25f)),
                Shapes.Reed
            )
            .Dull(2200f);

    /// <summary>
    /// Both parameters are unused, but the Instrument delegate needs them. The thump comes from a
    /// pitch that drops from 158 to 48 Hz.
    /// </summary>
    public static Sound Kick(float pitch, float seconds) =>
        Sound.Tone(0.3f, static time => 48f + 110f * Mathf.Exp(-time * 36f), static time => Decay(time, 0.26f));

    /// <summary>
    /// Starts half as high again and drops to the written pitch, from about 220 to 147 Hz for D3. A
    /// tick of noise marks the stick.
    /// </summary>
    public static Sound Tom(float pitch, float seconds) =>
        Sound
            .Tone(0.4f, time => pitch * (1f + 0.5f * Mathf.Exp(-time * 24f)), static time => Decay(time, 0.34f))
            .Mix(Sound.Hiss(0.08f, static _ => 700f, 0.8f, static time => Decay(time, 0.05f)), 0f, 0.3f);

    /// <summary>
    /// A short falling tone for the skin under longer noise for the wires. Pitch and length of the
    /// note are ignored.
    /// </summary>
    public static Sound Snare(float pitch, float seconds) =>
        new Sound(0.22f)
            .Mix(
                Sound.Tone(
                    0.12f,
                    static time => 190f + 90f * Mathf.Exp(-time * 50f),
                    static time => Decay(time, 0.09f)
                ),
                0f,
                0.6f
            )
            .Mix(Sound.Hiss(0.2f, static _ => 2600f, 0.7f, static time => Decay(time, 0.14f), 3), 0f, 0.55f);

    /// <summary>
    /// Its band at 4600 Hz is just below the limit in Hiss. The attack of about 11 ms makes it a
    /// swish instead of a click.
    /// </summary>
    public static Sound Shaker(float pitch, float seconds) =>
        Sound.Hiss(0.09f, static _ => 4600f, 1.2f, static time => MathF.Min(1f, time * 90f) * Decay(time, 0.07f), 5);
}
