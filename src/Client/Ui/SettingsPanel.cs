using Engine;

/// <summary>Lets the player choose what <see cref="GameSettings"/> keeps.</summary>
public class SettingsPanel : Component
{
    public Toggle? music;
    public Toggle? sound;
    public Toggle? voice;
    public Slider? musicVolume;
    public Slider? soundVolume;
    public Slider? voiceVolume;

    /// <summary>From the lowest quality up; one of them is on.</summary>
    public Toggle[] qualities = [];

    protected override void OnStart()
    {
        Bind(music!, GameSettings.enableMusic, GameSettings.SetMusic);
        Bind(sound!, GameSettings.enableSound, GameSettings.SetSound);
        Bind(voice!, GameSettings.enableVoice, GameSettings.SetVoice);
        Bind(musicVolume!, GameSettings.musicFactor, GameSettings.SetMusicFactor);
        Bind(soundVolume!, GameSettings.soundFactor, GameSettings.SetSoundFactor);
        Bind(voiceVolume!, GameSettings.voiceFactor, GameSettings.SetVoiceFactor);
        for (int i = 0; i < qualities.Length; i++)
        {
            int level = i;
            qualities[i].Value = level == GameSettings.quality;
            qualities[i].Changed = toggle =>
            {
                if (toggle.Value)
                    GameSettings.SetQuality(level);
            };
        }
    }

    private static void Bind(Toggle toggle, bool enabled, Action<bool> set)
    {
        toggle.Value = enabled;
        toggle.Changed = changed => set(changed.Value);
    }

    private static void Bind(Slider slider, float factor, Action<float> set)
    {
        slider.Value = factor;
        slider.Changed = changed => set(changed.Value);
    }
}
