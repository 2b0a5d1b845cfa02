/// <summary>Holds in a battle.</summary>
public class InBattleStageTrigger : BaseTrigger
{
    public override bool Evaluate(Vantrels machine) => RoomStatic.IsInBattleRoom();
}
