using Lua;

/// <summary>The table of items, for scripts.</summary>
public static class ItemDataManager
{
    private static readonly DataTable<int, ItemData> items = new(
        data => data.itemID,
        data => $"Duplicated data for item [{data.itemID}]"
    );

    public static void Init(TableHandle lt) => items.Load(lt);

    public static ItemData? GetItemData(int itemID) => items.Find(itemID);
}
