using Engine;
using Korvane;

/// <summary>Says in its label why the game doesn't start. It goes once the scripts have taken over.</summary>
public class StartTrouble : Component
{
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
        if (entry.Level == LogLevel.Error && GetComponent<Label>() is { } label)
            label.Text = $"The game can't start.\n\n{entry.Text}";
    }
}
