using Engine;

/// <summary>Writes the log's errors, with the calls that led to them, into the view beside it.</summary>
public class ScreenDebug : Component
{
    private bool isWriting;

    public bool showLog = true;

    /// <summary>Warnings and messages, too.</summary>
    public bool showsEverything;

    public void HandleLog(LogEntry entry)
    {
        // What the view itself logs would come back here without end.
        if (isWriting || entry.Level != LogLevel.Error && !showsEverything)
            return;
        isWriting = true;
        string text = entry.Level == LogLevel.Error ? $"{entry.Text}\n{entry.Trace}" : entry.Text;
        Guard.Run(
            this,
            (text, entry),
            static (self, what) => self.GetComponent<LogView>()?.Add(what.text, ColorOf(what.entry))
        );
        isWriting = false;
    }

    protected override void OnEnabled()
    {
        if (showLog)
            Log.WrittenOnMainThread += HandleLog;
    }

    protected override void OnDisabled() => Log.WrittenOnMainThread -= HandleLog;

    private static Color ColorOf(LogEntry entry) =>
        entry.Exception != null ? new(1f, 0f, 1f)
        : entry.Level == LogLevel.Error ? Color.Red
        : entry.Level == LogLevel.Warning ? Color.Yellow
        : Color.White;
}
