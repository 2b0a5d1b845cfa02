using Engine;

namespace KvPackSystem;

/// <summary>Releases its object's resource when the object is destroyed.</summary>
public class ResourceMonitor : Component
{
    protected override void OnDestroyed() => Living<ResourceManager>.Instance?.Unload(SceneObject, force: true);
}
