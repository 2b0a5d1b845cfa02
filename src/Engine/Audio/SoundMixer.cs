namespace Engine;

/// <summary>
/// Mixes all voices into two stereo streams, one for music and one for sounds. Volume changes are smoothed over a few
/// milliseconds, so that nothing clicks, and the sum of both streams stays within -1 to 1. Thread-safe.
/// </summary>
/// <param name="rate">Samples a second.</param>
public sealed class SoundMixer(int rate) : ISoundOutput
{
    /// <summary>Streams are mixed in pieces of this many samples for each ear.</summary>
    public const int Piece = 32;

    private readonly Lock access = new();
    private readonly Dictionary<int, MixerVoice> voices = [];
    private readonly MixerStream music = new(loudest: 0.4f);
    private readonly MixerStream sounds = new(loudest: 0.6f);
    private int lastVoice;

    public int Start(SoundSample sample, bool loop, VoiceMix mix)
    {
        var voice = new MixerVoice(sample.Wave, loop, rate, mix);
        lock (access)
        {
            (loop ? music : sounds).Add(voice);
            voices.Add(++lastVoice, voice);
            return lastVoice;
        }
    }

    public void Change(int voice, VoiceMix mix)
    {
        lock (access)
            voices.GetValueOrDefault(voice)?.Mix = mix;
    }

    public void Pause(int voice, bool paused)
    {
        lock (access)
            voices.GetValueOrDefault(voice)?.IsPaused = paused;
    }

    public void Stop(int voice)
    {
        lock (access)
        {
            if (voices.Remove(voice, out MixerVoice? found))
                found.IsStopped = true;
        }
    }

    public bool IsPlaying(int voice)
    {
        lock (access)
        {
            if (!voices.TryGetValue(voice, out MixerVoice? found))
                return false;
            if (!found.IsOver)
                return true;
            voices.Remove(voice);
            return false;
        }
    }

    /// <summary>The next samples of looping sounds. Buffer them far ahead, so that slow frames don't matter.</summary>
    /// <param name="ears">Left and right in turn, for a number of whole pieces.</param>
    public void TakeMusic(Span<float> ears) => Take(music, ears);

    /// <summary>The next samples of sounds that play once. Buffer them briefly, to avoid a delay.</summary>
    /// <inheritdoc cref="TakeMusic"/>
    public void TakeSounds(Span<float> ears) => Take(sounds, ears);

    private void Take(MixerStream stream, Span<float> ears)
    {
        for (int start = 0; start < ears.Length; start += Piece * 2)
        {
            lock (access)
                stream.Take(ears.Slice(start, Piece * 2));
        }
    }
}
