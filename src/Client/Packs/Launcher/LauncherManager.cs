using Engine;
using KvPackSystem;

/// <summary>Takes the game from its first picture to the newest version.</summary>
public class LauncherManager : Component
{
    /// <summary>The manager's name in the registry.</summary>
    public const string Name = "LauncherManager";

    public static LauncherManager? Instance => Living<LauncherManager>.Instance;

    public UpdateState updateState { get; private set; }

    public VersionCheckResult versionCheckResult { get; private set; } = VersionCheckResult.IsLatestVersion;

    /// <summary>Hears each change, with a text for the player.</summary>
    [NotData]
    public Action<UpdateState, string?>? onUpdateState { get; set; }

    public void Init(Action? onLaunchDone) { }

    public void SetUpdateState(UpdateState updateState, string? stateText)
    {
        this.updateState = updateState;
        onUpdateState?.Invoke(updateState, stateText);
    }

    public void StartUpdate() { }

    public void CheckUpdate() { }

    public void GotoAppStore() { }

    public void UnloadLauncherUI() { }

    protected override void OnCreated() => Living<LauncherManager>.Instance = this;
}
