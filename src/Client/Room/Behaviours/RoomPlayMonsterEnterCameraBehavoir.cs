using Engine;

/// <summary>Shows a scene with a camera of its own, such as the entrance of a boss. Nobody thinks meanwhile.</summary>
public class RoomPlayMonsterEnterCameraBehavoir : RoomBehavior
{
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
        RoomStatic.LockAllCharactersAI();
        Guard.Run(this, static self => self.roomCamera!.Play(self.cameraAnimName, self.EndWhenShown));
    }

    protected override void OnShown()
    {
        RoomStatic.UnlockAllCharactersAI();
        End();
    }
}
