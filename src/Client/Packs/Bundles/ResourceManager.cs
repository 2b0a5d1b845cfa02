using Engine;

namespace KvPackSystem;

/// <summary>
/// Brings what lies in the packs, by its kind and name. Whoever asks is answered when it is there, which may be inside the
/// call; null stands for what isn't in the packs.
/// </summary>
public sealed partial class ResourceManager : Component
{
    /// <summary>The manager's name in the registry.</summary>
    public const string Name = "ResourceManager";

    /// <exception cref="InvalidOperationException">The game has not started, or is over.</exception>
    public static ResourceManager Instance =>
        Living<ResourceManager>.Instance
        ?? throw new InvalidOperationException("resource manager is not started or deleted");

    public static bool isValid => Living<ResourceManager>.Instance != null;

    public Resource? LoadResource(string name, ResourceType type, Action<Resource>? callback)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        var resource = new Resource(name, type)
        {
            mainObject = World.Assets.Find<SceneObject>(name),
            loadABCompleted = true,
            loadCompleted = true,
        };
        callback?.Invoke(resource);
        return resource;
    }

    /// <summary>Brings the template itself.</summary>
    public Resource? LoadResourceGameObject(string name, ResourceType type, Action<SceneObject?>? callback) =>
        LoadResource(name, type, resource => callback?.Invoke(resource.mainObject as SceneObject));

    protected override void OnCreated() => Living<ResourceManager>.Instance = this;
}
