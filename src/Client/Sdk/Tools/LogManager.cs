/// <summary>Which entries the log shows.</summary>
public class LogManager : Singleton<LogManager>
{
    /// <param name="logType">Error 0, assertion 1, warning 2, message 3, exception 4.</param>
    public void EnableDebugLog(int logType) { }
}
