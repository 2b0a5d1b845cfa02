/*
 * Copies the stored settings into the controls once at start, then passes each change by the
 * player to the matching setter. Each of the three volumes pairs a toggle with a slider, and
 * releasing the slider plays a sample.
 */
using Engine;

/// <summary>Lets the player change the settings in <see cref="GameSettings"/>.</summary>
public class SettingsPanel : Component
{
    /// <summary>
    /// All seven controls must be assigned before OnStart, which uses them without null checks.
    /// </summary>
    public Toggle? music;
    public Toggle? sound;
    public Toggle? voice;
    public Toggle? wayGuide;
    public Slider? musicVolume;
    public Slider? soundVolume;
    public Slider? voiceVolume;

    protected override void OnStart()
    {
        Bind(music!, musicVolume!, GameSettings.enableMusic, GameSettings.SetMusic);
        Bind(sound!, soundVolume!, GameSettings.enableSound, GameSettings.SetSound);
        Bind(voice!, voiceVolume!, GameSettings.enableVoice, GameSettings.SetVoice);
        Bind(musicVolume!, GameSettings.musicFactor, GameSettings.SetMusicFactor);
        Bind(soundVolume!, GameSettings.soundFactor, GameSettings.SetSoundFactor);
        Bind(voiceVolume!, GameSettings.voiceFactor, GameSettings.SetVoiceFactor);
        wayGuide!.Value = GameSettings.mapIndicator;
        wayGuide.Changed = static toggle => GameSettings.SetMapIndicator(toggle.Value);
        GiveSample(musicVolume!, static sounds => sounds.curGlobalMusicVolume);
        GiveSample(soundVolume!, static sounds => sounds.curGlobalSoundVolume);
        GiveSample(voiceVolume!, static sounds => sounds.curGlobalVoiceVolume);
    }

    /// <summary>A volume slider is pale while its toggle is off.</summary>
    private static void Bind(Toggle toggle, Slider volume, bool enabled, Action<bool> set)
    {
        Widget track = volume.GetComponent<Widget>()!;
        // Attached before the value is set, so a change raised by that assignment already adjusts
        // the track, while the setter, attached after it, isn't called with the value just read.
        toggle.Changed += changed => track.Alpha = changed.Value ? 1f : 0.4f;
        toggle.Value = enabled;
        toggle.Changed += changed => set(changed.Value);
    }

    private static void Bind(Slider slider, float factor, Action<float> set)
    {
        // Set before the handler is attached, so loading the stored factor doesn't call the
        // setter.
        slider.Value = factor;
        slider.Changed = changed => set(changed.Value);
    }

    /// <summary>Plays a click at the new volume when the player releases the slider.</summary>
    private static void GiveSample(Slider volume, Func<SoundManager, float> loudness) =>
        volume.DragFinished = _ =>
        {
            if (SoundManager.Instance is { } sounds)
            {
                SonantAudioClip? click = UIGlobalSettings.Instance?.soundOptions.clickButton;
                // The same click serves all three sliders, so its loudness comes from the slider's
                // own channel, read at release rather than when the handler was attached.
                sounds.PlayAudio(click, SonantAudioType.Sound, loudness(sounds));
            }
        };
}
