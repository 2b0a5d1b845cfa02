using Engine;

namespace KvPackSystem;

/// <summary>The folders of each type of resource.</summary>
public class ResourceConfig : DataAsset
{
    public List<ResourceConfigData> configs = [];
}

/// <summary>One type of resource: its folder among the packs, and where its sources are.</summary>
[Data]
public class ResourceConfigData
{
    public ResourceType resType;

    /// <summary>The folder of the type's packs.</summary>
    public string bundleFolder = "";

    // For an editor, which looks for the sources.
    public string path = "";
    public string filters = "*.template.json";
    public SearchOption searchOption;

    [Unread]
    public bool valid = true;

    [Unread]
    public BuildBundleType bundleType;

    [Unread]
    public bool relativePath;
}
