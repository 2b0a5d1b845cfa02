/*
 * Darkens characters through a count shared by all backdrops, while each instance's flag ensures
 * that it adds at most one to that count. The sounds depend on whether the panel is a UI or part
 * of one.
 */
using Engine;

// The effects of opening and closing on sounds and characters.
public partial class UICloseMask
{
    private static int enabledTimes;

    private bool isDarkening;

    /// <summary>Characters are darkened while at least one coloured backdrop is visible.</summary>
    public static void ChangeEnabledTimes(int v)
    {
        enabledTimes += v;
        if (enabledTimes < 0)
            Log.Warning("Mismatched enable/disable call of UICloseMask");
        // With two coloured backdrops open the count is 2; closing one leaves 1, so characters
        // stay dark until the second closes.
        ShaderController.isCharactBrightnessLower = enabledTimes > 0;
    }

    private void Darken(bool darkens)
    {
        // Repeated calls must not count twice, for instance when OnDisabled follows a colour that
        // was already switched off.
        if (isDarkening == darkens)
            return;
        isDarkening = darkens;
        ChangeEnabledTimes(darkens ? 1 : -1);
    }

    private void PlayOpening()
    {
        if (UIGlobalSettings.Instance?.soundOptions.closeMask is { } sounds)
            Play(uiType == UIType.UI ? sounds.openUI : sounds.openSecondaryUI);
    }

    private void PlayClosing()
    {
        if (UIGlobalSettings.Instance?.soundOptions.closeMask is { } sounds)
            Play(uiType == UIType.UI ? sounds.closeUI : sounds.closeSecondaryUI);
    }

    private void Play(SonantAudioClip clip)
    {
        if (!soundEnabled || !clip.isValid)
            return;
        if (SoundManager.Instance is { debug: true })
            Log.Info($"[Audio] CloseMask is playing sound: {clip.eventName}");
        UIGlobalSettings.Play(clip);
    }
}
