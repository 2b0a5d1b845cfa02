using Lua;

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
