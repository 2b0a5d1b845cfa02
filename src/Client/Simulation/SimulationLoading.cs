using Engine;
using KvPackSystem;

/// <summary>
/// Loads templates that the simulation needs, at once: their objects have to appear in the same step on every client,
/// whether or not it has loaded them before.
/// </summary>
public static class SimulationLoading
{
    /// <summary>Null if there is no such template.</summary>
    public static SceneObject? Load(string? name, ResourceType type)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        SceneObject? found = null;
        ResourceManager resources = ResourceManager.Instance;
        if (resources.LoadResourceGameObject(name, type, template => found = template) is { } loading)
            resources.resLoader.FinishNow(loading);
        return found;
    }
}
