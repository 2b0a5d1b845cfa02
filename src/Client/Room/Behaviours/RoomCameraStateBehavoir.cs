/// <summary>Lets the camera look in another way until an action ends it.</summary>
public class RoomCameraStateBehavoir : RoomBehaviorRepeatable
{
    /// <summary>The end brings the usual way back.</summary>
    public bool restoreOnEnd;
    public CameraPositioner.StateData cameraState = new();

    protected override void OnActivatedInternal() => GameMainCamera.Instance.StartCustomState(cameraState);

    protected override void OnFinishedInternal()
    {
        if (restoreOnEnd)
            GameMainCamera.Instance.StopCustomState();
    }
}
