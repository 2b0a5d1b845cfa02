using Engine;

/// <summary>Shows a scene with a camera of its own, such as the entrance of a boss. Nobody thinks meanwhile.</summary>
public class RoomPlayMonsterEnterCameraBehavoir : RoomBehavior
{
    private bool isLocking;

    public string cameraAnimName = "";

    /// <summary>The one at this object or below it, where none is given.</summary>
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

    /// <summary>Another part may end this one before the film is over.</summary>
    protected override void OnFinishedInternal()
    {
        if (isLocking)
            RoomStatic.UnlockAllCharactersAI();
        isLocking = false;
    }
}
