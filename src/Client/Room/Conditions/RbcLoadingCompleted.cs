/// <summary>Holds when the scripts have reported that everything is loaded.</summary>
public class RbcLoadingCompleted : RoomBehaviorCondition
{
    public override bool Evaluate() => GameStatusManager.Instance?.isLoadingCompleted == true;
}
