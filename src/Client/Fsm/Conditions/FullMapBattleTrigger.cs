/// <summary>Holds in a stage that is fought all over its map.</summary>
public class FullMapBattleTrigger : BaseTrigger
{
    public override bool Evaluate(Vantrels machine) => RoomStatic.status.isFullMapBattle;
}
