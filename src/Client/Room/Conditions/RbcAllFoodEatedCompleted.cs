/// <summary>Holds when no food is left.</summary>
public class RbcAllFoodEatedCompleted : RoomBehaviorCondition
{
    /// <summary>Asks about the food that the fallen left.</summary>
    public bool isDrop;

    public override bool Evaluate() => RoomStatic.GetFoods(isDrop ? EFoodType.KillFood : EFoodType.Food).Count == 0;
}
