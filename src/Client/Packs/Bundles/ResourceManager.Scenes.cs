using Engine;

namespace KvPackSystem;

// Scenes, which take with them what only they needed.
public partial class ResourceManager
{
    /// <summary>Adds a scene to those that are loaded.</summary>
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

    /// <summary>Leaves a scene. Templates are loaded anew from now on, except for global effects.</summary>
    public void ClearScene(Resource? resource)
    {
        // It may have begun anew, as another copy.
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

    /// <summary>Frees the memory of what nobody uses any more, scripts included.</summary>
    public void UnloadUnusedAssets() => GC.Collect();

    /// <summary>Scripts call it; there is nothing to do.</summary>
    public void EnableSceneStaticBatching(bool enabled) { }
}
