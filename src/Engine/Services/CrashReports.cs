namespace Engine;

/// <summary>Reports errors to the developers. This base class reports nothing; a service overrides it.</summary>
public class CrashReports
{
    /// <summary>Starts reporting logged errors and crashes.</summary>
    /// <param name="appID">The game's id at the service.</param>
    /// <param name="channel">The distribution channel of this build.</param>
    /// <param name="version">The build's version.</param>
    public virtual void Start(string appID, string channel, string version) { }
}
