using Engine;

/// <summary>Plays music, sounds and voices at the volumes in the player's settings.</summary>
public partial class SoundManager : Component
{
    /// <summary>False turns all sounds off: calls still return sounds, but these don't play.</summary>
    public static bool enableSonant = true;

    // The volume of each type, before the player's setting applies.
    public float globalMusicVolume = 0.6f;
    public float globalSoundVolume = 1f;
    public float globalVoiceVolume = 1f;
    public float globalUISoundVolume = 1f;

    /// <summary>The default step of fades: the change of the volume in a hundredth of a second.</summary>
    public float fadeVolumeStep = 0.005f;

    // For scripts.
    [Unread]
    public float musicFadeOutTimeWhenLoading = 0.5f;

    [Unread]
    public float skillExtraAudioVolumeRate = 1f;

    /// <summary>Logs when sounds start and stop.</summary>
    public bool debug;

    /// <summary>
    /// The oldest manager; null if there is none. The game creates one at its start, which keeps the music while scenes
    /// with managers of their own come and go.
    /// </summary>
    public static SoundManager? Instance => Living<SoundManager>.Oldest;

    public float curGlobalMusicVolume => GameSettings.enableMusic ? globalMusicVolume * GameSettings.musicFactor : 0f;
    public float curGlobalSoundVolume => GameSettings.enableSound ? globalSoundVolume * GameSettings.soundFactor : 0f;
    public float curGlobalVoiceVolume => GameSettings.enableVoice ? globalVoiceVolume * GameSettings.voiceFactor : 0f;
    public float curGlobalUISoundVolume =>
        GameSettings.enableSound ? globalUISoundVolume * GameSettings.soundFactor : 0f;

    // Each sound keeps its volume relative to that of its type.
    public void ForceMusicVolume(float v) => ForEachSource(v, static (source, v) => source.SetBgmVolume(v));

    public void ForceSoundVolume(float v) => ForEachSource(v, static (source, v) => source.SetSoundVolume(v));

    public void ForceVoiceVolume(float v) => ForEachSource(v, static (source, v) => source.SetVoiceVolume(v));

    public void ForceUISoundVolume(float v) => World.Ui.SoundVolume = v;

    /// <summary>The volume of a type of sounds, including the player's setting.</summary>
    internal float LoudnessOf(SonantAudioType type) =>
        type switch
        {
            SonantAudioType.Music => curGlobalMusicVolume,
            SonantAudioType.Voice => curGlobalVoiceVolume,
            _ => curGlobalSoundVolume,
        };

    internal static void Trace(string what, SonantAudioInstance sound)
    {
        if (Instance is { debug: true })
            Log.Info($"[Audio] {what}: {sound.clipName}");
    }

    protected override void OnCreated()
    {
        Living<SoundManager>.Instance = this;
        OnApplyMusic();
        OnApplySound();
        this.Listen(MessengerEvents.ON_APPLY_MUSIC, OnApplyMusic);
        this.Listen(MessengerEvents.ON_APPLY_SOUND, OnApplySound);
        this.Listen(MessengerEvents.ON_APPLY_VOICE, OnApplyVoice);
    }

    /// <summary>Whether this is the manager whose volumes count: scripts set those of no other.</summary>
    private bool IsInCharge => Instance == this;

    private void OnApplyMusic()
    {
        if (IsInCharge)
            ForceMusicVolume(curGlobalMusicVolume);
    }

    private void OnApplySound()
    {
        if (!IsInCharge)
            return;
        ForceSoundVolume(curGlobalSoundVolume);
        ForceUISoundVolume(curGlobalUISoundVolume);
    }

    private void OnApplyVoice()
    {
        if (IsInCharge)
            ForceVoiceVolume(curGlobalVoiceVolume);
    }

    private void ForEachSource(float v, Action<SonantAudioSource, float> apply)
    {
        foreach (SonantAudioSource source in World.FindAll<SonantAudioSource>(includeInactive: true))
            apply(source, v);
    }
}
