using Engine;

/// <summary>The channel of builds for no particular store. Others derive from it and change its values.</summary>
public class DefaultChannel : ChannelBase
{
    internal const string LanguageKey = "AppLang";

    protected bool enableMultiLanguage;
    protected string[] allowedLanguages = ["zh-CN"];
    protected string language = "zh-CN";
    protected string defaultChannelID = "TEST0001";
    protected string[] channelAPIUrls = ["http://localhost:6688/api/gameChannel/"];
    protected string androidAppID = "";
    protected string androidUrl = "";
    protected string crashlogAndroidID = "";

    /// <summary>The URL of the updater's files.</summary>
    public virtual string AssetBundleUrl => Const.serverConfig.GetValueOrDefault("fileServerUrl") as string ?? "";

    public override void Init()
    {
        SetLanguage();
        SetDefaultChannelID();
    }

    /// <summary>Called when the publisher's services have answered.</summary>
    public virtual void AfterSDKInited() { }

    public override string[] GetChannelAPIUrls() => channelAPIUrls;

    public override string GetAppUpdateUrl() => androidUrl;

    public override string GetCrashlogAPPID() => crashlogAndroidID;

    public override string GetDefaultChannelID() => defaultChannelID;

    public override string GetAppStoreAPPID() => androidAppID;

    public override string GetLanguage() => language;

    public override bool EnableMultiLanguage() => enableMultiLanguage;

    public override string[] GetAllowedLanguages() => allowedLanguages;

    /// <summary>Chosen on the first run, and stored for later ones.</summary>
    public void SetLanguage()
    {
        Preferences store = World.Current.Preferences;
        GameConfig.language = store.GetText(LanguageKey);
        if (GameConfig.language != "")
            return;
        GameConfig.language =
            EnableMultiLanguage()
            && Util.GetSystemLanguageCode() is { } own
            && GetAllowedLanguages().Contains(own, StringComparer.Ordinal)
                ? own
                : GetLanguage();
        store.SetText(LanguageKey, GameConfig.language);
    }

    public void SetDefaultChannelID() => GameConfig.defaultChannelID = GetDefaultChannelID();

    /// <summary>The configuration servers of a region: the main one, and a fallback.</summary>
    protected static string[] ServersOf(string region) =>
        [$"https://{region}1.channels.example/api/gameChannel", $"https://{region}2.channels.example/api/gameChannel"];
}
