using Engine;

/// <summary>A list of texts as an asset.</summary>
public class StringHolder : DataAsset
{
    [Unread]
    public string[] dependencies = [];
}
