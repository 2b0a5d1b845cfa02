/*
 * Checks SoundMixer by itself, without a world, on samples of constant amplitude whose level can
 * be worked out. Tests start and change voices by their number and pull the result with Take,
 * which asks for sound rather than waiting for time to pass. Looped voices come out as music and
 * the others as sounds, so a test must take from the right one. In the middle each ear gets the
 * amplitude divided by the square root of 2.
 */
using System.Buffers.Binary;
using Engine;

public class SoundMixerTests
{
    private const int Rate = 8000;

    private readonly SoundMixer mixer = new(Rate);

    /// <summary>Makes a sample of constant amplitude.</summary>
    private static SoundSample Flat(float height, float seconds = 1f)
    {
        byte[] wav = SilentWav.Make(seconds);
        // The samples begin after the header of 44 bytes and take two bytes each.
        for (int at = 44; at < wav.Length; at += 2)
            BinaryPrimitives.WriteInt16LittleEndian(wav.AsSpan(at), (short)(height * short.MaxValue));
        return new("flat", wav);
    }

    private (float Left, float Right)[] Take(float seconds, bool music = false)
    {
        // The mixer is asked for whole pieces, so the length is rounded down to them and may be a
        // little less than asked for. Each moment takes two floats, left and right in turn.
        var ears = new float[(int)(seconds * Rate) / SoundMixer.Piece * SoundMixer.Piece * 2];
        if (music)
            mixer.TakeMusic(ears);
        else
            mixer.TakeSounds(ears);
        return [.. ears.Chunk(2).Select(static pair => (pair[0], pair[1]))];
    }

    /// <summary>
    /// The sum of the squares of both ears stays the same wherever the sound is. At the far left an
    /// amplitude of 0.4 gives about 0.388 and 0.097, in the middle 0.283 for each ear.
    /// </summary>
    [Theory]
    [InlineData(0f, 1f)]
    [InlineData(-1f, 0.25f)]
    [InlineData(1f, 4f)]
    public void The_far_ear_hears_a_quarter_of_the_near_one(float pan, float share)
    {
        mixer.Start(Flat(0.4f), loop: false, new(1f, pan));
        (float left, float right) = Take(0.1f)[^1];
        Assert.Equal(share, right / left, 0.01f);
        Assert.Equal(0.4f, MathF.Sqrt(left * left + right * right), 0.01f);
    }

    [Fact]
    public void However_much_sounds_it_stays_in_bounds_and_recovers()
    {
        SoundSample loud = Flat(1f, seconds: 0.1f);
        mixer.Start(Flat(1f), loop: true, new(1f));
        int quiet = mixer.Start(Flat(0.1f, seconds: 3f), loop: false, new(1f));
        float before = Take(0.1f)[^1].Left;
        // Twenty voices at about 0.71 for each ear would add up to 14 without a limit.
        for (int i = 0; i < 20; i++)
            mixer.Start(loud, loop: false, new(1f));
        float music = Take(0.5f, music: true).Max(static ears => ears.Left);
        float sounds = Take(0.2f).Max(static ears => ears.Left);
        // Music and sounds are taken apart but heard together, so the bound of 1 holds for their
        // sum. The lower bound shows that the limit doesn't mute more than it must.
        Assert.InRange(music + sounds, 0.9f, 1f);
        Take(1f);
        // With the loud voices over, the quiet one is back at its level. It has given 1.4 of its 3
        // seconds by then.
        Assert.Equal(before, Take(0.1f)[^1].Left, 0.001f);
        Assert.True(mixer.IsPlaying(quiet));
    }

    [Fact]
    public void A_broken_recording_costs_a_moment_only()
    {
        byte[] wav = SilentWav.Make(0.1f);
        BinaryPrimitives.WriteInt16LittleEndian(wav.AsSpan(20), 3); // Fractions, of 32 bits.
        BinaryPrimitives.WriteInt16LittleEndian(wav.AsSpan(34), 32);
        // The 26th sample, as (144 - 44) / 4 = 25. One NaN that got into a running sum would spoil
        // all that follows.
        BinaryPrimitives.WriteSingleLittleEndian(wav.AsSpan(144), float.NaN);
        foreach (bool loop in new[] { false, true })
        {
            mixer.Start(Flat(0.4f), loop, new(1f));
            mixer.Start(new("broken", wav), loop: false, new(1f));
            mixer.Start(new("broken", wav), loop: true, new(1f));
            (float Left, float Right)[] heard = Take(0.5f, music: loop);
            Assert.All(heard, static ears => Assert.True(float.IsFinite(ears.Left + ears.Right)));
            // The steady voice beside the broken ones must still be heard: 0.4 divided by the
            // square root of 2 is 0.28.
            Assert.True(heard[^1].Left > 0.2f);
        }
    }

