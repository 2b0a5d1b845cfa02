/*
 * Creates and shapes mono sounds as arrays of floats. Tone, Hiss and Pluck each return a new sound
 * with its ends already faded. The instance methods change the sound they are called on and return
 * it, so calls chain and their order counts; Mix only reads the sound it adds. Values may pass 1
 * while mixing, so Level usually comes last, before ToWav writes 16-bit samples. Shapes holds the
 * waves that Tone can draw.
 */
using System.Buffers.Binary;
using Engine;

namespace Art;

/// <summary>A sound as samples around 0, with methods to create and mix sounds.</summary>
public sealed class Sound(float seconds)
{
    /// <summary>
    /// Samples per second. Times and pitches are converted with it, but the delays in Room are
    /// plain sample counts, so another rate would also change the size of the room.
    /// </summary>
    public const int Rate = 32000;

    /// <summary>
    /// The length is fixed here, 16000 samples for 0.5 s; no method extends it.
    /// </summary>
    private readonly float[] samples = new float[(int)(seconds * Rate)];

    /// <summary>A tone. Pitch in hertz and loudness run over its time in seconds; the shape over each wave, 0 to 1.</summary>
    public static Sound Tone(
        float seconds,
        Func<float, float> pitch,
        Func<float, float> loud,
        Func<float, float>? shape = null
    )
    {
        var sound = new Sound(seconds);
        shape ??= Shapes.Sine;
        // Adding up the phase keeps the wave unbroken while the pitch changes; pitch times time
        // would jump. It is a double because the sum grows over the whole tone and a float would
        // lose its fine steps.
        double phase = 0.0;
        for (int i = 0; i < sound.samples.Length; i++)
        {
            float time = (float)i / Rate;
            phase += pitch(time) / Rate;
            sound.samples[i] = shape((float)(phase - Math.Floor(phase))) * loud(time);
        }
        return sound.Soften();
    }

    /// <summary>
    /// For a constant pitch.
    /// </summary>
    public static Sound Tone(float seconds, float pitch, Func<float, float> loud, Func<float, float>? shape = null) =>
        Tone(seconds, _ => pitch, loud, shape);

    /// <summary>Noise through a band around a pitch, in hertz; the narrower, the more it whistles.</summary>
    public static Sound Hiss(
        float seconds,
        Func<float, float> pitch,
        float narrow,
        Func<float, float> loud,
        int seed = 1
    )
    {
        // A state-variable filter: low and band carry over from sample to sample, and band is the
        // output. The same seed gives the same noise.
        var sound = new Sound(seconds);
        var random = new Random(seed);
        float low = 0f;
        float band = 0f;
        for (int i = 0; i < sound.samples.Length; i++)
        {
            float time = (float)i / Rate;
            // The filter coefficient for this pitch. The cap at Rate / 6.5, about 4923 Hz, keeps
            // it below 1 and the filter stable; higher pitches are treated as this one.
            float turn = 2f * Mathf.Sin(MathF.PI * MathF.Min(pitch(time), Rate / 6.5f) / Rate);
            low += turn * band;
            // The last term damps the filter. A larger narrow damps less, so the band gets thinner
            // and rings more. It must not be 0.
            float high = random.NextSingle() * 2f - 1f - low - band / narrow;
            band += turn * high;
            sound.samples[i] = band * loud(time);
        }
        return sound.Soften();
    }

    /// <summary>A plucked string (Karplus-Strong): a burst of noise that repeats and gets duller.</summary>
    public static Sound Pluck(float seconds, float pitch, float dull = 0.5f, int seed = 1)
    {
        var sound = new Sound(seconds);
        var random = new Random(seed);
        // One round of the string must take Rate / pitch samples. The softening below delays by
        // dull samples, so that much is taken off. At 440 Hz: 72.73 - 0.5 = 72.23, so length is 72
        // and part 0.23.
        float exact = Rate / pitch - dull;
        int length = (int)exact;
        float part = exact - length;
        // Two places longer than the whole delay, because the loop reads one and two places ahead.
        var ring = new float[length + 2];
        float last = 0f;
        for (int i = 0; i < ring.Length; i++)
            ring[i] = last = last * 0.55f + (random.NextSingle() * 2f - 1f) * 0.45f;
        // Removes the average, since the softening lets a constant offset through and it would
        // linger under the note.
        float middle = ring.Average();
        for (int i = 0; i < ring.Length; i++)
            ring[i] -= middle;
        float before = 0f;
        for (int i = 0; i < sound.samples.Length; i++)
        {
            int at = i % ring.Length;
            float one = ring[(at + 1) % ring.Length];
            float two = ring[(at + 2) % ring.Length];
            // Blends two neighbours to get the fraction of a sample, without which high notes
            // would be out of tune.
            float next = one * part + two * (1f - part);
            float soft = next * (1f - dull) + before * dull;
            before = next;
            sound.samples[i] = ring[at];
            // Written for the next round, 0.4% quieter each time. High strings go round more
            // often, so they die sooner.
            ring[at] = soft * 0.996f;
        }
        // The string may still ring at the end, so the last 30% fades out.
        return sound.Fade(0.002f, seconds * 0.3f);
    }

    /// <summary>Adds another sound at a time. For loops, the part beyond the end continues at the start.</summary>
    public Sound Mix(Sound other, float at = 0f, float volume = 1f, bool wraps = false)
    {
        // The time must not be negative, as it becomes an index.
        int start = (int)(at * Rate);
        for (int i = 0; i < other.samples.Length; i++)
        {
            int place = start + i;
            if (place >= samples.Length)
            {
                if (!wraps)
                    break;
                // The remainder also handles a tail longer than the whole loop. In a 2 s loop, a
                // sound of 0.5 s at 1.875 s continues over the first 12000 samples.
                place %= samples.Length;
            }
            samples[place] += other.samples[i] * volume;
        }
        return this;
    }

