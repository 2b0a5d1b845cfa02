using Lua;

/// <summary>One kind of treasure box.</summary>
public class TreasureBoxData : IDataRow
{
    public int treasureBoxID;

    /// <summary>The item that opens the box; 0 if none is needed.</summary>
    public int keyItemID;
    public string prefab = "";

    public void From(TableHandle lt)
    {
        treasureBoxID = lt.GetIntLoosely("treasureBoxID");
        keyItemID = lt.GetIntLoosely("keyItemID");
        prefab = lt.GetStringLoosely("prefab");
    }
}