    [Fact]
    public void Nothing_clicks_when_it_stops_halts_or_changes()
    {
        int voice = mixer.Start(Flat(0.5f, seconds: 9f), loop: false, new(1f));
        Take(0.1f);
        float highest = Take(0.1f)[^1].Left;
        mixer.Change(voice, new(0.2f));
        AssertSmooth(highest * 0.2f);
        mixer.Pause(voice, paused: true);
        AssertSmooth(0f);
        mixer.Pause(voice, paused: false);
        AssertSmooth(highest * 0.2f);
        mixer.Stop(voice);
        // A stopped voice counts as over at once, though its fade is still to be taken.
        Assert.False(mixer.IsPlaying(voice));
        AssertSmooth(0f);

        void AssertSmooth(float end)
        {
            float[] heights = [.. Take(0.4f).Select(static ears => ears.Left)];
            Assert.Equal(end, heights[^1], 0.001f);
            // Neighbouring samples may differ by 0.01 at most. A bare jump from 0.35 to a fifth of
            // it would make 0.28.
            Assert.InRange(heights.Zip(heights.Skip(1), static (a, b) => MathF.Abs(a - b)).Max(), 0f, 0.01f);
        }
    }

    [Fact]
    public void A_voice_lasts_as_long_as_its_sample_at_its_speed_and_a_loop_for_ever()
    {
        int once = mixer.Start(Flat(0.5f), loop: false, new(1f, Pitch: 2f));
        int loop = mixer.Start(Flat(0.5f), loop: true, new(1f));
        // At double speed the sample of one second lasts half a second, which ends between the two
        // takes.
        Take(0.49f);
        Assert.True(mixer.IsPlaying(once));
        Take(0.02f);
        Assert.False(mixer.IsPlaying(once));
        // 0.5 divided by the square root of 2 is 0.354. Three seconds cross the seam of the loop,
        // and the minimum would show a gap there. The first piece isn't judged.
        Assert.InRange(Take(3f, music: true).Skip(SoundMixer.Piece).Min(static ears => ears.Left), 0.35f, 0.36f);
        Assert.True(mixer.IsPlaying(loop));
    }

    /// <summary>
    /// Each row holds the same two values in another format, which the reader must bring to the
    /// range from -1 to 1.
    /// </summary>
    [Theory]
    [InlineData(1, 8, 1, new byte[] { 192, 64 }, 0.5f, -0.5f)]
    [InlineData(1, 16, 2, new byte[] { 0, 64, 0, 192 }, 0.5f, -0.5f)]
    [InlineData(1, 24, 1, new byte[] { 0, 0, 64, 0, 0, 192 }, 0.5f, -0.5f)]
    [InlineData(3, 32, 2, new byte[] { 0, 0, 0, 63, 0, 0, 0, 191 }, 0.5f, -0.5f)]
    public void Reads_every_common_kind_of_wave(int kind, int bits, int sides, byte[] data, float first, float second)
    {
        // A sample of no length is a bare header. The data goes behind it, and the fields for
        // kind, sides, bits and size are set to match.
        byte[] wav = [.. SilentWav.Make(0f), .. data];
        BinaryPrimitives.WriteInt16LittleEndian(wav.AsSpan(20), (short)kind);
        BinaryPrimitives.WriteInt16LittleEndian(wav.AsSpan(22), (short)sides);
        BinaryPrimitives.WriteInt16LittleEndian(wav.AsSpan(34), (short)bits);
        BinaryPrimitives.WriteInt32LittleEndian(wav.AsSpan(40), data.Length);
        SoundWave wave = new SoundSample("wave", wav).Wave;
        // Two values are one moment for both ears if there are two sides, and two moments in Left
        // if there is one.
        Assert.Equal([first, second], sides == 2 ? [wave.Left[0], wave.Right[0]] : wave.Left);

        // The rest of the file stays valid, so the kind alone causes the refusal.
        BinaryPrimitives.WriteInt16LittleEndian(wav.AsSpan(20), 2);
        Assert.Throws<InvalidDataException>(() => new SoundSample("packed", wav));
    }
}
