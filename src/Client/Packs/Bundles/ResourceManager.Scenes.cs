using Engine;

namespace KvPackSystem;

// Loading and leaving scenes.
public partial class ResourceManager
{
    /// <summary>Loads a scene beside those that are loaded already.</summary>
    public Resource? LoadScene(string sceneName, Action<Resource>? callback)
    {
        float start = World.Clock.RealTime;
        return LoadResource(
            sceneName,
            ResourceType.Scene,
            resource =>
            {
                bool isLoaded = resource is SceneResource { SceneLoadComplete: true };
                float seconds = World.Clock.RealTime - start;
                Log.Info($"----- LoadScene{sceneName}, useTime:{seconds}, isloaded:{isLoaded}");
                callback?.Invoke(resource);
            }
        );
    }

    /// <summary>Unloads a scene and forgets the cached templates, except for global effects.</summary>
    public void ClearScene(Resource? resource)
    {
        // By name, since the scene may have been restarted as a new copy.
        foreach (Scene scene in World.Scenes.Where(scene => scene.Name == resource?.scene?.Name).ToArray())
            World.Unload(scene);
        templates.Clear();
        if (resource != null)
            resLoader.ClearScene(resource);
        ClearRuntimeAtlases();
        UnloadUnusedAssets();
    }

    /// <summary>How much of a scene is loaded, from 0 to 1.</summary>
    public float LoadProgress(Resource? resource) => resource?.LoadProgress() ?? 0f;

    /// <summary>Collects garbage, that of the scripts included.</summary>
    public void UnloadUnusedAssets() => GC.Collect();

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public void EnableSceneStaticBatching(bool enabled) { }
}
