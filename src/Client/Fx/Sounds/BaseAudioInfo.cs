using Engine;

/// <summary>A sound's settings.</summary>
[Data]
public class BaseAudioInfo
{
    public SonantAudioClip? audioClip;
    public float audioVolume = 1f;

    /// <summary>0 for the default steps.</summary>
    public float fadeInStep;
    public float fadeOutStep;

    /// <summary>The sound has no position: it is equally loud everywhere.</summary>
    public bool is2D;

    /// <summary>The source from which the sound comes.</summary>
    [NotData]
    public SonantAudioSource? audioSource { get; set; }

    [NotData]
    public bool isPlaying { get; set; }

    public bool IsValid() => audioClip is { isValid: true };

    /// <summary>Plays the sound; returns null if there is none.</summary>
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

    /// <summary>Stops all sounds of this event on the source.</summary>
    public void Stop()
    {
        if (IsValid())
            audioSource.OrNone()?.StopInstance(audioClip!.eventName);
    }

    /// <summary>Pauses or resumes all sounds of the source.</summary>
    public void Pause(bool paused)
    {
        if (IsValid())
            audioSource.OrNone()?.PauseAllInstance(paused);
    }

    /// <summary>Clears the reference to the sound without stopping it.</summary>
    public void Reset()
    {
        isPlaying = false;
        audioSource = null;
    }
}
