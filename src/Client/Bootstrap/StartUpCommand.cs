using Engine;
using Korvane;
using KvPackSystem;
using Tarvex;

/// <summary>Brings the managers that live as long as the game. The last one goes on with the start.</summary>
public class StartUpCommand : ControllerCommand
{
    private const string Generator = "GlobalGenerator";

    public override void Execute(FacadeMessage message)
    {
        AppFacade managers = AppFacade.Instance;
        World.Current.Find(Generator)?.GetOrAddComponent<UpdateView>();
        managers.RegisterCommand<SocketCommand>(SocketCommand.Message);

        managers.AddManager<ThreadManager>(ManagerName.Thread);
        managers.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);
        managers.AddManager<LuaManager>(ManagerName.Lua);
        managers.AddManager<PanelManager>(ManagerName.Panel);
        managers.AddManager<ResourceManager>(ManagerName.Resource);
        managers.AddManager<KorlinkClientManager>(ManagerName.KorlinkClient);
        if (World.Current.Input.Platform == PlatformKind.IPhone)
            managers.AddManager<GameCenterManager>(ManagerName.GameCenter);
        managers.AddManager<HTMLManager>(ManagerName.HTML);
        managers.AddManager<DispatcherEx>(ManagerName.Dispatcher);
        managers.AddManager<AnimationTransitionManager>(ManagerName.AnimationTransition);
        managers.AddManager<ConfigLoader>(ManagerName.Config);
        managers.AddManager<ResourceUpdater>(ManagerName.ResourceUpdater);
        managers.AddManager<GameStatusManager>(ManagerName.GameStatus);
        managers.AddManager<PushNotificationManager>(ManagerName.PushNotification);
        managers.AddManager<GameNotificationsManager>(ManagerName.GameNotifications);
        managers.AddManager<LauncherManager>(ManagerName.Launcher);
        if (GameManager.Instance == null)
            managers.AddManager<GameManager>(ManagerName.Game);
    }
}
