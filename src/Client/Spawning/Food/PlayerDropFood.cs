using Lua;

/// <summary>What a player lets fall.</summary>
public class PlayerDropFood
{
    public int playerID;
    public List<FoodSpawnInfo> foodInfos = [];

    public void From(TableHandle lt)
    {
        playerID = lt.GetIntLoosely("playerID");
        Lists.Refill(foodInfos, lt.GetRecords<FoodSpawnInfo>("foodInfos"));
    }

    public void Reset()
    {
        playerID = 0;
        foodInfos.Clear();
    }
}
