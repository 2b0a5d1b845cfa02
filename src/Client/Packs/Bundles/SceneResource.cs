using Engine;

namespace KvPackSystem;

/// <summary>A scene from the packs, which is loaded beside the present ones.</summary>
public class SceneResource(string name, Action<Resource>? callback = null)
    : Resource(name, ResourceType.Scene, callback)
{
    private Task<Scene>? loading;

    /// <summary>Whether the scene is loaded.</summary>
    public bool SceneLoadComplete => scene is { IsLoaded: true };

    public override EngineObject? mainObject => null;

    public override void CheckLoadCompleted()
    {
        if (loadingDepCount == 0 && loadABCompleted && !loadCompleted && loading == null)
            LoadScene();
    }

    /// <summary>Loads the first scene of the file. If there is none, callbacks get a record without a scene.</summary>
    public async void LoadScene()
    {
        World world = World.Current;
        string? sceneName = abRequest is { } request
            ? request.Pack?.Files.FirstOrDefault(static file => file.Kind == Assets.SceneKind)?.Name
            : world.Assets.SceneNames.FirstOrDefault(known => known == resName);
        if (sceneName == null)
        {
            Log.Error($"{abPath} holds no scene \"{resName}\"");
            LoadComplete();
            return;
        }
        Task<Scene> mine = loading = world.LoadSceneAsync(sceneName);
        Scene? loaded = null;
        try
        {
            loaded = await mine;
        }
        catch (DataException exception)
        {
            Log.Error(exception.Message);
        }
        if (loading != mine) // Disposed meanwhile.
        {
            if (loaded != null)
                world.Unload(loaded);
            return;
        }
        scene = loaded;
        UnloadBundle();
        LoadComplete();
    }

    public override void Dispose()
    {
        loading = null;
        base.Dispose();
    }
}
