namespace EventHandler;

/// <summary>Ends the stage as a success.</summary>
public class StageCompleteAction : BaseAction
{
    public override void Execute(EventHandlerHandler handler) => this.InNextStep(RoomStatic.Finish);
}
