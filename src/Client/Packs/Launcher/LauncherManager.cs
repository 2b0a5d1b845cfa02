using Engine;
using KvPackSystem;

/// <summary>
/// Takes the start-up from the first screen to the newest version. Each step publishes its result with
/// <see cref="SetUpdateState"/>, which starts the next step.
/// </summary>
public partial class LauncherManager : Component
{
    private Action? onLaunchDone;

    /// <summary>The server of the update's files. Kept here, since scripts can change the configuration.</summary>
    private string fileServer = "";

    public static LauncherManager? Instance => Living<LauncherManager>.Instance;

    public UpdateState updateState { get; private set; }

    public VersionCheckResult versionCheckResult { get; private set; } = VersionCheckResult.IsLatestVersion;

    /// <summary>Where to get a newer program: the channel's address, or else the server's; null without either.</summary>
    internal static string? StoreAddress =>
        new[] { AppData.gameChannel?.GetAppUpdateUrl(), StoreAddressOfServer }.FirstOrDefault(WebPages.IsPage);

    private static string? StoreAddressOfServer =>
        Const.serverConfig.GetValueOrDefault("extraInfo") is string extraInfo
            ? LaunchSwitches.FindStoreAddress(extraInfo)
            : null;

    /// <summary>Called for each change of state, with a text for the player or null.</summary>
    [NotData]
    public Action<UpdateState, string?>? onUpdateState { get; set; }

    /// <param name="onLaunchDone">Called when the update is completed.</param>
    public async void Init(Action? onLaunchDone)
    {
        this.onLaunchDone = onLaunchDone;
        await DoInitAsync();
    }

    /// <summary>Requests the channel's configuration. If that succeeds, the version is checked next.</summary>
    public async Task<UpdateState> FetchServerConfigAsync()
    {
        if (!AppData.appDataInfo.requestChannelAPIUrl)
        {
            Const.serverConfig = [];
            SetUpdateState(UpdateState.CheckVersionOK, null);
            Log.Info("FetchServerConfigAsync requestChannelAPIUrl: false");
            return UpdateState.CheckVersionOK;
        }
        IReadOnlyList<string> urls = AppData.appDataInfo.channelAPIUrls;
        if (urls.Count == 0)
            urls = AppData.gameChannel!.GetChannelAPIUrls();
        if (await ServerConfigRequest.Ask(urls) is not { } config)
        {
            Report(LaunchStep.CheckVersion, isDone: false);
            Log.Warning("check version timeout");
            SetUpdateState(UpdateState.CheckVersionFailed, null);
            return UpdateState.CheckVersionFailed;
        }
        Const.serverConfig = config;
        ParseServerConfig();
        fileServer = AppData.gameChannel!.AssetBundleUrl;
        Report(LaunchStep.CheckVersion);
        SetUpdateState(UpdateState.CheckVersionOK, null);
        if (World.Input.Platform == PlatformKind.IPhone)
            AskForAdvertisingID();
        return UpdateState.CheckVersionOK;
    }

    /// <summary>Publishes a state, and starts the step that follows from it.</summary>
    /// <param name="stateText">The text for the player; null for the default one.</param>
    public void SetUpdateState(UpdateState updateState, string? stateText)
    {
        this.updateState = updateState;
        Guard.Tell(onUpdateState, updateState, stateText);
        switch (updateState)
        {
            case UpdateState.CheckSumFailed:
                Report(LaunchStep.Update, isDone: false);
                break;
            case UpdateState.Completed:
                Report(LaunchStep.Update);
                Living<ResourceUpdater>.Instance?.UseNewestPacks();
                onLaunchDone?.Invoke();
                break;
            case UpdateState.Prepare when Const.AutoDownloadUpdatezip:
                StartUpdate();
                break;
            case UpdateState.CheckVersionOK:
                CheckUpdate();
                break;
        }
    }

    /// <summary>Starts the download, if there is one to start.</summary>
    public void StartUpdate()
    {
        if (updateState != UpdateState.Prepare)
            return;
        ResourceUpdater.Instance.StartUpdate();
        SetUpdateState(UpdateState.Downloading, null);
    }

    /// <summary>Asks the update server for a newer version, if the configuration allows it.</summary>
    public void CheckUpdate()
    {
        ResourceUpdater updater = ResourceUpdater.Instance;
        bool mayAsk = AppData.appDataInfo.requestChannelAPIUrl;
        updater.enableCheckUpdate = mayAsk && Const.serverConfig.GetValueOrDefault("enableUpdate") is true;
        if (mayAsk && Const.serverConfig.GetValueOrDefault("forceUpdate") is true)
        {
            string text = TextOf(
                nameof(VersionCheckResult.MajorVersionOutdated),
                updater.localBuildVersion!.versionInfo.MainVersion
            );
            SetUpdateState(UpdateState.CheckVersionFailed, text);
            return;
        }
        updater.remoteUrl = fileServer;
        SetUpdateState(UpdateState.Check, null);
        updater.StartCheckBuildVersion(OnBuildVersionCheck);
    }

    /// <summary>Opens the store page of the newest version, and quits the game.</summary>
    public void GotoAppStore()
    {
        World.WebPages.Show(StoreAddressOfServer);
        ApplicationHelper.Quit();
    }

    /// <summary>Reads the switches of the configuration. Without any they stay as they are.</summary>
    internal static void ParseServerConfig()
    {
        if (Const.serverConfig.GetValueOrDefault("extraInfo") is string extraInfo)
            LaunchSwitches.Apply(extraInfo);
    }

    protected override void OnCreated() => Living<LauncherManager>.Instance = this;

    private void OnBuildVersionCheck(VersionCheckResult result, long totalSize)
    {
        versionCheckResult = result;
        switch (result)
        {
            case VersionCheckResult.IsLatestVersion:
                SetUpdateState(UpdateState.Completed, null);
                break;
            case VersionCheckResult.HasNewPatch:
                string size = ResourceUtil.HumanReadableFilesize(totalSize);
                Log.Info($"OnVersionCheck totalSizeHR={size}");
                SetUpdateState(UpdateState.Prepare, TextOf(nameof(UpdateState.Prepare), size));
                break;
            case VersionCheckResult.MajorVersionOutdated:
                string version = ResourceUpdater.Instance.CurrentMainVersion;
                SetUpdateState(UpdateState.HasNewMainVersion, TextOf(nameof(UpdateState.HasNewMainVersion), version));
                break;
            default:
                SetUpdateState(UpdateState.CheckVersionFailed, null);
                break;
        }
    }

    private static void AskForAdvertisingID()
    {
        ZmSDKCallbackMessage.checkVersionOK = true;
        if (ZmSDKCallbackMessage.Instance.RequireIDFA())
            Log.Info("PopIDFA lanuchmanager");
    }

    private string TextOf(string key, string value) => World.Localization.Get(key, value);

    private static void Report(LaunchStep step, bool isDone = true) =>
        DataTrackHelper.ModuleConversion("", (int)step, StepNames[step], isDone ? "success" : "fail");
}
