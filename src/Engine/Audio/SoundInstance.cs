namespace Engine;

public enum PlaybackState
{
    Stopped,
    Playing,

    /// <summary>The sound is fading out.</summary>
    Stopping,
}

/// <summary>One playback of an event. An instance of an unknown event does nothing when used.</summary>
public sealed class SoundInstance
{
    /// <summary>
    /// Starts of the same event within this many seconds are heard as one, for example when one blow hits several
    /// targets.
    /// </summary>
    private const float Together = 0.07f;

    private readonly Audio audio;
    private readonly SoundEvent? source;
    private SoundSample? sample;
    private bool isReleased;
    private bool isPaused;
    private int voice;
    private float pitch = 1f;
    private float fade = 1f;

    /// <summary>Seconds since the sound began; null until it begins at the end of the frame.</summary>
    private float? age;

    internal SoundInstance(Audio audio, string path, SoundEvent? source)
    {
        this.audio = audio;
        this.source = source;
        Path = path;
    }

    public string Path { get; }

    /// <summary>False for an unknown event, and once it has been released and is silent.</summary>
    public bool IsValid => source != null && !(isReleased && State == PlaybackState.Stopped);

    public bool Loops => source is { Loop: true };

    /// <summary>A paused one counts as playing.</summary>
    public PlaybackState State { get; private set; }

    /// <summary>From 0 to 1; the event's own volume and the distance lower it further.</summary>
    public float Volume { get; set; } = 1f;

    /// <summary>Used only by events that have a position.</summary>
    public Vector3 Position { get; set; }

    public bool IsPaused
    {
        get => isPaused;
        set
        {
            isPaused = value;
            audio.Output.Pause(voice, value);
        }
    }

    /// <summary>
    /// Starts or restarts the sound at the end of this frame, when its volume and position are final and it is known
    /// which other sounds begin.
    /// </summary>
    public void Start()
    {
        if (source == null || isReleased)
            return;
        Silence();
        sample = audio.FindSample(source.Samples[Random.Shared.Next(source.Samples.Length)]);
        if (sample == null)
            return;
        pitch = 1f + source.PitchSpread * (Random.Shared.NextSingle() * 2f - 1f);
        fade = 1f;
        age = null;
        State = PlaybackState.Playing;
        audio.Add(this);
    }

    /// <summary>Fades out if the event has a <see cref="SoundEvent.FadeOut"/>; otherwise stops at once.</summary>
    public void Stop(bool allowFadeOut = true)
    {
        if (State == PlaybackState.Stopped)
            return;
        if (allowFadeOut && source!.FadeOut > 0f && !isPaused && age != null)
            State = PlaybackState.Stopping;
        else
            Silence();
    }

    /// <summary>The sound plays to its end, but can't be started again.</summary>
    public void Release() => isReleased = true;

    /// <summary>Starts a waiting sound, or updates its fade, volume and pan. Called once a frame.</summary>
    internal void Update(float seconds)
    {
        if (State == PlaybackState.Stopped)
            return;
        if (age == null)
        {
            Begin();
            return;
        }
        age += seconds;
        if (State == PlaybackState.Stopping)
            fade -= seconds / source!.FadeOut;
        if (fade <= 0f || !audio.Output.IsPlaying(voice))
            Silence();
        else
            audio.Output.Change(voice, Mix());
    }

    /// <summary>When a placed event starts several times at once, only the loudest instance plays.</summary>
    private void Begin()
    {
        age = 0f;
        VoiceMix mix = Mix();
        SoundInstance? twin = source!.HasPlace && !isPaused ? audio.FindPlaying(IsTwin) : null;
        if (twin == null)
        {
            voice = audio.Output.Start(sample!, source.Loop, mix);
            if (isPaused)
                audio.Output.Pause(voice, true);
        }
        else if (mix.Volume > twin.Mix().Volume)
        {
            (voice, twin.voice) = (twin.voice, 0);
            (pitch, age) = (twin.pitch, twin.age);
            twin.Silence();
            audio.Output.Change(voice, Mix());
        }
        else
        {
            Silence();
        }
    }

    private bool IsTwin(SoundInstance other) =>
        other != this
        && other.source == source
        && other is { State: PlaybackState.Playing, isPaused: false, age: < Together };

    private void Silence()
    {
        audio.Output.Stop(voice);
        voice = 0;
        State = PlaybackState.Stopped;
    }

    /// <summary>
    /// The volume is 0 if the sound's volume or position is NaN, such as a script's 0/0: the mixer would pass NaN on to
    /// all sounds.
    /// </summary>
    private VoiceMix Mix()
    {
        (float nearness, float pan) = source!.HasPlace ? audio.Hear(Position, source) : (1f, 0f);
        float volume = Mathf.Clamp01(Volume) * source.Volume * fade * nearness * audio.Volume;
        return float.IsFinite(volume + pan) ? new(volume, pan, pitch) : new(0f, 0f, pitch);
    }
}
