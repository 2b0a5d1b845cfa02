using Engine;

/// <summary>Constants, switches and server settings for the whole game, which scripts use as well.</summary>
public static class Const
{
    public const int GameFrameRate = 60;

    /// <summary>Times a second.</summary>
    public const float NetworkSyncFPS = 10f;
    public const string PlatformName = "android";

    // Files that the updater fetches, replaces and deletes; constants, so that scripts can't redirect it.
    public const string BuildVersionFile = "version.xml";
    public const string VersionFilelistFile = "filelist.txt";
    public const string UpdateZipFile = "update.zip";
    public static string OBBFileName = "kva_release.obb";

    public static string SystemLang = "zh-CN";

    /// <summary>What the channel's configuration server answered at the start.</summary>
    public static JsonObject serverConfig = [];

    // Set from the publisher's services at start-up.
    public static string YvImSdkAppId = "";
    public static string TroopsAppId = "";
    public static string SharePlatformName = "";
    public static string DeviceIdfa = "";
    public static string IosVersion = "";

    /// <summary>Asks the configuration server for this group of game servers.</summary>
    public static string CheckServerGroup = "";

    // The configuration server's switches.
    public static bool EnableChangeLogin;
    public static bool AutoDownloadUpdatezip;
    public static bool PopIDFA = true;
    public static bool EnableGotoUpdate;
    public static bool IOSAudit;
    public static string IOSIDFAVersionCheck = "13.4";

    /// <summary>What the client's own log writes down.</summary>
    public static LogType logType = LogType.Error;

    public static bool ShowFPS = IsDebugBuild;
    public static bool DebugBuild = IsDebugBuild;
    public static bool DebugPerformance;
    public static bool LuaReloaderEnabled;
    public static bool IsEditorMode;
    public static bool IsPrefabMode = true;
    public static bool isServer;

    private const bool IsDebugBuild =
#if DEBUG
        true;
#else
        false;
#endif

    /// <summary>The build's identity as the publisher's services give it.</summary>
    public class PlayerSettingsInfo
    {
        public string bundleIdentifier { get; set; } = "";
        public string bundleVersion { get; set; } = "";
        public string bundleVersionCode { get; set; } = "";
        public string shortBundleVersion { get; set; } = "";
    }
}
