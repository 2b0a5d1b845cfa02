using Engine;

/// <summary>One sound of a source: what it plays, how loud, and how it rises and falls.</summary>
public class SonantAudioInstance(
    SonantAudioClip clip,
    float volume,
    SonantAudioType type,
    float fadeInStep,
    float fadeOutStep
)
{
    private SoundInstance? audioInstance;
    private float _volume = volume;

    /// <summary>
    /// How loud it is among its kind, before the player's own choice. A change of that choice leaves it alone. What began while its
    /// kind was off has the whole of it.
    /// </summary>
    internal float Share { get; set; } =
        SoundManager.Instance?.LoudnessOf(type) is > 0f and { } loudness ? volume / loudness : 1f;

    public SonantAudioClip clip { get; } = clip;
    public SonantAudioType type { get; } = type;

    /// <summary>The source from which the sound comes.</summary>
    public SonantAudioSource? audioSource { get; set; }

    // 0 for none; see SoundManager.fadeVolumeStep.
    public float fadeInStep { get; } = fadeInStep;
    public float fadeOutStep { get; } = fadeOutStep;

    public string clipName => clip.eventName;
    public bool isValid => audioInstance is { IsValid: true };
    public bool isPlaying => isValid && audioInstance!.State == PlaybackState.Playing;

    public float volume
    {
        get => _volume;
        set
        {
            _volume = value;
            audioInstance?.Volume = value;
        }
    }

    /// <summary>How loud it is to become; null when it doesn't rise.</summary>
    internal float? RisesTo { get; set; }

    /// <summary>It fades out, and no setting makes it louder again.</summary>
    internal bool IsFalling { get; set; }

    public void Load()
    {
        if (clip.isValid)
            audioInstance = World.Current.Audio.Create(SonantAudioSource.PathOf(clip.eventName));
    }

    public bool LoadAndPlay(SonantAudioSource source)
    {
        audioSource = source;
        if (isPlaying)
            Stop(true);
        Start();
        SoundManager.Trace("Play", this);
        return isPlaying;
    }

    public void Start()
    {
        if (!isValid)
            Load();
        if (!isValid)
            return;
        audioSource?.Add(this);
        audioInstance!.Volume = _volume;
        audioSource?.UpdateAudioInstance3DAttributes(this);
        audioInstance.Start();
        if (fadeInStep > 0f)
            SoundManager.Instance?.StartFadeIn(this, fadeInStep);
    }

    /// <summary>Ends it, softly if it was made so. One that still waits for its bank never begins.</summary>
    public void Stop(bool remove)
    {
        if (isPlaying && fadeOutStep > 0f && volume > 0f && SoundManager.Instance is { } sounds)
        {
            sounds.StartFadeOut(this, fadeOutStep, stop: true, nextVolume: 0f);
            return;
        }
        audioInstance?.Stop();
        audioInstance?.Release();
        if (remove || audioInstance == null)
            audioSource.OrNone()?.Remove(this);
        audioInstance = null;
        SoundManager.Trace("Stop", this);
    }

    public void Pause(bool pause)
    {
        if (!isValid)
            return;
        audioInstance!.IsPaused = pause;
        SoundManager.Trace("Pause", this);
    }

    public void UpdatePosition(Vector3 position) => audioInstance?.Position = position;

    /// <summary>Follows the player's settings. A sound that rises goes on to the new volume.</summary>
    /// <param name="loudness">Of its kind.</param>
    internal void Adjust(float loudness)
    {
        float wanted = loudness * Share;
        volume = RisesTo != null || IsFalling ? MathF.Min(volume, wanted) : wanted;
        if (RisesTo != null)
            RisesTo = wanted;
    }
}
