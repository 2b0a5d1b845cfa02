using Engine;

/// <summary>Shows the errors of the log, with their stack traces, in the view on the same object.</summary>
public class ScreenDebug : Component
{
    private bool isWriting;

    public bool showLog = true;

    /// <summary>Whether to show warnings and messages as well.</summary>
    public bool showsEverything;

    public void HandleLog(LogEntry entry)
    {
        // What the view itself logs is skipped, since it would lead here again without end.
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
