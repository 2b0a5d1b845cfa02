using Engine;

/// <summary>A sound on a source, with its volume and fades.</summary>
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
    /// The volume relative to that of the sound's type, so that changes of the player's setting don't affect it. 1 for
    /// a sound that was created while its type was muted.
    /// </summary>
    internal float Share { get; set; } =
        SoundManager.Instance?.LoudnessOf(type) is > 0f and { } loudness ? volume / loudness : 1f;

    public SonantAudioClip clip { get; } = clip;
    public SonantAudioType type { get; } = type;

    /// <summary>The source from which the sound comes.</summary>
    public SonantAudioSource? audioSource { get; set; }

    // 0 for no fade; see SoundManager.fadeVolumeStep.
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

    /// <summary>The volume at the end of a fade-in; null if there is none.</summary>
    internal float? RisesTo { get; set; }

    /// <summary>The sound is fading out, so that settings can't make it louder again.</summary>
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
        if (!isValid || type != SonantAudioType.Music && !SoundManager.MayBeHeard(audioInstance!))
            return;
        audioSource?.Add(this);
        audioInstance!.Volume = _volume;
        audioSource?.UpdateAudioInstance3DAttributes(this);
        audioInstance.Start();
        if (fadeInStep > 0f)
            SoundManager.Instance?.StartFadeIn(this, fadeInStep);
    }

    /// <summary>
    /// Stops the sound, with its fade-out if it has one. A sound that waits for its bank never starts.
    /// </summary>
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

    /// <summary>Applies the player's volume setting. A sound that is fading in continues to the new volume.</summary>
    /// <param name="loudness">The volume setting for the sound's type.</param>
    internal void Adjust(float loudness)
    {
        float wanted = loudness * Share;
        volume = RisesTo != null || IsFalling ? MathF.Min(volume, wanted) : wanted;
        if (RisesTo != null)
            RisesTo = wanted;
    }
}
