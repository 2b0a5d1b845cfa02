/*
 * Brings the start-up from the first settings to the launcher's screen. DoInitAsync runs its steps
 * strictly in order, and StartServices turns the callback of SDKManager into a task so that the
 * rest can wait for it. The last step loads the screen and publishes CheckVersion through
 * SetUpdateState. The field uiLauncher holds the open screen from then until UnloadLauncherUI
 * clears it.
 */
using Engine;
using KvPackSystem;

// The start-up until the launcher's screen appears, and that screen.
public partial class LauncherManager
{
    private const string Screen = "UILauncher";
    private const string ScreenOfOtherLogin = "UILauncherChannel";

    /// <summary>
    /// Report looks up each step here, so a LaunchStep without an entry throws when it is reported.
    /// </summary>
    private static readonly Dictionary<LaunchStep, string> StepNames = new()
    {
        [LaunchStep.Services] = "sdk初始化",
        [LaunchStep.Screen] = "loading界面",
        [LaunchStep.CheckVersion] = "检查版本号",
        [LaunchStep.Update] = "更新成功",
        [LaunchStep.Login] = "登陆界面",
    };

    private UILauncher? uiLauncher;

    /// <summary>Whether the launcher's screen is open, so that the player reads there what goes wrong.</summary>
    internal bool IsTelling => uiLauncher.IsAlive() && updateState != UpdateState.Completed;

    /// <summary>The steps that are reported to the publisher.</summary>
    private enum LaunchStep
    {
        /// <summary>
        /// Report sends these numbers along with the names, so renumbering a step changes what is
        /// reported.
        /// </summary>
        Services = 1,
        Screen = 2,
        CheckVersion = 3,
        Update = 4,
        Login = 5,
    }

    /// <summary>Removes the launcher's screen, once another one replaces it.</summary>
    public void UnloadLauncherUI()
    {
        // Reported on each call, even if the screen is already gone.
        Report(LaunchStep.Login);
        if (uiLauncher.IsAlive())
            ResourceManager.Instance.Unload(uiLauncher.SceneObject, force: true);
        // Makes IsTelling false and lets LoadLaucherUIAsync accept a new screen.
        uiLauncher = null;
    }

    private async Task DoInitAsync()
    {
        LogManager.Instance.EnableDebugLog((int)Const.logType);
        await AppData.InitAppDataAsync();
        PluginManager.Init();
        await StartServices();
        await ResourceUpdater.Instance.InitAsync();
        LoadLauncherLocalization();
        // Not awaited: DoInitAsync can end before the screen exists, and the start-up goes on from
        // the callback.
        LoadLaucherUIAsync(
            UpdateState.CheckVersion,
            static () => Log.Info($"----- DoInitAsync updateStateData:{UpdateState.CheckVersion}")
        );
    }

    /// <summary>Never completes if the publisher's services can't be started: the game goes no further then.</summary>
    private static Task StartServices()
    {
        var started = new TaskCompletionSource();
        SDKManager.OnGameBegin(
            (isStarted, channelID) =>
            {
                // Runs whether or not the services started, and needs gameChannel to be set by
                // then.
                AppData.gameChannel!.AfterSDKInited();
                Log.Info($"===>>> ThirdPartyManager.OnGameBegin success:{isStarted}");
                Report(LaunchStep.Services, isStarted);
                if (!isStarted)
                {
                    Log.Error("Failed to init game!");
                    return;
                }
                // A null or empty ID from the services falls back to the one in the app's own
                // data.
                GameConfig.channelID = string.IsNullOrEmpty(channelID) ? AppData.appDataInfo.channelID : channelID;
                AskServices();
                // Comes last because it may resume DoInitAsync at once, which must find the
                // channel and the answers stored. A repeated callback does no harm to the task,
                // where SetResult would throw.
                started.TrySetResult();
            }
        );
        return started.Task;
    }

    private static void AskServices()
    {
        Const.YvImSdkAppId = SDKManager.CallSDK("getYvImSdkAppId", "");
        Const.TroopsAppId = SDKManager.CallSDK("getTroopsAppId", "");
        Const.SharePlatformName = SDKManager.CallSDK("getSharePlatformName", "");
        // On other platforms both values stay as they were.
        if (World.Current.Input.Platform == PlatformKind.IPhone)
        {
            Const.DeviceIdfa = SDKManager.CallSDK("getDeviceIdfa", "");
            Const.IosVersion = SDKManager.CallSDK("getIOSVersion", "");
            Log.Info($"----- DoInitAsync iosVersion:{Const.IosVersion}");
        }
        Log.Info(
            $"===>>> ThirdPartyManager.OnGameBegin imSdkAppId:{Const.YvImSdkAppId}, troopsAppId:{Const.TroopsAppId}"
        );
    }

    /// <summary>The texts of this screen are part of the program, since an update may replace the others.</summary>
    private void LoadLauncherLocalization()
    {
        string own = $"Loc/{GameConfig.language}/launcher";
        // With the language "en" this is "Loc/en/launcher" if that asset exists, or else the same
        // path for OtherLanguage. If that is missing too, an empty text is loaded.
        string name = World.Assets.Has<TextAsset>(own) ? own : $"Loc/{ConfigLoader.OtherLanguage}/launcher";
        ConfigLoader config = AppFacade.Instance.AddManager<ConfigLoader>();
        config.LoadLocalization(World.Assets.Find<TextAsset>(name)?.Text ?? "", $"{name}.txt");
    }

    private void LoadLaucherUIAsync(UpdateState updateStateData, Action cb)
    {
        Log.Info("----- LoadLaucherUIAsync before");
        ResourceManager.Instance.LoadUI(
            Const.EnableChangeLogin ? ScreenOfOtherLogin : Screen,
            made =>
            {
                // Either loading failed or a screen is already open. The new one is dropped, and
                // neither the state nor cb follows.
                if (made == null || uiLauncher.IsAlive())
                {
                    ResourceManager.Instance.Unload(made, force: true);
                    Report(LaunchStep.Screen, isDone: false);
                    Log.Error("----- LoadLaucherUIAsync uiLauncher error");
                    return;
                }
                Log.Info("----- LoadLaucherUIAsync CB");
                // Set before the state is published, so that IsTelling is already true for those
                // who listen.
                uiLauncher = made.GetOrAddComponent<UILauncher>();
                uiLauncher.Init();
                Report(LaunchStep.Screen);
                // SetUpdateState starts no step for CheckVersion; it only stores the state and
                // tells the listeners.
                SetUpdateState(updateStateData, null);
                cb();
            }
        );
        Log.Info("----- LoadLaucherUIAsync after");
    }
}
