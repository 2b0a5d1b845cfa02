/// <summary>Holds when the player on this machine has entered the scene.</summary>
public class RbcEnterSceneCondition : RoomBehaviorCondition
{
    public override bool Evaluate() => GameStatusManager.Instance?.isEnteredScene == true;
}
