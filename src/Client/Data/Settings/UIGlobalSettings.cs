using Engine;

/// <summary>
/// The look and the sounds of panels and of the battle's display, set by a scene. Also plays the sound of each click in
/// a panel.
/// </summary>
public partial class UIGlobalSettings : Component
{
    public UIOptions uiOptions = new();
    public SoundOptions soundOptions = new();
    public FunctionOptions functionOptions = new();

    private static readonly UIOptions usualOptions = new();

    /// <summary>The most recently created settings that still exist; null if no scene has any.</summary>
    public static UIGlobalSettings? Instance => Living<UIGlobalSettings>.Instance;

    /// <summary>The scene's options for the look of panels, or the defaults if it has none.</summary>
    internal static UIOptions Looks => Instance?.uiOptions ?? usualOptions;

    /// <summary>Plays a sound of the panels, if there is one.</summary>
    public static void Play(SonantAudioClip? clip)
    {
        if (clip is { isValid: true })
            World.Current.Ui.PlaySound(SonantAudioSource.PathOf(clip.eventName));
    }

    public FlowSetting? GetUIFlowSetting(string atlasName) =>
        Array.Find(uiOptions.flowSettings, setting => setting.atlasName == atlasName);

    /// <summary>Plays nothing if the clicked object has a sound of its own.</summary>
    public void PlayClickSound(SceneObject clicked)
    {
        if (Has<UIPlaySoundEx>() || Has<WidgetSound>())
            return;
        if (Has<Tab>())
            Play(soundOptions.clickTab);
        else if (Has<ButtonSound>())
            Play(soundOptions.clickButton);
        else if (Has<Toggle>())
            Play(soundOptions.clickToggle);
        else if (Has<Button>())
            Play(soundOptions.clickButton);

        bool Has<T>()
            where T : Component => clicked.GetComponent<T>() != null;
    }

    protected override void OnCreated()
    {
        Living<UIGlobalSettings>.Instance = this;
        World.Ui.Clicked += OnClicked;
        foreach (TeamBattleUISetting setting in uiOptions.teamModeBattleUISetting)
            uiOptions.teamModeBattleUISettings.TryAdd(setting.teamFaction, setting);
    }

    protected override void OnDestroyed() => World.Ui.Clicked -= OnClicked;

    /// <summary>Only the latest settings play a sound. A click on a lesson counts for the button behind it.</summary>
    private void OnClicked(SceneObject clicked)
    {
        if (Instance == this)
            PlayClickSound(clicked.GetComponent<TouchArea>()?.Behind.OrNone() ?? clicked);
    }
}
