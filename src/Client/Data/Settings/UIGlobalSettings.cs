using Engine;

/// <summary>
/// What panels and the battle's display look and sound like, set in a scene for everybody to read. It also gives every
/// click in a panel its sound.
/// </summary>
public partial class UIGlobalSettings : Component
{
    public UIOptions uiOptions = new();
    public SoundOptions soundOptions = new();
    public FunctionOptions functionOptions = new();

    private static readonly UIOptions usualOptions = new();

    /// <summary>The settings of the scene that came last; null where none has brought any.</summary>
    public static UIGlobalSettings? Instance => Living<UIGlobalSettings>.Instance;

    /// <summary>What things look like, in scenes without settings too.</summary>
    internal static UIOptions Looks => Instance?.uiOptions ?? usualOptions;

    /// <summary>Plays a sound of the panels, if there is one.</summary>
    public static void Play(SonantAudioClip? clip)
    {
        if (clip is { isValid: true })
            World.Current.Ui.PlaySound(SonantAudioSource.PathOf(clip.eventName));
    }

    public FlowSetting? GetUIFlowSetting(string atlasName) =>
        Array.Find(uiOptions.flowSettings, setting => setting.atlasName == atlasName);

    /// <summary>Something with a sound of its own is left alone.</summary>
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

    /// <summary>While two scenes overlap, a click sounds once. A button sounds also when a lesson lies over it.</summary>
    private void OnClicked(SceneObject clicked)
    {
        if (Instance == this)
            PlayClickSound(clicked.GetComponent<TouchArea>()?.Behind.OrNone() ?? clicked);
    }
}
