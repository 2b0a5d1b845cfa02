using Lua;

/// <summary>
/// The food that a monster drops, as a server tells it, for other rooms. The game's monsters have it in their
/// <see cref="MonsterSpawnInfo"/>.
/// </summary>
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
