using Engine;
using Korvane;

/// <summary>Says why the game doesn't start. It goes once the scripts have taken over.</summary>
public class StartTrouble : Component
{
    public Label? text;

    /// <summary>Hides what lies behind the text.</summary>
    public SceneObject? back;

    protected override void OnEnabled() => Log.WrittenOnMainThread += Show;

    protected override void OnDisabled() => Log.WrittenOnMainThread -= Show;

    protected override void OnFrame()
    {
        if (GameManager.Instance is { IsStarted: true })
            SceneObject.Destroy();
    }

    /// <summary>The start goes on after an error that it can bear, so the last one counts.</summary>
    private void Show(LogEntry entry)
    {
        if (entry.Level != LogLevel.Error || LauncherManager.Instance is { IsTelling: true })
            return;
        back?.SetActive(true);
        text?.Text = $"The game can't start.\n\n{entry.Text}";
    }
}