    /// <summary>Adds reverb. For loops, the reverb of the end continues at the start.</summary>
    public Sound Room(float share, float size = 1f, bool wraps = false)
    {
        // The echoes are gathered apart, so that each comb reads the dry sound and not the output
        // of the others.
        float[] wet = new float[samples.Length];
        // Delays in samples, about 35 to 44 ms at size 1. They differ so that their echoes don't
        // fall together and ring at one pitch.
        foreach (int comb in (int[])[1116, 1188, 1277, 1356, 1422])
        {
            var delay = new float[(int)(comb * size)];
            float soft = 0f;
            // For a loop, first runs through up to the last 2 s without writing, so the delay
            // already holds the echoes of the end when the start is reached.
            for (int i = wraps ? -Math.Min(samples.Length, 2 * Rate) : 0; i < samples.Length; i++)
            {
                // The index may be negative during that run. Adding a multiple of the length makes
                // it positive without moving the place.
                int at = (i + delay.Length * 1000) % delay.Length;
                float echo = delay[at];
                soft = echo * 0.65f + soft * 0.35f;
                // Each round keeps 80% of the softened echo. This factor must stay below 1, or the
                // reverb would grow instead of fading.
                delay[at] = samples[(i + samples.Length) % samples.Length] + soft * 0.8f;
                if (i >= 0)
                    wet[i] += echo * 0.2f;
            }
        }
        // Lowers the dry part a little as the reverb rises: a share of 0.5 gives 0.8 dry and 0.5
        // wet.
        for (int i = 0; i < samples.Length; i++)
            samples[i] = samples[i] * (1f - share * 0.4f) + wet[i] * share;
        return this;
    }

    /// <summary>Removes frequencies above a pitch.</summary>
    public Sound Dull(float pitch)
    {
        // The share of the last output kept in each new one, about 0.74 for 1500 Hz. The cut is
        // gradual: what lies above the pitch gets weaker the higher it is.
        float keep = Mathf.Exp(-MathF.Tau * pitch / Rate);
        float last = 0f;
        for (int i = 0; i < samples.Length; i++)
            samples[i] = last = samples[i] * (1f - keep) + last * keep;
        return this;
    }

    /// <summary>
    /// Two straight ramps, of which the lower counts, so they may overlap in a short sound. The
    /// added 1 prevents a division by 0 for a fade of 0 s.
    /// </summary>
    public Sound Fade(float inSeconds, float outSeconds)
    {
        for (int i = 0; i < samples.Length; i++)
        {
            float start = i / (inSeconds * Rate + 1f);
            float end = (samples.Length - i) / (outSeconds * Rate + 1f);
            samples[i] *= MathF.Min(1f, MathF.Min(start, end));
        }
        return this;
    }

    /// <summary>Normalises the volume to a peak, and compresses louder parts.</summary>
    public Sound Level(float peak, float push = 1f)
    {
        // The loudest sample is the divisor below, so the sound needs at least one that isn't 0.
        float loudest = samples.Max(MathF.Abs);
        for (int i = 0; i < samples.Length; i++)
            samples[i] = Mathf.Tanh(samples[i] / loudest * push) / Mathf.Tanh(push) * peak;
        return this;
    }

    /// <summary>
    /// Writes a WAV file: a header of 44 bytes, then two bytes per sample, low byte first.
    /// </summary>
    public byte[] ToWav()
    {
        var file = new byte[44 + samples.Length * 2];
        "RIFF"u8.CopyTo(file);
        // This size leaves out the first 8 bytes, the tag and the size itself.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), file.Length - 8);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        // The format block: 16 bytes long, uncompressed, one channel. The rate, bytes per second,
        // bytes per sample and bits must agree with each other, so change them together.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 1);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), Rate);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), Rate * 2);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(32), 2);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), samples.Length * 2);
        // Without the clamp, a sample beyond 1 would not fit into a short.
        for (int i = 0; i < samples.Length; i++)
            BinaryPrimitives.WriteInt16LittleEndian(
                file.AsSpan(44 + i * 2),
                (short)(Math.Clamp(samples[i], -1f, 1f) * short.MaxValue)
            );
        return file;
    }

    /// <summary>Fades both ends briefly, to avoid clicks.</summary>
    private Sound Soften() => Fade(0.002f, 0.006f);
}

/// <summary>Wave shapes over one period, from 0 to 1.</summary>
public static class Shapes
{
    /// <summary>
    /// Also takes phases above 1, as the sine repeats; Reed and Hollow use this for their
    /// overtones.
    /// </summary>
    public static float Sine(float phase) => Mathf.Sin(phase * MathF.Tau);

    /// <summary>
    /// Runs from -1 at phase 0 up to 1 at 0.5 and back. It starts at its lowest point, not at 0, so
    /// a tone relies on its short fade to begin without a click.
    /// </summary>
    public static float Triangle(float phase) => 1f - 4f * MathF.Abs(phase - 0.5f);

    /// <summary>A soft sawtooth with five overtones.</summary>
    public static float Reed(float phase) =>
        0.62f * Sine(phase)
        + 0.3f * Sine(phase * 2f)
        + 0.2f * Sine(phase * 3f)
        + 0.1f * Sine(phase * 4f)
        + 0.06f * Sine(phase * 5f);

    /// <summary>Hollow, as of a clarinet.</summary>
    public static float Hollow(float phase) => 0.75f * Sine(phase) + 0.25f * Sine(phase * 3f) + 0.1f * Sine(phase * 5f);
}
