using Engine;

/// <summary>A list of texts as an asset, for tools.</summary>
public class StringHolder : DataAsset
{
    [Unread]
    public string[] dependencies = [];
}
