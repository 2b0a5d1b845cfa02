using Lua;

public static class GuideBoardDataManager
{
    private static readonly DataTable<string, GuideBoardData> textMap = new(
        data => data.guideBoardID,
        data => $"Duplicated guide board data for [{data.guideBoardID}]"
    );

    public static void Init(TableHandle lt) => textMap.Load(lt);

    /// <summary>Empty for a board without a text.</summary>
    public static string GetGuideBoardText(string id) => textMap.Find(id)?.text ?? "";
}
