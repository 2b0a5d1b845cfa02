using Engine;

namespace KvPackSystem;

/// <summary>Replaces the packs' own settings of resources, before the first resource is loaded.</summary>
public class ResourceConfigManager : Component
{
    public ResourceConfig? resourceConfig;

    protected override void OnCreated()
    {
        if (resourceConfig != null)
            ResourcePathUtil.Init(resourceConfig);
    }
}
