using Engine;
using Korvane;
using Lockstep.Math;

/// <summary>The camera that a state brings along. While it shows the scene, panels are hidden and nobody's AI thinks.</summary>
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
        RoomStatic.LockAllCharactersAI();
    }

    /// <summary>Glides back to the battle, once for each show.</summary>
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
                Messenger.Broadcast(MessengerEvents.ON_CUSTOMIZED_CAMERA_OVER);
            }
        );
        // The picture takes as long as it likes; the simulation goes by its own clock.
        LFloat blend = GameMainCamera.RECOVER_TIME;
        TimeInfoManager.StartLTimer(blend.RawValue, 0, RoomStatic.UnlockAllCharactersAI);
        rig.Destroy();
    }
}
