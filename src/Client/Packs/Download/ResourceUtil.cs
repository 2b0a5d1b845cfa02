namespace KvPackSystem;

/// <summary>Addresses and archives of the update server.</summary>
public static class ResourceUtil
{
    /// <summary>Joins parts with one slash between two of them, and none around the whole.</summary>
    public static string CombineUrl(params string[] parts) =>
        string.Join('/', parts.Where(static part => part != "").Select(static part => part.Trim('/')));
}
