namespace Engine;

/// <summary>
/// Plays events by path. Banks say what an event sounds like; distance, panning and fades are worked out here, and
/// <see cref="Output"/> plays the samples.
/// </summary>
public sealed class Audio
{
    /// <summary>What the path of every event begins with.</summary>
    public const string PathStart = "event:/";

    private readonly Assets assets;
    private readonly Dictionary<string, SoundBank> banks = [];
    private readonly HashSet<string> unknownEvents = [];
    private readonly List<AudioListener> listeners = [];
    private readonly List<SoundInstance> playing = [];

    internal Audio(Clock clock, Assets assets)
    {
        this.assets = assets;
        Output = new SilentSoundOutput(clock);
    }

    /// <summary>Silent until the program finds a sound device. Set it before anything plays.</summary>
    public ISoundOutput Output { get; set; }

    public AudioSettings Settings { get; set; } = new();

    /// <summary>The volume of everything, from 0 to 1.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>The listener enabled last. Without one, all sounds are at full volume and in the middle.</summary>
    public AudioListener? Listener => listeners.Count > 0 ? listeners[^1] : null;

    /// <summary>How many sounds play now or begin at the end of this frame.</summary>
    public int PlayingCount => playing.Count;

    /// <summary>
    /// Makes a bank's events known; a bank of the same name makes way. Throws <see cref="DataException"/> and changes
    /// nothing when the data is no good.
    /// </summary>
    public void LoadBank(string name, ReadOnlyMemory<byte> data, bool loadSamples = false)
    {
        SoundBank bank = SoundBank.Read(name, data);
        banks[name] = bank;
        if (!loadSamples)
            return;
        foreach (string sample in bank.Events.SelectMany(static item => item.Samples))
            FindSample(sample);
    }

    /// <summary>A new, stopped instance. For an unknown path it does nothing, and a warning is logged once.</summary>
    public SoundInstance Create(string path)
    {
        SoundEvent? found = FindEvent(path);
        if (found == null && unknownEvents.Add(path))
            Log.Warning($"AUDIO: {path} not found");
        return new(this, path, found);
    }

    /// <summary>Reads an event's samples now, since its first start would stop the picture for those of a long one.</summary>
    public void Prepare(string path)
    {
        foreach (string sample in FindEvent(path)?.Samples ?? [])
            FindSample(sample);
    }

    /// <summary>Reads the samples of all events but loops, which may be long.</summary>
    public void PrepareSounds()
    {
        foreach (SoundEvent item in banks.Values.SelectMany(static bank => bank.Events))
        {
            if (!item.Loop)
                Prepare(item.Path);
        }
    }

    /// <summary>Plays an event once, for callers that needn't control it afterwards.</summary>
    public void Play(string path, Vector3 position = default)
    {
        SoundInstance instance = Create(path);
        instance.Position = position;
        instance.Start();
        instance.Release();
    }

    internal void Add(AudioListener listener) => listeners.Add(listener);

    internal void Remove(AudioListener listener) => listeners.Remove(listener);

    internal void Add(SoundInstance instance)
    {
        if (!playing.Contains(instance))
            playing.Add(instance);
    }

    internal SoundInstance? FindPlaying(Predicate<SoundInstance> match) => playing.Find(match);

    private SoundEvent? FindEvent(string path) =>
        banks.Values.Select(bank => bank.Find(path)).FirstOrDefault(static item => item != null);

    internal SoundSample? FindSample(string name) => assets.Find<SoundSample>(name);

    /// <summary>Updates all playing sounds. Called once a frame, after everything has moved.</summary>
    internal void Update(float seconds)
    {
        for (int i = 0; i < playing.Count; i++)
            playing[i].Update(seconds);
        playing.RemoveAll(static instance => instance.State == PlaybackState.Stopped);
    }

    /// <summary>Volume factor (0 to 1) and pan (-1 to 1) of a sound at a position, as the listener hears it.</summary>
    internal (float Nearness, float Pan) Hear(Vector3 position, SoundEvent source)
    {
        if (Listener is not { } listener)
            return (1f, 0f);
        Vector3 way = position - listener.Transform.Position;
        float distance = way.Magnitude;
        float nearness = Mathf.InverseLerp(source.MaxDistance, source.MinDistance, distance);
        // Within MinDistance the pan changes gradually, so a sound that passes the listener doesn't jump from side to
        // side.
        float pan =
            Vector3.Dot(way, listener.Transform.Right) / MathF.Max(distance, MathF.Max(source.MinDistance, 0.01f));
        return (nearness, pan);
    }
}
