using Engine;
using Korvane;
using Lockstep.Math;

/// <summary>
/// A state's own camera. While it shows the scene, panels and loot are hidden and the AI of all characters is locked.
/// </summary>
public sealed class StateCamera
{
    /// <summary>Null while it isn't shown.</summary>
    public SceneObject? Instance { get; private set; }

    /// <param name="template">Without one nothing happens.</param>
    public void Show(SceneObject? template)
    {
        if (!template.IsAlive())
            return;
        Instance = template.Copy();
        GameMainCamera.Instance.SetEnabled(false);
        GameManager.Instance?.EnableGUI(false);
        RoomCamera.ShowLoot(false);
        RoomStatic.LockAllCharactersAI();
    }

    /// <summary>Moves smoothly back to the main camera, once for each <see cref="Show"/>.</summary>
    public void End()
    {
        if (Instance == null)
            return;
        SceneObject rig = Instance;
        Instance = null;
        GameMainCamera.Instance.SetEnabled(true);
        GameMainCamera.Instance.RecoverFrom(
            rig.Transform,
            static () =>
            {
                GameManager.Instance?.EnableGUI(true);
                RoomCamera.ShowLoot(true);
                Messenger.Broadcast(MessengerEvents.ON_CUSTOMIZED_CAMERA_OVER);
            }
        );
        // The AI is unlocked by the simulation's clock, since the camera's movement depends on displayed frames.
        LFloat blend = GameMainCamera.RECOVER_TIME;
        TimeInfoManager.StartLTimer(blend.RawValue, 0, RoomStatic.UnlockAllCharactersAI);
        rig.Destroy();
    }
}
