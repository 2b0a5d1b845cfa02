using Engine;
using KvPackSystem;
using Lockstep;
using Tarvex;

namespace Korvane;

// From the first scene to the scripts.
public partial class GameManager
{
    private LuaManager? scripts;

    internal LauncherManager? launcherManager { get; private set; }

    /// <summary>The scripts have taken over, or are to stay out of it.</summary>
    internal bool IsStarted { get; private set; }

    /// <summary>False while the game starts, and for good when it can't.</summary>
    internal bool CanGoOn => IsStarted || GetComponent<Main>() == null;

    public void Init()
    {
        this.Listen(MessengerEvents.LOGOUT, OnLogout);
        World.Screen.NeverSleeps = true;
        Log.Info(
            $"~GameManager Init systemLanguage:{World.Device.Language}, GameConfig.language:{GameConfig.language}"
        );
        GameSettings.Init();
        if (mainSettings.testScene)
        {
            AppFacade.Instance.StartUp();
            LoadResources();
            return;
        }
        InitGui();
        if (mainSettings.showLauncher)
        {
            launcherManager = AppFacade.Instance.GetManager<LauncherManager>(ManagerName.Launcher);
            launcherManager?.Init(LoadResources);
        }
        else
        {
            LoadResources();
        }
    }

    /// <summary>
    /// All that the game can't do without is loaded: the scripts take over, once whoever has loaded it is through with that.
    /// </summary>
    public void OnResourceInited() =>
        World.Posted.Post(() => Guard.Run(this, static game => GameConfig.Load(game.StartScripts)));

    private void LoadResources()
    {
        World.Screen.FrameRate = Const.GameFrameRate;
        LockstepManager.InitLockstep();
        ResourceManager.Instance.Initialize();
    }

    private void StartScripts()
    {
        if (mainSettings.runLua)
        {
            scripts = LuaManager.Launch();
            scripts.DoFile("GameMain.lua");
            Util.CallMethod("GameMain", "OnInitOK", mainSettings.testScene);
        }
        IsStarted = true;
    }
}
