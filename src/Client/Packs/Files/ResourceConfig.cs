using Engine;

namespace KvPackSystem;

/// <summary>Where each type of resource lies.</summary>
public class ResourceConfig : DataAsset
{
    public List<ResourceConfigData> configs = [];
}

/// <summary>One type of resource: its folder among the packs, and where its sources are.</summary>
[Data]
public class ResourceConfigData
{
    [Unread]
    public bool valid = true;
    public ResourceType resType;

    [Unread]
    public BuildBundleType bundleType;

    [Unread]
    public string path = "";

    [Unread]
    public bool relativePath;

    [Unread]
    public string filters = "*.template.json";
    public string bundleFolder = "";

    [Unread]
    public SearchOption searchOption;
}
