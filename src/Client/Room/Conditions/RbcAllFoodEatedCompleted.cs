/// <summary>Holds when no food is left.</summary>
public class RbcAllFoodEatedCompleted : RoomBehaviorCondition
{
    /// <summary>Checks the food dropped by killed monsters instead of the other food.</summary>
    public bool isDrop;

    public override bool Evaluate() => RoomStatic.GetFoods(isDrop ? EFoodType.KillFood : EFoodType.Food).Count == 0;
}
