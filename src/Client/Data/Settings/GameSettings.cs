using Engine;
using KvPackSystem;

/// <summary>
/// The player's settings for sound, graphics and controls. A change is stored for the next run, and then broadcast on
/// the event bus.
/// </summary>
public static class GameSettings
{
    /// <summary>Part of each key, so that settings of other versions aren't read.</summary>
    public const int VERSION = 1;

    internal const int HighestQuality = 2;

    private const string GameName = "kva";
    private const int LastJoystickMode = 2;

    // The keys of stored settings, which must stay as they are spelled.
    public static readonly string MUSIC_KEY = MakeKey("EnableMusic");
    public static readonly string SOUND_KEY = MakeKey("EnableSound");
    public static readonly string VOICE_KEY = MakeKey("EnableVoice");
    public static readonly string SOUND_FACTOR = MakeKey("SoundFacotr");
    public static readonly string MUSIC_FACTOR = MakeKey("MusicFactor");
    public static readonly string VOICE_FACTOR = MakeKey("VoiceFactor");
    public static readonly string JOYSTICK_KEY = MakeKey("JoystickMode");
    public static readonly string QUALITY_KEY = MakeKey("QualityMode");
    public static readonly string MAP_INDICATOR_KEY = MakeKey("MapIndicator");
    public static readonly string IGNORE_LOW_FPS_TIP = MakeKey("IgnoreLowFPSTip");

    // Not stored: whether effects are shown, and whether they are pooled.
    public static bool playFX = true;
    public static bool fxUsePool = true;

    public static bool enableSound;
    public static bool enableMusic;
    public static bool enableVoice;

    // 0 to 1.
    public static float soundFactor;
    public static float musicFactor;
    public static float voiceFactor;

    /// <summary>The quality of the picture, from 0, the lowest, to 2.</summary>
    public static int quality;

    /// <summary>How the joystick behaves, from 0 to 2.</summary>
    public static int joystickMode;
    public static bool mapIndicator;

    /// <summary>Whether the player has dismissed the warning of a low frame rate.</summary>
    public static bool ignoreLowFPSTip;

    /// <summary>Where the settings are kept. Scripts keep theirs here too, under keys from <see cref="MakeKey"/>.</summary>
    public static Preferences Store => World.Current.Preferences;

    public static string MakeKey(string name) => $"{GameName}-{name}-{VERSION}";

    /// <summary>Reads all settings from the store, and writes defaults for missing ones. Broadcasts nothing.</summary>
    public static void Init()
    {
        playFX = true;
        fxUsePool = true;
        enableSound = InitPref(SOUND_KEY, 1) == 1;
        enableMusic = InitPref(MUSIC_KEY, 1) == 1;
        enableVoice = InitPref(VOICE_KEY, 1) == 1;
        soundFactor = InitPref(SOUND_FACTOR, 1f);
        musicFactor = InitPref(MUSIC_FACTOR, 1f);
        voiceFactor = InitPref(VOICE_FACTOR, 1f);
        joystickMode = Math.Clamp(InitPref(JOYSTICK_KEY, 0), 0, LastJoystickMode);
        quality = Math.Clamp(InitPref(QUALITY_KEY, HighestQuality), 0, HighestQuality);
        mapIndicator = InitPref(MAP_INDICATOR_KEY, 1) == 1;
        ignoreLowFPSTip = InitPref(IGNORE_LOW_FPS_TIP, 0) == 1;
    }

    public static void SetMusic(bool enabled) =>
        Change(ref enableMusic, enabled, MUSIC_KEY, MessengerEvents.ON_APPLY_MUSIC);

    public static void SetSound(bool enabled) =>
        Change(ref enableSound, enabled, SOUND_KEY, MessengerEvents.ON_APPLY_SOUND);

    public static void SetVoice(bool enabled) =>
        Change(ref enableVoice, enabled, VOICE_KEY, MessengerEvents.ON_APPLY_VOICE);

    public static void SetMusicFactor(float factor) =>
        Change(ref musicFactor, factor, MUSIC_FACTOR, MessengerEvents.ON_APPLY_MUSIC);

    public static void SetSoundFactor(float factor) =>
        Change(ref soundFactor, factor, SOUND_FACTOR, MessengerEvents.ON_APPLY_SOUND);

    public static void SetVoiceFactor(float factor) =>
        Change(ref voiceFactor, factor, VOICE_FACTOR, MessengerEvents.ON_APPLY_VOICE);

    /// <summary>A level that doesn't exist changes nothing.</summary>
    public static void SetQuality(int level)
    {
        if (level is < 0 or > HighestQuality || level == quality)
            return;
        quality = level;
        Store.SetInt(QUALITY_KEY, level);
        Messenger.Broadcast(MessengerEvents.ON_APPLY_QUALITY);
    }

    /// <summary>The texts of all panels change at once.</summary>
    /// <param name="language">As in "en-US".</param>
    public static void SetLanguage(string language)
    {
        if (language == GameConfig.language)
            return;
        GameConfig.language = language;
        Store.SetText(DefaultChannel.LanguageKey, language);
        ConfigLoader.Instance.LoadTexts();
    }

    /// <summary>Applies to this run only. To keep the mode, store it under <see cref="JOYSTICK_KEY"/>.</summary>
    public static void SetJoystickMode(int mode)
    {
        if (mode is < 0 or > LastJoystickMode || mode == joystickMode)
            return;
        joystickMode = mode;
        Messenger.Broadcast(MessengerEvents.ON_APPLY_JOYSTICK_MODE);
    }

    public static void SetMapIndicator(bool enabled) => Change(ref mapIndicator, enabled, MAP_INDICATOR_KEY);

    public static void SetIgnoreLowFPSTip(bool enabled) => Change(ref ignoreLowFPSTip, enabled, IGNORE_LOW_FPS_TIP);

    private static void Change(ref bool setting, bool enabled, string key, string? message = null)
    {
        if (setting == enabled)
            return;
        setting = enabled;
        Store.SetInt(key, enabled ? 1 : 0);
        if (message != null)
            Messenger.Broadcast(message);
    }

    private static void Change(ref float setting, float factor, string key, string message)
    {
        factor = factor > 0f ? MathF.Min(factor, 1f) : 0f;
        if (setting == factor)
            return;
        setting = factor;
        Store.SetFloat(key, factor);
        Messenger.Broadcast(message);
    }

    private static int InitPref(string key, int usual)
    {
        if (!Store.Has(key))
            Store.SetInt(key, usual);
        return Store.GetInt(key, usual);
    }

    private static float InitPref(string key, float usual)
    {
        if (!Store.Has(key))
            Store.SetFloat(key, usual);
        float stored = Store.GetFloat(key, usual);
        return float.IsFinite(stored) ? Math.Clamp(stored, 0f, 1f) : usual;
    }
}
