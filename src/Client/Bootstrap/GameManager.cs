using Engine;
using EventHandler;
using KvPackSystem;

namespace Korvane;

/// <summary>What the whole game has in common.</summary>
public class GameManager : Component
{
    public delegate void VoidDelegate();

    /// <summary>The manager's name in the registry.</summary>
    public const string Name = "GameManager";

    private const string AlwaysShown = "UITop";

    private readonly List<SceneObject> hidden = [];

    public static GameManager? Instance => Living<GameManager>.Instance;

    /// <summary>All that panels are made of; null in scenes without panels.</summary>
    public SceneObject? GUIObj { get; private set; }

    /// <summary>The window that shows the log.</summary>
    [NotData]
    public SceneObject? reporter { get; set; }

    public MainSettings mainSettings { get; private set; } = new();

    /// <summary>Off while a web page is in front of the game.</summary>
    [NotData]
    public bool enableEscapeKey { get; set; } = true;

    public IReadOnlyList<UiCamera> uiCameras => World.Ui.Cameras;

    /// <summary>Hides what panels show, except for what has to be seen at all times, or brings it back.</summary>
    public void EnableGUI(bool enabled)
    {
        if (!enabled)
        {
            int above = Layers.Find(AlwaysShown);
            hidden.AddRange(
                from camera in uiCameras
                where above < 0 || camera.Camera?.CullingMask != 1 << above
                select camera.SceneObject
            );
        }
        hidden.ForEach(camera => camera.SetActive(enabled));
        if (enabled)
            hidden.Clear();
    }

    /// <summary>Lets panels hear of touches and keys.</summary>
    public void EnableUIEvent(bool enable)
    {
        foreach (UiCamera camera in uiCameras)
            camera.EventMask = enable ? -1 : 0;
    }

    public void EnableGUIAudioListener(bool enabled) { }

    /// <summary>All that the game can't do without is loaded: the scripts take over.</summary>
    public void OnResourceInited() => GameConfig.Load(StartScripts);

    public void OnLogout() => ResourceManager.Instance.OnLogout();

    public void OnEventExecute(EventHandlerHandler handler)
    {
        if (RoomStatic.IsInBattleRoom())
            Messenger.Broadcast(MessengerEvents.ON_EVENT_EXECUTE, handler.name);
    }

    private void StartScripts()
    {
        if (!mainSettings.runLua)
            return;
        LuaManager scripts = LuaManager.Launch();
        scripts.DoFile("GameMain.lua");
        scripts.CallFunction("GameMain.OnInitOK", mainSettings.testScene);
    }

    protected override void OnCreated()
    {
        Living<GameManager>.Instance = this;
        SceneObject.AddComponent<LateDuties>();
    }

    /// <summary>In a room the steps of the simulation have run its timers already.</summary>
    protected override void OnFrame() => TimeInfoManager.DoUpdate();
}
