namespace EventHandler;

/// <summary>Ends the stage as a success.</summary>
public class StageCompleteAction : FightAction
{
    protected override void Change() => RoomStatic.Finish();
}
