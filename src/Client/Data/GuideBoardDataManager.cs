using Lua;

/// <summary>The texts of guide boards.</summary>
public static class GuideBoardDataManager
{
    private static readonly DataTable<string, GuideBoardData> texts = new(
        data => data.guideBoardID,
        data => $"Duplicated guide board data for [{data.guideBoardID}]"
    );

    public static void Init(TableHandle lt) => texts.Load(lt);

    /// <summary>Empty for a board without a text.</summary>
    public static string GetGuideBoardText(string id) => texts.Find(id)?.text ?? "";
}
