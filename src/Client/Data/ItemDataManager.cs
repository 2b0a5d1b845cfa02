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

    /// <summary>Warns the author of a table that names an unknown item; 0 is none.</summary>
    internal static void Expect(int itemID)
    {
        if (itemID != 0)
            items.Expect(itemID);
    }
}
