using Lua;

/// <summary>What a monster lets fall.</summary>
public class MonsterDropFood
{
    public int monsterID;
    public int networkID;
    public List<FoodSpawnInfo> foodInfos = [];

    public void From(TableHandle lt)
    {
        monsterID = lt.GetIntLoosely("monsterID");
        networkID = lt.GetIntLoosely("networkID");
        Lists.Refill(foodInfos, lt.GetRecords<FoodSpawnInfo>("foodInfos"));
    }
}
