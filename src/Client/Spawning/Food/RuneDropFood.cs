using Lua;

/// <summary>What a rune gives besides its power.</summary>
public class RuneDropFood
{
    /// <summary>The player who got the rune.</summary>
    public int getedPlayerID;
    public List<FoodSpawnInfo> foodInfos = [];

    public void From(TableHandle lt)
    {
        getedPlayerID = lt.GetIntLoosely("getedPlayerID");
        Lists.Refill(foodInfos, lt.GetRecords<FoodSpawnInfo>("foodInfos"));
    }

    public void Reset()
    {
        getedPlayerID = 0;
        foodInfos.Clear();
    }
}
