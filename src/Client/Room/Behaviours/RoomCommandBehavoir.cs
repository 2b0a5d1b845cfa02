/// <summary>Lets the command at its object or below it run, perhaps once more, and ends with that.</summary>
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
