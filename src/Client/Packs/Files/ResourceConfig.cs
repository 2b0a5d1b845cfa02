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
    public bool valid = true;
    public ResourceType resType;
    public BuildBundleType bundleType;
    public string path = "";
    public bool relativePath;
    public string filters = "*.template.json";
    public string bundleFolder = "";
    public SearchOption searchOption;
}
