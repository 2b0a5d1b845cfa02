/*
 * Brings shadows and bloom in line with the chosen quality, once on creation and again whenever
 * the quality message arrives. It also plays a voice when a tip is shown.
 */
using Engine;

/// <summary>Applies the player's settings for graphics and voice.</summary>
public class SettingsFollower : Component
{
    private float bloom;

    /// <summary>The path of the sound event that is played when a tip appears.</summary>
    public string voice = "";

    protected override void OnCreated()
    {
        GameSettings.Init();
        // Must be read before the first ApplyQuality, which may set the bloom to 0; this copy is
        // what brings it back later.
        bloom = World.RenderSettings.Bloom;
        SonantBankLoader.LoadBanks();
        this.Listen(MessengerEvents.ON_APPLY_QUALITY, ApplyQuality);
        this.Listen<SceneObject, bool, string>(MessengerEvents.ON_SHOW_TIP_TEXT, Speak);
        ApplyQuality();
    }

    private void ApplyQuality()
    {
        // Only an explicit false turns the glow off. If the settings or their effect options are
        // null, it counts as on.
        bool glows = GameGlobalSettings.Instance is not { postEffectOptions.enableBloomGlobal: false };
        bool isBest = GameSettings.quality == GameSettings.HighestQuality;
        RenderSettings picture = World.RenderSettings;
        picture.ShadowResolution = isBest ? 2048 : 1024;
        picture.Bloom = glows && isBest ? bloom : 0f;
    }

    private void Speak(SceneObject source, bool isShown, string text)
    {
        if (isShown)
            SoundManager.Instance?.PlayVoice(source, new SonantAudioClip { eventName = voice });
    }
}
