using Engine;

/// <summary>Plays the sounds of the game, as loud as the player wants them.</summary>
public partial class SoundManager : Component
{
    /// <summary>Without it sounds are asked for, but nobody hears them.</summary>
    public static bool enableSonant = true;

    // How loud each kind is, before the player's own choice.
    public float globalMusicVolume = 0.6f;
    public float globalSoundVolume = 1f;
    public float globalVoiceVolume = 1f;
    public float globalUISoundVolume = 1f;

    /// <summary>How much a volume changes in each hundredth of a second, where nobody says otherwise.</summary>
    public float fadeVolumeStep = 0.005f;

    // For scripts.
    [Unread]
    public float musicFadeOutTimeWhenLoading = 0.5f;

    [Unread]
    public float skillExtraAudioVolumeRate = 1f;

    /// <summary>Writes down what begins and ends.</summary>
    public bool debug;

    /// <summary>
    /// Null where no scene has brought one. The whole game has one from its start, which goes on with the music while scenes with
    /// their own come and go.
    /// </summary>
    public static SoundManager? Instance => Living<SoundManager>.Oldest;

    public float curGlobalMusicVolume => GameSettings.enableMusic ? globalMusicVolume * GameSettings.musicFactor : 0f;
    public float curGlobalSoundVolume => GameSettings.enableSound ? globalSoundVolume * GameSettings.soundFactor : 0f;
    public float curGlobalVoiceVolume => GameSettings.enableVoice ? globalVoiceVolume * GameSettings.voiceFactor : 0f;
    public float curGlobalUISoundVolume =>
        GameSettings.enableSound ? globalUISoundVolume * GameSettings.soundFactor : 0f;

    // Every sound of the kind keeps its share of the volume.
    public void ForceMusicVolume(float v) => ForEachSource(v, static (source, v) => source.SetBgmVolume(v));

    public void ForceSoundVolume(float v) => ForEachSource(v, static (source, v) => source.SetSoundVolume(v));

    public void ForceVoiceVolume(float v) => ForEachSource(v, static (source, v) => source.SetVoiceVolume(v));

    public void ForceUISoundVolume(float v) => World.Ui.SoundVolume = v;

    /// <summary>The volume of a kind of sounds, with the player's own choice.</summary>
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
        if (Instance == this)
        {
            OnApplyMusic();
            OnApplySound();
        }
        this.Listen(MessengerEvents.ON_APPLY_MUSIC, OnApplyMusic);
        this.Listen(MessengerEvents.ON_APPLY_SOUND, OnApplySound);
        this.Listen(MessengerEvents.ON_APPLY_VOICE, OnApplyVoice);
    }

    private void OnApplyMusic() => ForceMusicVolume(curGlobalMusicVolume);

    private void OnApplySound()
    {
        ForceSoundVolume(curGlobalSoundVolume);
        ForceUISoundVolume(curGlobalUISoundVolume);
    }

    private void OnApplyVoice() => ForceVoiceVolume(curGlobalVoiceVolume);

    private void ForEachSource(float v, Action<SonantAudioSource, float> apply)
    {
        foreach (SonantAudioSource source in World.FindAll<SonantAudioSource>())
            apply(source, v);
    }
}
