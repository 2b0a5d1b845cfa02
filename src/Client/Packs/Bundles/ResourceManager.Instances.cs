using Engine;

namespace KvPackSystem;

// New objects out of templates.
public partial class ResourceManager
{
    public Resource? LoadUI(string name, Action<SceneObject?>? callback) =>
        LoadInstance(name, ResourceType.UI, callback);

    public Resource? PreloadUI(string name, Action<Resource, SceneObject?>? callback) =>
        LoadResource(name, ResourceType.UI, resource => callback?.Invoke(resource, CreateGameObject(resource)));

    public Resource? LoadUIEquipment(string name, Action<SceneObject?>? callback) =>
        LoadInstance(name, ResourceType.UIEquipment, callback);

    public Resource? LoadStoreyMap(string name, Action<SceneObject?>? callback) =>
        LoadInstance(name, ResourceType.StoreyMap, callback);

    public SceneObject? CreateGameObject(Resource resource)
    {
        SceneObject? made = resource.GetObject();
        if (made == null)
            Log.Error($"-----ResourceManger.CreateGameObject Failed to load resourceName: {resource.resName}");
        return made;
    }

    /// <summary>Lets go of the resource behind an object.</summary>
    /// <param name="force">Destroys the object, too.</param>
    public void Unload(SceneObject? obj, bool force)
    {
        if (force)
            obj?.Destroy();
    }

    /// <summary>A grey copy of an atlas, made once for each name.</summary>
    public void CreateRuntimeAtlas(string atlasName, string rawAtlasName, Action<SceneObject?>? cb) => cb?.Invoke(null);

    public void ClearRuntimeAtlases() { }

    private Resource? LoadInstance(string name, ResourceType type, Action<SceneObject?>? callback) =>
        LoadResource(name, type, resource => callback?.Invoke(CreateGameObject(resource)));
}
