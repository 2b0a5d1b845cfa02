using Engine;

/// <summary>Plays a camera animation, such as a boss's entrance, while all characters' AI is locked.</summary>
public class RoomPlayMonsterEnterCameraBehavoir : RoomBehavior
{
    private bool isLocking;

    public string cameraAnimName = "";

    /// <summary>If null, the camera on this object or below it is used.</summary>
    public RoomCamera? roomCamera;

    protected override void OnActivatedInternal()
    {
        roomCamera = roomCamera.OrNone() ?? SceneObject.GetComponentInChildren<RoomCamera>(includeInactive: true);
        if (roomCamera == null || cameraAnimName == "")
        {
            LogMissing(roomCamera == null ? nameof(roomCamera) : nameof(cameraAnimName));
            End();
            return;
        }
        isLocking = true;
        RoomStatic.LockAllCharactersAI();
        Guard.Run(this, static self => self.roomCamera!.Play(self.cameraAnimName, self.EndWhenShown));
    }

    /// <summary>Unlocks the AI here, since an action may end this behaviour before the animation is over.</summary>
    protected override void OnFinishedInternal()
    {
        if (isLocking)
            RoomStatic.UnlockAllCharactersAI();
        isLocking = false;
    }
}
