namespace Engine;

/// <summary>Tells the game's makers of errors. Without a service of theirs, nobody hears.</summary>
public class CrashReports
{
    /// <summary>From now on every error of the log is reported, and what ends the game.</summary>
    /// <param name="appID">The game, as the service knows it.</param>
    /// <param name="channel">Whom this build was made for.</param>
    /// <param name="version">Of the build.</param>
    public virtual void Start(string appID, string channel, string version) { }
}
