using Engine;

namespace KvPackSystem;

/// <summary>Brings what lies in the packs, by its kind and name.</summary>
public sealed class ResourceManager : Component
{
    /// <summary>The manager's name in the registry.</summary>
    public const string Name = "ResourceManager";

    public static ResourceManager Instance =>
        AppFacade.Instance.GetManager<ResourceManager>(Name)
        ?? throw new InvalidOperationException("resource manager is not started or deleted");

    /// <summary>The template of an AI that comes with a weapon; null when there is none.</summary>
    public void LoadWeaponAI(string resName, Action<SceneObject?> onLoaded) =>
        onLoaded(World.Assets.Find<SceneObject>(resName));
}
