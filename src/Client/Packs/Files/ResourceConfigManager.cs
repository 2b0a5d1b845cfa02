using Engine;

namespace KvPackSystem;

/// <summary>Brings settings about resources in place of those of the packs, before the first resource is asked for.</summary>
public class ResourceConfigManager : Component
{
    public ResourceConfig? resourceConfig;

    protected override void OnCreated()
    {
        if (resourceConfig != null)
            ResourcePathUtil.Init(resourceConfig);
    }
}
