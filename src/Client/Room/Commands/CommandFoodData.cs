using Lua;

/// <summary>The food of a command.</summary>
public class CommandFoodData
{
    public List<FoodSpawnInfo> foodInfos = [];

    public void From(TableHandle lt) => Lists.Refill(foodInfos, lt.GetRecords<FoodSpawnInfo>("foodInfos"));
}
