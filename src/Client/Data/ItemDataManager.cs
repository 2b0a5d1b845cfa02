using Lua;

public static class ItemDataManager
{
    private static readonly DataTable<int, ItemData> itemDataMap = new(
        data => data.itemID,
        data => $"Duplicated data for item [{data.itemID}]"
    );

    public static void Init(TableHandle lt) => itemDataMap.Load(lt);

    public static ItemData? GetItemData(int itemID) => itemDataMap.Find(itemID);
}
