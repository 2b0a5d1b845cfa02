using Lua;

/// <summary>The table of puppets.</summary>
public static class PuppetDataManager
{
    /// <summary>A puppet at one level, for tables of other rooms: this one has a row for each id.</summary>
    public readonly record struct PuppetKey(string type, int level);

    private static readonly DataTable<int, PuppetData> puppets = new(
        data => data.puppetID,
        data => $"Duplicated puppet data [{data.puppetID}]"
    );

    public static void Init(TableHandle lt) => puppets.Load(lt);

    public static PuppetData? GetPuppetData(int puppetID) => puppets.Find(puppetID);
}
