/*
 * Carries one player's dropped food out of a Lua table; From overwrites both fields, and Reset
 * empties the same list for reuse.
 */
using Lua;

/// <summary>The food that a player drops.</summary>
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
