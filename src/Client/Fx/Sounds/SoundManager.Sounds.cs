/*
 * Plays sound effects and voices through a chain of overloads that first settle the clip and the
 * source: the listener's, a player's, or one on the owner object. PlaySound and PlayVoice treat
 * the volume as a share and end in PlayShare, which multiplies it by the volume of the type.
 * PlayAudio takes a finished volume and hands it on unchanged. PlayAt stands apart, since it
 * creates a sound directly and needs neither a source nor a manager. Stopping and pausing are
 * passed on to the source.
 */
using Engine;
using Lockstep;

// Sound effects and voices. Each method returns the source that plays, or null if there is nothing to play. Sounds
// without an owner have no position.
public partial class SoundManager
{
    /// <summary>Plays a sound once at a position, also in scenes without a manager.</summary>
    internal static void PlayAt(string eventName, Vector3 place)
    {
        // A sound asked for before the banks are loaded is dropped, not queued, so it won't be
        // heard late.
        if (!SonantBankLoader.banksLoaded)
            return;
        SoundInstance sound = World.Current.Audio.Create(SonantAudioSource.PathOf(eventName));
        // While the lockstep simulation catches up, only looping sounds get past this, so the
        // one-shots of skipped time don't play all at once.
        if (!MayBeHeard(sound))
            return;
        // Without a manager the player's settings have no effect and the volume is 1. With one,
        // switching sounds off gives 0, yet the sound still starts.
        sound.Volume = Instance?.curGlobalSoundVolume ?? 1f;
        sound.Position = place;
        sound.Start();
        // No reference is kept or returned, so callers can't stop or fade this sound later.
        sound.Release();
    }

    /// <summary>Whether a sound belongs to the present, or lasts until then.</summary>
    internal static bool MayBeHeard(SoundInstance sound) => sound.Loops || !LockstepManager.IsCatchingUp;

    public SonantAudioSource? PlaySound(
        string eventName,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlaySound(new SonantAudioClip { eventName = eventName }, volume, fadeInStep, fadeOutStep);

    public SonantAudioSource? PlaySound(
        SonantAudioClip? clip,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlaySound(SonantAudioListener.instance?.audio, clip, volume, fadeInStep, fadeOutStep);

    /// <summary>
    /// The player must not be null, because it is asked for its source straight away.
    /// </summary>
    public SonantAudioSource? PlaySound(
        ISoundPlayer player,
        SonantAudioClip? clip,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlaySound(player.GetAudioSource(), clip, volume, fadeInStep, fadeOutStep);

    public SonantAudioSource? PlaySound(
        SonantAudioSource? source,
        SonantAudioClip? clip,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlayShare(source, clip, SonantAudioType.Sound, volume, fadeInStep, fadeOutStep);

    /// <summary>
    /// Playing on an owner can change it: SourceOf adds a source component if it has none.
    /// </summary>
    public SonantAudioSource? PlaySound(
        SceneObject? owner,
        SonantAudioClip? clip,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlaySound(SourceOf(owner, clip), clip, volume, fadeInStep, fadeOutStep);

    public SonantAudioSource? PlayVoice(
        string eventName,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlayVoice(new SonantAudioClip { eventName = eventName }, volume, fadeInStep, fadeOutStep);

    public SonantAudioSource? PlayVoice(
        SonantAudioClip? clip,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlayVoice(SonantAudioListener.instance?.audio, clip, volume, fadeInStep, fadeOutStep);

    public SonantAudioSource? PlayVoice(
        ISoundPlayer player,
        SonantAudioClip? clip,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlayVoice(player.GetAudioSource(), clip, volume, fadeInStep, fadeOutStep);

    public SonantAudioSource? PlayVoice(
        SonantAudioSource? source,
        SonantAudioClip? clip,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlayShare(source, clip, SonantAudioType.Voice, volume, fadeInStep, fadeOutStep);

    public SonantAudioSource? PlayVoice(
        SceneObject? owner,
        SonantAudioClip? clip,
        float volume = 1f,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlayVoice(SourceOf(owner, clip), clip, volume, fadeInStep, fadeOutStep);

    /// <param name="volume">The final volume, including the player's setting.</param>
    public SonantAudioSource? PlayAudio(
        SonantAudioClip? clip,
        SonantAudioType type,
        float volume,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlayAudio(SonantAudioListener.instance?.audio, clip, type, volume, fadeInStep, fadeOutStep);

    /// <inheritdoc cref="PlayAudio(SonantAudioClip, SonantAudioType, float, float, float)"/>
    public SonantAudioSource? PlayAudio(
        SceneObject? owner,
        SonantAudioClip? clip,
        SonantAudioType type,
        float volume,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    ) => PlayAudio(SourceOf(owner, clip), clip, type, volume, fadeInStep, fadeOutStep);

    /// <inheritdoc cref="PlayAudio(SonantAudioClip, SonantAudioType, float, float, float)"/>
    public SonantAudioSource? PlayAudio(
        SonantAudioSource? source,
        SonantAudioClip? clip,
        SonantAudioType type,
        float volume,
        float fadeInStep = 0f,
        float fadeOutStep = 0f
    )
    {
        if (!source.IsAlive() || clip is not { isValid: true })
            return null;
        // Share isn't set here as it is in PlayShare, and the settings aren't applied, so the
        // caller must have included them in the volume.
        source.Play(clip, type, volume, fadeInStep, fadeOutStep);
        return source;
    }

    /// <summary>
    /// Does nothing when OrNone gives null, so callers such as StateSkillSound needn't check the
    /// result of an earlier PlaySound.
    /// </summary>
    public void StopAudio(SonantAudioSource? source, string eventName, bool remove) =>
        source.OrNone()?.StopInstance(eventName, remove);

    /// <param name="remove">Whether to remove the sounds as well.</param>
    public void StopAllSAudio(SonantAudioSource? source, bool remove) => source.OrNone()?.StopAllInstance(remove);

    public void PauseAllAudio(SonantAudioSource? source, bool pause) => source.OrNone()?.PauseAllInstance(pause);

    /// <summary>Plays a sound with a volume relative to that of its type.</summary>
    private SonantAudioSource? PlayShare(
        SonantAudioSource? source,
        SonantAudioClip? clip,
        SonantAudioType type,
        float share,
        float fadeInStep,
        float fadeOutStep
    )
    {
        if (!source.IsAlive() || clip is not { isValid: true })
            return null;
        // Share keeps the caller's part apart from the setting. With a voice volume of 0.5 and a
        // share of 0.8, the sound plays at 0.4 and remembers 0.8.
        source.Play(clip, type, LoudnessOf(type) * share, fadeInStep, fadeOutStep).Share = share;
        return source;
    }

    /// <summary>
    /// The clip is checked before the component is requested, so an invalid clip never adds a
    /// source to the owner. The play methods check again because other overloads don't pass through
    /// here.
    /// </summary>
    private static SonantAudioSource? SourceOf(SceneObject? owner, SonantAudioClip? clip) =>
        owner.IsAlive() && clip is { isValid: true } ? owner.GetOrAddComponent<SonantAudioSource>() : null;
}
