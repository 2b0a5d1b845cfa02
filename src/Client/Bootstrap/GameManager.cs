using Engine;
using EventHandler;
using KvPackSystem;
using Lua;
using Tarvex;

namespace Korvane;

/// <summary>State of the whole game. Starts the game, up to its scripts.</summary>
public partial class GameManager : Component, IQuitListener
{
    public delegate void VoidDelegate();

    private FunctionHandle? onEscapeKeyPressCB;
    private int openMenus;

    public static GameManager? Instance => Living<GameManager>.Instance;

    public MainSettings mainSettings { get; private set; } = new();

    /// <summary>The window that shows the log.</summary>
    [NotData]
    public SceneObject? reporter { get; set; }

    /// <summary>Off while a web page is in front of the game.</summary>
    [NotData]
    public bool enableEscapeKey { get; set; } = true;

    // The client doesn't call these: scripts set them for each other.

    [NotData]
    public VoidDelegate? showGMOrder { get; set; }

    [NotData]
    public VoidDelegate? showDamageWindow { get; set; }

    [NotData]
    public VoidDelegate? resetDamage { get; set; }

    /// <summary>Sets the callback for the back key, replacing an earlier one.</summary>
    public void OnEscapeKeyPress(FunctionHandle? function) => onEscapeKeyPressCB = function;

    public void OnLogout() => ResourceManager.Instance.OnLogout();

    public void OnEventExecute(EventHandlerHandler handler)
    {
        if (RoomStatic.IsInBattleRoom())
            Messenger.Broadcast(MessengerEvents.ON_EVENT_EXECUTE, handler.name);
    }

    void IQuitListener.OnQuit()
    {
        if (GetComponent<Main>() == null)
            return;
        Guard.Run(this, static _ => Util.CallMethod("GameMain", "OnApplicationQuit"));
        SDKManager.OnGameEnd();
    }

    protected override void OnCreated()
    {
        SceneObject.KeepAcrossScenes();
        Living<GameManager>.Instance = this;
        SceneObject.AddComponent<LateDuties>();
        if (Const.DebugBuild)
            SceneObject.AddComponent<DeveloperKey>();
        this.Listen(MessengerEvents.OPEN_LOG_CONSOLE, static () => LogManager.Instance.EnableReporter(true));
        // A scene that is opened by itself has no start-up.
        if (GetComponent<Main>() is not { } main)
            return;
        mainSettings = main.mainSettings;
        Const.isServer = mainSettings.isServer;
        Init();
    }

    /// <summary>
    /// For menus in a place without a <see cref="Room"/>: stops time until it was called as often with false.
    /// </summary>
    internal void StopForMenu(bool isOpen)
    {
        openMenus = Math.Max(0, openMenus + (isOpen ? 1 : -1));
        HoldTime();
    }

    /// <summary>Outside rooms, this runs the timers of the simulation's clock, which steps do in a room.</summary>
    protected override void OnFrame()
    {
        HoldTime();
        if (IsBackKeyPressed && enableEscapeKey && onEscapeKeyPressCB != null)
        {
            Log.Info("----- >>>>> GameManager Update Escape pressed");
            Guard.Run(onEscapeKeyPressCB, static function => function.Call());
        }
        TimeInfoManager.DoUpdate();
    }

    /// <summary>The scripts are destroyed with the same object, so they are told before.</summary>
    protected override void OnDisabled()
    {
        if (!IsDestroyed || scripts == null)
            return;
        Guard.Run(scripts, static scripts => scripts.CallFunction("GameMain.OnDestroy"));
        scripts.Close();
        Log.Info("~GameManager was destroyed");
    }

    /// <summary>Also stops a fight's time while the window is minimised, unless others take part.</summary>
    private void HoldTime() =>
        World.Clock.Hold(this, openMenus > 0 && !RoomStatic.IsShared() || World.IsPaused && RoomStatic.CanWait());

    /// <summary>False while a text field uses the key.</summary>
    private bool IsBackKeyPressed =>
        World.Input.Platform is PlatformKind.Android or PlatformKind.WindowsEditor
        && World.Input.IsPressed(Key.Escape)
        && !World.Ui.TakesBackKey;
}
