namespace KvPackSystem;

// From the first scene to the scripts.
public partial class ResourceManager
{
    public void Initialize() { }

    public void OnLogout() { }

    public void UnloadLauncherUI() => LauncherManager.Instance?.UnloadLauncherUI();
}
