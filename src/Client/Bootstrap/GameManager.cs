using Engine;

namespace Korvane;

/// <summary>What the whole game has in common.</summary>
public class GameManager : Component
{
    /// <summary>The manager's name in the registry.</summary>
    public const string Name = "GameManager";

    private const string AlwaysShown = "UITop";

    private static readonly List<SceneObject> hidden = [];

    /// <summary>Hides what panels show, except for what has to be seen at all times, or brings it back.</summary>
    public static void EnableGUI(bool enabled)
    {
        if (!enabled)
        {
            int above = Layers.Find(AlwaysShown);
            hidden.AddRange(
                from camera in World.Current.Ui.Cameras
                where above < 0 || camera.Camera?.CullingMask != 1 << above
                select camera.SceneObject
            );
        }
        hidden.ForEach(camera => camera.SetActive(enabled));
        if (enabled)
            hidden.Clear();
    }

    /// <summary>In a room the steps of the simulation have run its timers already.</summary>
    protected override void OnFrame() => TimeInfoManager.DoUpdate();
}
