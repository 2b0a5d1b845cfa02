using Lua;

public static class PuppetDataManager
{
    public readonly record struct PuppetKey(string type, int level);

    private static readonly DataTable<int, PuppetData> puppets = new(
        data => data.puppetID,
        data => $"Duplicated puppet data [{data.puppetID}]"
    );

    public static void Init(TableHandle lt) => puppets.Load(lt);

    public static PuppetData? GetPuppetData(int puppetID) => puppets.Find(puppetID);
}
