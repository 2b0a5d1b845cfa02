using Engine;

namespace Korvane;

// Hides what panels show, and keeps touches from them.
public partial class GameManager
{
    /// <summary>What lies on this layer has to be seen at all times.</summary>
    internal const string AlwaysShown = "UITop";

    private readonly List<UiCamera> hidden = [];
    private readonly HashSet<object> uiBlockers = [];

    private static int uiAwaysShowLayer => GameLayer.MB(Layers.Find(AlwaysShown));

    /// <summary>The panels that outlast every scene; null where the game didn't start with any.</summary>
    public SceneObject? GUIObj { get; private set; }

    internal SonantAudioListener? guiAudioListener { get; private set; }

    /// <summary>Those that show panels, the hidden ones included; scenes bring some of their own.</summary>
    internal IEnumerable<UiCamera> uiCameras =>
        World
            .Ui.Cameras.Where(static camera => camera.Kind == UiEventKind.Panels)
            .Union(hidden.Where(static camera => camera.IsAlive()));

    public void InitGui()
    {
        GUIObj = World.Find(GameConsts.UI.GUI);
        if (GUIObj == null)
            Log.Error($"The first scene has no object \"{GameConsts.UI.GUI}\"");
        guiAudioListener = GUIObj?.GetComponentInChildren<SonantAudioListener>();
    }

    /// <summary>Hides the panels, except for what has to be seen at all times, or brings them back.</summary>
    public void EnableGUI(bool enabled)
    {
        UiCamera[] cameras = [.. uiCameras.Where(camera => camera.Camera?.CullingMask != uiAwaysShowLayer)];
        foreach (UiCamera camera in cameras)
            camera.SceneObject.SetActive(enabled);
        hidden.Clear();
        if (!enabled)
            hidden.AddRange(cameras);
    }

    /// <summary>Lets panels hear of touches and keys.</summary>
    public void EnableUIEvent(bool enable) => EnableUIEvent(enable, this);

    /// <summary>Panels hear of touches again once everybody who kept them away has allowed it.</summary>
    internal void EnableUIEvent(bool enable, object blocker)
    {
        if (enable)
            uiBlockers.Remove(blocker);
        else
            uiBlockers.Add(blocker);
        foreach (UiCamera camera in uiCameras)
            camera.EventMask = uiBlockers.Count == 0 ? -1 : 0;
    }

    /// <summary>Rooms are heard from elsewhere.</summary>
    public void EnableGUIAudioListener(bool enabled) => guiAudioListener.OrNone()?.Enabled = enabled;
}
