using Lua;

/// <summary>The food that a command spawns.</summary>
public class CommandFoodData
{
    public List<FoodSpawnInfo> foodInfos = [];

    public void From(TableHandle lt) => Lists.Refill(foodInfos, lt.GetRecords<FoodSpawnInfo>("foodInfos"));
}
