using Engine;
using Korvane;
using Lockstep.Math;

// A state may bring a camera of its own. While that shows the scene, panels are hidden and nobody's AI thinks.
public partial class AnimationBasedState
{
    /// <summary>The template of the camera.</summary>
    public SceneObject? customizedCamera;

    [NotData]
    public SceneObject? camInstance { get; private set; }

    public void PlayCustomizedCamera()
    {
        if (!customizedCamera.IsAlive())
            return;
        camInstance = customizedCamera.Copy();
        GameMainCamera.Instance.SetEnabled(false);
        GameManager.Instance?.EnableGUI(false);
        RoomStatic.LockAllCharactersAI();
    }

    public void StopCustomizedCamera()
    {
        if (camInstance == null)
            return;
        SceneObject rig = camInstance;
        camInstance = null;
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
