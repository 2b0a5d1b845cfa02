using Engine;

namespace KvPackSystem;

/// <summary>Brings the first scene's settings about resources. It has to be there before the first of them is asked for.</summary>
public class ResourceConfigManager : Component
{
    public ResourceConfig? resourceConfig;

    protected override void OnCreated()
    {
        if (resourceConfig != null)
            ResourcePathUtil.Init(resourceConfig);
    }
}
