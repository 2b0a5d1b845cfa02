using Lua;

/// <summary>The food that a rune drops.</summary>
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
