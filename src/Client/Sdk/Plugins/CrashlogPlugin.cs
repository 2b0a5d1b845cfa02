using Engine;

namespace KvPlugin;

/// <summary>Starts crash reports, if the build's channel has an id for them.</summary>
public class CrashlogPlugin : BasePlugin
{
    public override void Init(string? param)
    {
        string appID = AppData.gameChannel?.GetCrashlogAPPID() ?? "";
        Log.Info($"InitCrashlog APPID is :{appID}");
        if (appID == "")
            return;
        Log.Info("--------InitCrashlog--------");
        World.Current.CrashReports.Start(appID, AppData.appDataInfo.channelID, PlayerSettingsInfo.bundleVersion);
    }
}
