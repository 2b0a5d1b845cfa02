using Engine;

// Background music.
public partial class SoundManager
{
    public bool currentHasMusic => false;

    public void PlayMusic(string eventName, float volume, float fadeInStep, float fadeOutStep) =>
        PlayMusic(new SonantAudioClip { eventName = eventName }, volume, fadeInStep, fadeOutStep);

    public void PlayMusic(SonantAudioClip clip, float volume, float fadeInStep, float fadeOutStep) { }

    public void PlayMusic(SceneObject? owner, SonantAudioClip clip, float volume, float fadeInStep, float fadeOutStep)
    {
        if (owner.IsAlive())
            PlayMusic(clip, volume, fadeInStep, fadeOutStep);
    }

    public void FadeInMusic(float step) { }

    public void FadeOutMusic(float step) { }

    public void FadeOutMusic(SonantAudioClip? clip) { }

    public bool FadeOutMusicByTime(float time) => false;

    /// <summary>Seconds until it is silent.</summary>
    public float FadeOutMusicAndReturnTime() => 0f;
}
