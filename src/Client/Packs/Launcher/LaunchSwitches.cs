using Engine;

/// <summary>The switches of the configuration server: items separated by semicolons, some with a value.</summary>
internal static class LaunchSwitches
{
    private const string StoreAddress = "appurl";

    public static void Apply(string extraInfo)
    {
        string[] items = extraInfo.Split(';');
        Const.EnableChangeLogin = items.Contains("changeLogin");
        Const.EnableGotoUpdate = items.Contains("enableGotoUpdate");
        Const.AutoDownloadUpdatezip = !items.Contains("autoDownloadUpdatezip"); // The item turns it off.
        Const.PopIDFA = !items.Contains("doNotPopIDFA");
        Const.IOSAudit = items.Contains("IOSAudit");
        foreach (string item in items)
        {
            if (ValueOf("applang", item) is { Length: > 0 } language)
                GameConfig.language = language;
            if (ValueOf("IOSIDFAVersionCheck", item) is not { Length: > 0 } version)
                continue;
            Const.IOSIDFAVersionCheck = version;
            Log.Info($"IOSIDFAVersionCheck {version}");
        }
    }

    /// <summary>The address of the newest version in its store; null if the server sends none.</summary>
    public static string? FindStoreAddress(string extraInfo) =>
        ValueOf(StoreAddress, Array.Find(extraInfo.Split(';'), static item => item.Contains(StoreAddress)) ?? "");

    /// <summary>What follows a name and one more character, such as "en" in "applang=en".</summary>
    private static string? ValueOf(string name, string item) =>
        item.Contains(name) && item.Length > name.Length ? item[(name.Length + 1)..] : null;
}
