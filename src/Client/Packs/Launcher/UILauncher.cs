using Engine;
using KvPackSystem;

/// <summary>
/// The first screen: shows the progress of the update, and buttons for what the player can do about it. It finds its
/// widgets by their names in the template, and goes on without missing ones.
/// </summary>
public class UILauncher : Component
{
    private const string Update = "Launcher/Update";
    private const string Progress = Update + "/Progress";
    private const string Bar = Progress + "/Total/Progress";
    private const string Counter = Bar + "/Num";
    private const string StartTip = "Frame/TipClickToStart";
    private const string Notice = "SysNotice/SysNoticePanel";
    private const string NoticeButton = "SysNotice/Open";
    private const string Unknown = "...";

    /// <summary>After how many seconds without a byte the player reads that the server doesn't answer.</summary>
    private const float LongSilence = 5f;

    private SceneObject? progressArea;
    private SceneObject? actionButton;
    private SceneObject? quitButton;
    private SceneObject? recheckButton;
    private SceneObject? appStoreButton;
    private Label? stateText;
    private Label? progressText;
    private ProgressBar? progressBar;
    private LauncherManager launcherManager = null!;

    /// <summary>Subscribes to the states and the progress of the update.</summary>
    public void Init()
    {
        launcherManager = LauncherManager.Instance!;
        launcherManager.onUpdateState += OnUpdateState;
        ResourceUpdater.Instance.onDownloadProgress += OnUpdateProgress;
    }

    // The template's own buttons may call these.

    public void OnBtnAction() => launcherManager.StartUpdate();

    public void OnGotoAppStore() => launcherManager.GotoAppStore();

    public void OnTipClickToStart()
    {
        if (launcherManager.updateState != UpdateState.CheckVersionOK)
            return;
        SceneObject.FindChild(StartTip)?.SetActive(false);
        launcherManager.CheckUpdate();
    }

    public void OnLog() => Messenger.Broadcast(MessengerEvents.OPEN_LOG_CONSOLE);

    /// <summary>Shows the announcement of the configuration server.</summary>
    public void SetSysNoticeContent() => Find<Label>(Notice + "/Content/ScrollView/Label")?.Text = Announcement;

    public void OnBtnSysNotice() => SceneObject.FindChild(Notice)?.SetActive(true);

    public void OnBtnSysNoticeClose() => SceneObject.FindChild(Notice)?.SetActive(false);

    /// <summary>Does nothing: there is no video.</summary>
    public void PlayBackgroundVideo() { }

    /// <inheritdoc cref="PlayBackgroundVideo"/>
    public void StopBackgroundVideo() { }

    private static string Announcement => Const.serverConfig.GetValueOrDefault("announcement")?.ToString() ?? "";

    protected override void OnCreated()
    {
        SceneObject.FindChild(NoticeButton)?.SetActive(false);
        progressArea = SceneObject.FindChild(Progress);
        actionButton = Wire("BtnAction", OnBtnAction);
        quitButton = Wire("BtnQuit", ApplicationHelper.Quit);
        recheckButton = Wire("BtnReCheck", ReCheckUpdate);
        appStoreButton = Wire("BtnAppStore", GoToAppStore);
        stateText = Find<Label>(Update + "/State");
        progressText = Find<Label>(Counter);
        progressBar = Find<ProgressBar>(Bar);

        progressArea?.SetActive(false);
        Find<Label>(Update + "/BtnAction/Label")?.Text = World.Localization.Get("ButtonConfirm");
        stateText?.Text = Unknown;
        progressText?.Text = Unknown;
        ShowProgress(0f);
    }

    protected override void OnStart() => _ = launcherManager.FetchServerConfigAsync();

    protected override void OnFrame()
    {
        if (World.Input.IsPressed(Key.Escape))
            OnBtnSysNoticeClose();
        if (launcherManager.updateState == UpdateState.Downloading)
            ShowUsual(ResourceUpdater.Instance.Silence < LongSilence ? UpdateState.Downloading : UpdateState.Timeout);
        // The unpacked files are longer than their archive, so the bar is full a little early.
        if (launcherManager.updateState == UpdateState.UnzipUpdateZip && ResourceUpdaterHelper.updateZipFileLen != 0)
            ShowProgress((float)ResourceUpdaterHelper.extractProc[0] / ResourceUpdaterHelper.updateZipFileLen);
    }

    protected override void OnDestroyed()
    {
        if (launcherManager is { } launcher) // A surplus screen ends before its Init.
            launcher.onUpdateState -= OnUpdateState;
        if (Living<ResourceUpdater>.Instance is { } updater)
            updater.onDownloadProgress -= OnUpdateProgress;
    }

    private void OnUpdateState(UpdateState state, string? text)
    {
        Log.Info($"----- OnUpdateState:{state}");
        SceneObject.FindChild(Update)?.SetActive(true);
        SceneObject.FindChild(NoticeButton)?.SetActive(Announcement != "");
        if (string.IsNullOrEmpty(text))
            ShowUsual(state);
        else
            stateText?.Text = text;

        actionButton?.SetActive(state == UpdateState.Prepare && !Const.AutoDownloadUpdatezip);
        recheckButton?.SetActive(state == UpdateState.CheckVersionFailed && string.IsNullOrEmpty(text));
        quitButton?.SetActive(state == UpdateState.CheckSumFailed);
        appStoreButton?.SetActive(state == UpdateState.HasNewMainVersion && LauncherManager.StoreAddress != null);
        progressArea?.SetActive(state is UpdateState.Downloading or UpdateState.UnzipUpdateZip);
        stateText?.SceneObject.SetActive(state != UpdateState.CheckVersionOK);
    }

    /// <summary>Shows the text of a state. Without one, the label stays as it is.</summary>
    private void ShowUsual(UpdateState state)
    {
        string key = state.ToString();
        if (World.Localization.Has(key))
            stateText?.Text = World.Localization.Get(key);
    }

    private void OnUpdateProgress(long received, long total)
    {
        if (total == 0)
            (received, total) = (1, 1);
        progressText?.Text =
            $"{ResourceUtil.HumanReadableFilesize(received)}/{ResourceUtil.HumanReadableFilesize(total)}";
        ShowProgress((float)received / total);
    }

    private void ReCheckUpdate()
    {
        launcherManager.SetUpdateState(UpdateState.CheckVersion, null);
        _ = launcherManager.FetchServerConfigAsync();
    }

    private void GoToAppStore() => World.WebPages.Show(LauncherManager.StoreAddress);

    private SceneObject? Wire(string name, Action onClick)
    {
        SceneObject? button = SceneObject.FindChild($"{Update}/{name}");
        if (button == null)
            return null;
        EventListener.Of(button).OnClick = _ => onClick();
        button.SetActive(false);
        return button;
    }

    private void ShowProgress(float share) => progressBar?.Value = share;

    private T? Find<T>(string path)
        where T : Component => SceneObject.FindChild(path)?.GetComponent<T>();
}
