using Lua;

/// <summary>A row of the table of items.</summary>
public class ItemData : IDataRow
{
    public int itemID;

    public string name = "";

    public void From(TableHandle lt)
    {
        itemID = lt.GetInt("itemID");
        name = lt.GetString("name");
    }
}
