/// <summary>Changes the camera's position and angle until an action ends this.</summary>
public class RoomCameraStateBehavoir : RoomBehaviorRepeatable
{
    /// <summary>Returns to the usual camera at the end.</summary>
    public bool restoreOnEnd;
    public CameraPositioner.StateData cameraState = new();

    protected override void OnActivatedInternal() => GameMainCamera.Instance.StartCustomState(cameraState);

    protected override void OnFinishedInternal()
    {
        if (restoreOnEnd)
            GameMainCamera.Instance.StopCustomState();
    }
}
