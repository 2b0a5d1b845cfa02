using Lua;

/// <summary>One piece of food in a server's command.</summary>
public struct FoodSpawnInfo : IDataRow
{
    public int foodID;
    public int networkID;

    public readonly bool IsValid => foodID > 0 && networkID > 0;

    public void From(TableHandle lt)
    {
        foodID = lt.GetIntLoosely("foodID");
        networkID = lt.GetIntLoosely("networkID");
    }
}
