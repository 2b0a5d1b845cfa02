/// <summary>Runs the command on its object or below it, even a finished one, and ends with it.</summary>
public class RoomCommandBehavoir : RoomBehaviorRepeatable
{
    private RoomCommandHandler? Handler => SceneObject.GetComponentInChildren<RoomCommandHandler>();

    protected override void OnActivatedInternal()
    {
        if (Handler is not { } handler)
        {
            LogMissing("command");
            End();
            return;
        }
        handler.Reactivate();
        handler.onFinished = () => End();
    }

    protected override void OnFinishedInternal() => Handler?.Stop();
}
