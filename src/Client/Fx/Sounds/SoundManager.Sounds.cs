using Engine;

// Sounds of figures and things, and voices.
public partial class SoundManager
{
    public SonantAudioSource? PlaySound(string eventName) => PlaySound(new SonantAudioClip { eventName = eventName });

    public SonantAudioSource? PlaySound(ISoundPlayer player, SonantAudioClip clip, float volume = 1f) =>
        PlaySound(player.GetAudioSource().SceneObject, clip, volume);

    public SonantAudioSource? PlayVoice(string eventName) => PlayVoice(new SonantAudioClip { eventName = eventName });

    public SonantAudioSource? PlayVoice(SonantAudioClip clip, float volume = 1f) => PlaySound(clip, volume);

    public SonantAudioSource? PlayVoice(SceneObject? owner, SonantAudioClip clip, float volume = 1f) =>
        PlaySound(owner, clip, volume);

    public void StopAudio(SonantAudioSource? source, string eventName, bool remove) =>
        source.OrNone()?.StopInstance(eventName);

    /// <param name="remove">Forgets the sounds, too.</param>
    public void StopAllSAudio(SonantAudioSource? source, bool remove) => source.OrNone()?.StopAllInstance(remove);

    public void PauseAllAudio(SonantAudioSource? source, bool pause) => source.OrNone()?.PauseAllInstance(pause);
}
