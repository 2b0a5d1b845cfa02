using System.Text;
using System.Text.Json;
using Engine;
using KvPackSystem;

/// <summary>Asks the channel's configuration servers, one after the other, until one has a good answer.</summary>
internal static class ServerConfigRequest
{
    private const int Timeout = 10;
    private const int Good = 200;
    private const int LongestValue = 100;
    private const string LastServerKey = "LastPlayingServer";
    private const string EnableUpdateKey = "enableUpdate";

    /// <param name="urls">Asked in random order, to spread the load.</param>
    /// <returns>Null if none gives a valid answer.</returns>
    public static async Task<JsonObject?> Ask(IEnumerable<string> urls)
    {
        string[] shuffled = [.. urls];
        Random.Shared.Shuffle(shuffled);
        string query = BuildUrlParams();
        foreach (string url in shuffled)
        {
            string? answer = await HttpHelper.RequestUrl(ResourceUtil.CombineUrl(url, query), Timeout);
            if (string.IsNullOrEmpty(answer))
                continue;
            Log.Info(answer);
            if (Read(answer) is { } config)
                return config;
            Log.Warning("error:" + answer);
        }
        return null;
    }

    /// <summary>The query that describes this client and its build to the server.</summary>
    public static string BuildUrlParams()
    {
        BuildVersionInfo? local = ResourceUpdater.Instance.localBuildVersion?.versionInfo;
        BuildVersionInfo? built = ResourceUpdater.Instance.streamingBuildVersion?.versionInfo;
        PlatformKind platform = World.Current.Input.Platform;
        Preferences preferences = World.Current.Preferences;
        string lastServer = preferences.GetText(LastServerKey).Split('#').ElementAtOrDefault(1) ?? "";

        var query = new StringBuilder()
            .Append("?channelID=")
            .Append(GameConfig.channelID)
            .Append("&deviceID=")
            .Append(Short(GameConfig.deviceID))
            .Append("&fullVersion=")
            .Append(Short(local?.FullVersion))
            .Append("&fullVersionStreaming=")
            .Append(built?.FullVersion)
            .Append("&timeStamp=")
            .Append(built?.TimeStamp)
            .Append("&appPlatform=")
            .Append(platform == PlatformKind.IPhone ? "IPhonePlayer" : platform)
            .Append("&lastServerName=")
            .Append(Short(lastServer))
            .Append("&bundleVersion=")
            .Append(PlayerSettingsInfo.bundleVersion)
            .Append("&bundleVersionCode=")
            .Append(PlayerSettingsInfo.bundleVersionCode)
            .Append("&shortBundleVersion=1.0");
        if (platform == PlatformKind.Android)
            query.Append("&dexBundleVersionCode=").Append(SDKManager.CallSDK("getBundleVersionCode", ""));
        else if (platform == PlatformKind.WindowsEditor)
            query.Append("&dexBundleVersionCode=1820902615");
        if (preferences.Has(EnableUpdateKey))
            query.Append("&enableUpdate=true");
        if (Const.CheckServerGroup != "")
            query.Append("&CheckServerGroup=").Append(Short(Const.CheckServerGroup));
        return query.ToString();
    }

    /// <summary>Escapes what updates or scripts can set, and cuts it: servers refuse long URLs.</summary>
    private static string Short(string? text) =>
        Uri.EscapeDataString(text is { Length: > LongestValue } ? text[..LongestValue] : text ?? "");

    private static JsonObject? Read(string answer)
    {
        try
        {
            return JsonText.Parse(answer) is JsonObject config && config.GetIntLoosely("code") == Good ? config : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
