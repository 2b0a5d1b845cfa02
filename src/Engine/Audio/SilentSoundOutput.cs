namespace Engine;

/// <summary>Plays nothing, but every voice lasts as long as it would be heard, by the game's clock.</summary>
public sealed class SilentSoundOutput(Clock clock) : ISoundOutput
{
    private readonly Dictionary<int, Voice> voices = [];
    private int lastVoice;

    private sealed class Voice(SoundSample sample, bool loop)
    {
        public SoundSample Sample { get; } = sample;
        public bool Loop { get; } = loop;
        public VoiceMix Mix { get; set; }
        public bool Paused { get; set; }
        public float Position { get; set; }
        public float LastTime { get; set; }
    }

    /// <summary>The samples that play at this moment, in the order of their start.</summary>
    public IEnumerable<(SoundSample Sample, VoiceMix Mix)> Playing =>
        voices.Keys.Order().Where(IsPlaying).Select(voice => (voices[voice].Sample, voices[voice].Mix));

    public int Start(SoundSample sample, bool loop, VoiceMix mix)
    {
        voices.Add(++lastVoice, new(sample, loop) { Mix = mix, LastTime = clock.RealTime });
        return lastVoice;
    }

    public void Change(int voice, VoiceMix mix)
    {
        if (Find(voice) is { } found)
            found.Mix = mix;
    }

    public void Pause(int voice, bool paused)
    {
        if (Find(voice) is { } found)
            found.Paused = paused;
    }

    public void Stop(int voice) => voices.Remove(voice);

    public bool IsPlaying(int voice) => Find(voice) != null;

    /// <summary>The voice, with its position advanced to the present time; null when it has ended.</summary>
    private Voice? Find(int number)
    {
        if (!voices.TryGetValue(number, out Voice? voice))
            return null;
        if (!voice.Paused)
            voice.Position += (clock.RealTime - voice.LastTime) * voice.Mix.Pitch;
        voice.LastTime = clock.RealTime;
        if (voice.Loop || voice.Position < voice.Sample.Length)
            return voice;
        voices.Remove(number);
        return null;
    }
}
