using Engine;

// Background music: one piece at a time, with a cross-fade between two.
public partial class SoundManager
{
    /// <summary>The last started music, which may already be fading out.</summary>
    private SonantAudioInstance? currentMusic;

    public bool currentHasMusic => currentMusic != null;

    public void PlayMusic(string eventName, float volume = 1f, float fadeInStep = 0f, float fadeOutStep = 0f) =>
        PlayMusic(new SonantAudioClip { eventName = eventName }, volume, fadeInStep, fadeOutStep);

    /// <summary>
    /// Plays a piece of music. Has no effect if it is the current one. Without a name, the current one fades out.
    /// </summary>
    public void PlayMusic(SonantAudioClip? clip, float volume = 1f, float fadeInStep = 0f, float fadeOutStep = 0f)
    {
        if (clip is not { isValid: true })
        {
            FadeInOut(currentMusic, null, fadeInStep, fadeOutStep);
            currentMusic = null;
            return;
        }
        if (currentMusic?.clipName == clip.eventName)
            return;
        if (SonantAudioListener.instance?.audio is not { } source)
            return;
        SonantAudioInstance music = source.Play(clip, SonantAudioType.Music, curGlobalMusicVolume * volume, 0f, 0f);
        music.Share = volume;
        FadeInOut(currentMusic, music, fadeInStep, fadeOutStep);
        currentMusic = music;
    }

    public void PlayMusic(
        SceneObject? owner,
        SonantAudioClip? clip,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    )
    {
        if (owner.IsAlive())
            PlayMusic(clip, volume, fadeInStep, fadeOutStep);
    }

    public void FadeInMusic(float step)
    {
        if (currentMusic == null)
            return;
        if (currentMusic is { volume: 0f, RisesTo: null })
            currentMusic.volume = curGlobalMusicVolume * currentMusic.Share;
        StartFadeIn(currentMusic, step);
    }

    public void FadeOutMusic(float step)
    {
        if (currentMusic != null)
            StartFadeOut(currentMusic, step, stop: true, nextVolume: 0f);
    }

    public void FadeOutMusic(SonantAudioClip? clip)
    {
        if (clip != null && currentMusic?.clipName == clip.eventName)
            FadeOutMusic(0f);
    }

    /// <returns>False if there is no music.</returns>
    public bool FadeOutMusicByTime(float time)
    {
        if (currentMusic == null)
            return false;
        FadeOutMusic(time > 0f ? currentMusic.volume / time * FadeDelay : currentMusic.volume);
        return true;
    }

    /// <summary>Fades the music out and returns how long that takes, in seconds.</summary>
    public float FadeOutMusicAndReturnTime()
    {
        if (currentMusic == null)
            return 0f;
        float time = currentMusic.volume / ChooseStep(0f, currentMusic.fadeOutStep) * FadeDelay;
        FadeOutMusicByTime(time);
        return time;
    }
}
