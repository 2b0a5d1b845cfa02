using Engine;

namespace KvPlugin;

/// <summary>Reports errors, if the build's channel has a place for them.</summary>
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
