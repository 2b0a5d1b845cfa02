using Lua;

/// <summary>How much of one food a stage needs at a time.</summary>
public class PreloadFoodInfo : IDataRow
{
    public int foodID;
    public int count;

    public void From(TableHandle lt)
    {
        foodID = lt.GetIntLoosely("foodID");
        count = lt.GetIntLoosely("count");
    }
}
