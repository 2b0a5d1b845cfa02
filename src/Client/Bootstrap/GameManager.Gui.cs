using Engine;

namespace Korvane;

// Hiding the panels, and blocking their input.
public partial class GameManager
{
    /// <summary>The layer of what stays visible while the panels are hidden.</summary>
    internal const string AlwaysShown = "UITop";

    private readonly List<UiCamera> hidden = [];
    private readonly HashSet<object> uiBlockers = [];

    private static int uiAwaysShowLayer => GameLayer.MB(Layers.Find(AlwaysShown));

    /// <summary>The panels that are kept across scenes; null if the game started without them.</summary>
    public SceneObject? GUIObj { get; private set; }

    internal SonantAudioListener? guiAudioListener { get; private set; }

    /// <summary>The cameras that show panels, hidden ones included; scenes may bring some of their own.</summary>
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

    /// <summary>
    /// Hides or shows the panels, except for those on the layer <see cref="AlwaysShown"/>. While a menu is open, none are
    /// hidden.
    /// </summary>
    public void EnableGUI(bool enabled)
    {
        UiCamera[] cameras = [.. uiCameras.Where(camera => camera.Camera?.CullingMask != uiAwaysShowLayer)];
        foreach (UiCamera camera in cameras)
            camera.SceneObject.SetActive(enabled || Room.current is { IsMenuOpen: true });
        hidden.Clear();
        if (!enabled)
            hidden.AddRange(cameras);
    }

    /// <summary>Shows the hidden panels while a menu is open, since it is one of them.</summary>
    internal void ShowForMenu(bool isOpen)
    {
        foreach (UiCamera camera in hidden)
            camera.OrNone()?.SceneObject.SetActive(isOpen);
    }

    /// <summary>Lets panels get touches and keys, or blocks them.</summary>
    public void EnableUIEvent(bool enable) => EnableUIEvent(enable, this);

    /// <summary>Panels get touches and keys again once every blocker has enabled them.</summary>
    internal void EnableUIEvent(bool enable, object blocker)
    {
        if (enable)
            uiBlockers.Remove(blocker);
        else
            uiBlockers.Add(blocker);
        foreach (UiCamera camera in uiCameras)
            camera.EventMask = uiBlockers.Count == 0 ? -1 : 0;
    }

    /// <summary>Turns the panels' audio listener on or off. Rooms have another one.</summary>
    public void EnableGUIAudioListener(bool enabled) => guiAudioListener.OrNone()?.Enabled = enabled;
}
