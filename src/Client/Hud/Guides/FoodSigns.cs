using Engine;

/// <summary>Arrows to all food of a kind.</summary>
public class FoodSigns : EdgeSigns
{
    /// <summary>By its number in the tables.</summary>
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
