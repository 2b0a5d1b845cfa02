using Engine;

namespace KvPackSystem;

/// <summary>Lets go of an object's resource when the object goes.</summary>
public class ResourceMonitor : Component
{
    protected override void OnDestroyed() => Living<ResourceManager>.Instance?.Unload(SceneObject, force: true);
}
