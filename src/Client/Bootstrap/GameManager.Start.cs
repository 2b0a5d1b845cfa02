using Engine;
using KvPackSystem;
using Lockstep;
using Tarvex;

namespace Korvane;

// The start-up, up to the scripts.
public partial class GameManager
{
    private LuaManager? scripts;

    internal LauncherManager? launcherManager { get; private set; }

    /// <summary>Whether the start-up is over.</summary>
    internal bool IsStarted { get; private set; }

    /// <summary>Whether the game can go on after an error: not during the start-up, nor if that has failed.</summary>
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
    /// Called when everything necessary is loaded. Starts the scripts with the next posted work, so that the caller can
    /// finish first.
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
