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

    protected override void OnStart()
    {
        Bind(music!, GameSettings.enableMusic, GameSettings.SetMusic);
        Bind(sound!, GameSettings.enableSound, GameSettings.SetSound);
        Bind(voice!, GameSettings.enableVoice, GameSettings.SetVoice);
        Bind(musicVolume!, GameSettings.musicFactor, GameSettings.SetMusicFactor);
        Bind(soundVolume!, GameSettings.soundFactor, GameSettings.SetSoundFactor);
        Bind(voiceVolume!, GameSettings.voiceFactor, GameSettings.SetVoiceFactor);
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
