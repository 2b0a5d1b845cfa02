using Lua;

/// <summary>The food that a monster drops.</summary>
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
