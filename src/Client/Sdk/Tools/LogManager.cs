using Engine;
using Korvane;

/// <summary>Which entries the log takes, and the window that shows it inside the game.</summary>
public class LogManager : Singleton<LogManager>
{
    private const string ReporterTemplate = "Prefabs/Reporter";

    private SceneObject? reporter;

    /// <param name="logType">A <see cref="LogType"/>; <see cref="LogType.Log"/> also opens the window.</param>
    public void EnableDebugLog(int logType)
    {
        if (logType == (int)LogType.Log)
            EnableReporter(true);
        SetFilterLogType((int)(Const.DebugBuild ? LogType.Log : LogType.Error));
    }

    /// <summary>Shows or hides the log's window, which is created on first use.</summary>
    public void EnableReporter(bool enabled)
    {
        if (!reporter.IsAlive() && !TryMakeReporter())
            return;
        reporter!.GetComponent<LogView>()?.Enabled = enabled;
        reporter.GetComponent<ScreenDebug>()?.Enabled = enabled;
        reporter.SetActive(enabled);
    }

    public void SetFilterLogType(int logType) => Log.Filter = ((LogType)logType).ToLevel();

    private bool TryMakeReporter()
    {
        reporter = World.Current.Assets.Find<SceneObject>(ReporterTemplate)?.Copy();
        if (reporter == null)
            return false;
        reporter.Name = "Reporter";
        reporter.KeepAcrossScenes();
        GameManager.Instance?.reporter = reporter;
        return true;
    }
}
