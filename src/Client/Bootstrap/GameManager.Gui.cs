using Engine;

namespace Korvane;

// Hides what panels show, and keeps touches from them.
public partial class GameManager
{
    /// <summary>What lies on this layer has to be seen at all times.</summary>
    internal const string AlwaysShown = "UITop";

    private readonly List<SceneObject> hidden = [];

    private static int uiAwaysShowLayer => GameLayer.MB(Layers.Find(AlwaysShown));

    /// <summary>The panels that outlast every scene; null where the game didn't start with any.</summary>
    public SceneObject? GUIObj { get; private set; }

    internal SonantAudioListener? guiAudioListener { get; private set; }

    /// <summary>Those that show panels now: scenes bring some of their own.</summary>
    internal IReadOnlyList<UiCamera> uiCameras => World.Ui.Cameras;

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
        if (!enabled)
            hidden.AddRange(
                from camera in uiCameras
                where camera.Camera?.CullingMask != uiAwaysShowLayer
                select camera.SceneObject
            );
        foreach (SceneObject camera in hidden.Where(static camera => camera.IsAlive()))
            camera.SetActive(enabled);
        if (enabled)
            hidden.Clear();
    }

    /// <summary>Lets panels hear of touches and keys.</summary>
    public void EnableUIEvent(bool enable)
    {
        foreach (UiCamera camera in uiCameras)
            camera.EventMask = enable ? -1 : 0;
    }

    /// <summary>Rooms are heard from elsewhere.</summary>
    public void EnableGUIAudioListener(bool enabled) => guiAudioListener.OrNone()?.Enabled = enabled;
}
