using Engine;

/// <summary>Shows arrows to all food of one kind.</summary>
public class FoodSigns : EdgeSigns
{
    /// <summary>The food's ID in the tables.</summary>
    public int foodID;

    protected override void FindPlaces(List<Vector3> found)
    {
        foreach (Food food in RoomStatic.GetFoods())
        {
            if (food.foodID == foodID)
                found.Add(food.Transform.Position);
        }
    }
}
