using Engine;

/// <summary>A sound as authored.</summary>
[Data]
public class BaseAudioInfo
{
    public SonantAudioClip? audioClip;
    public float audioVolume = 1f;

    /// <summary>0 stands for the usual steps.</summary>
    public float fadeInStep;
    public float fadeOutStep;

    /// <summary>The sound is heard alike from everywhere.</summary>
    public bool is2D;

    /// <summary>The source from which the sound comes.</summary>
    [NotData]
    public SonantAudioSource? audioSource { get; set; }

    [NotData]
    public bool isPlaying { get; set; }

    public bool IsValid() => audioClip is { isValid: true };

    /// <summary>Null when there is nothing to hear.</summary>
    public SonantAudioSource? Play(SceneObject owner)
    {
        if (!IsValid() || SoundManager.Instance is not { } sounds)
            return null;
        return is2D
            ? sounds.PlaySound(audioClip!, audioVolume, fadeInStep, fadeOutStep)
            : sounds.PlaySound(owner, audioClip!, audioVolume, fadeInStep, fadeOutStep);
    }

    /// <inheritdoc cref="Play(SceneObject)"/>
    public SonantAudioSource? Play(ISoundPlayer player) => Play(player.GetAudioSource().SceneObject);

    /// <summary>Ends every sound of this event there.</summary>
    public void Stop()
    {
        if (IsValid())
            audioSource.OrNone()?.StopInstance(audioClip!.eventName);
    }

    /// <summary>Halts everything that sounds there, or lets it go on.</summary>
    public void Pause(bool paused)
    {
        if (IsValid())
            audioSource.OrNone()?.PauseAllInstance(paused);
    }

    /// <summary>Forgets the sound, which goes on if nobody has stopped it.</summary>
    public void Reset()
    {
        isPlaying = false;
        audioSource = null;
    }
}
