using Engine;

/// <summary>
/// Plays a camera animation, such as a boss's entrance. All characters' AI is locked meanwhile, and during the delay.
/// </summary>
public class RoomPlayMonsterEnterCameraBehavoir : RoomBehavior
{
    private bool isLocking;

    public string cameraAnimName = "";

    /// <summary>If null, the camera on this object or below it is used.</summary>
    public RoomCamera? roomCamera;

    /// <summary>Before the delay: a blow that began in it would land when nobody can evade it any more.</summary>
    protected override void OnTriggeredInternal()
    {
        isLocking = true;
        RoomStatic.LockAllCharactersAI();
    }

    protected override void OnActivatedInternal()
    {
        roomCamera = roomCamera.OrNone() ?? SceneObject.GetComponentInChildren<RoomCamera>(includeInactive: true);
        if (roomCamera == null || cameraAnimName == "")
        {
            LogMissing(roomCamera == null ? nameof(roomCamera) : nameof(cameraAnimName));
            End();
            return;
        }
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
