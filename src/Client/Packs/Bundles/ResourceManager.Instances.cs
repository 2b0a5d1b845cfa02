using System.Runtime.CompilerServices;
using Engine;

namespace KvPackSystem;

// Creating objects from templates.
public partial class ResourceManager
{
    private const string GrayShader = "Unlit/Transparent Colored Gray";
    private const string AtlasHome = "RuntimeAtlases";

    /// <summary>The resource that each object was created from.</summary>
    private readonly ConditionalWeakTable<SceneObject, Resource> origins = [];
    private readonly Dictionary<string, SceneObject> runtimeAtlases = [];

    public Resource? LoadUI(string name, Action<SceneObject?>? callback) =>
        PreloadUI(name, (_, made) => callback?.Invoke(made));

    public Resource? PreloadUI(string name, Action<Resource, SceneObject?>? callback)
    {
        float start = World.Clock.RealTime;
        return LoadResource(
            name,
            ResourceType.UI,
            resource =>
            {
                Trace?.Invoke($"----- LoadUI {name},{World.Clock.RealTime - start}");
                callback?.Invoke(resource, CreateGameObject(resource));
            }
        );
    }

    public Resource? LoadUIEquipment(string name, Action<SceneObject?>? callback) =>
        LoadInstance(name, ResourceType.UIEquipment, callback);

    public Resource? LoadStoreyMap(string name, Action<SceneObject?>? callback) =>
        LoadInstance(name, ResourceType.StoreyMap, callback);

    public SceneObject? CreateGameObject(Resource resource)
    {
        SceneObject? made = resource.GetObject();
        if (made == null)
            Log.Error($"-----ResourceManger.CreateGameObject Failed to load resourceName: {resource.resName}");
        else
            origins.TryAdd(made, resource);
        return made;
    }

    /// <summary>Releases the resource that an object was created from.</summary>
    /// <param name="force">Destroys the object, too.</param>
    public void Unload(SceneObject? obj, bool force)
    {
        if (obj == null)
            return;
        if (origins.TryGetValue(obj, out Resource? resource))
        {
            resource.Release(obj);
            origins.Remove(obj);
            Log.Info($"-----ResourceManger.Unload resourceName:{resource.resName}");
        }
        if (force)
            obj.Destroy();
    }

    /// <summary>A grey copy of an atlas, made once for each name.</summary>
    /// <param name="callback">Gets null if there is no such atlas.</param>
    public void CreateRuntimeAtlas(string atlasName, string rawAtlasName, Action<SceneObject?>? callback)
    {
        if (FindRuntimeAtlas(atlasName) is { } known)
            Guard.Tell(callback, known);
        else
            LoadAtlas(
                rawAtlasName,
                template =>
                    callback?.Invoke(
                        FindRuntimeAtlas(atlasName)
                            ?? (template?.GetComponent<Atlas>() is { } raw ? MakeGray(atlasName, raw) : null)
                    )
            );
    }

    public void ClearRuntimeAtlases()
    {
        foreach (SceneObject atlas in runtimeAtlases.Values)
            atlas.Destroy();
        runtimeAtlases.Clear();
    }

    /// <summary>Creates a character in the room's scene, from the pool of creatures if there is one.</summary>
    /// <param name="ignoreCache">Makes no difference: a loaded template is always used.</param>
    public void CreateCharacter(int playerID, string name, bool ignoreCache, Action<SceneObject?>? callback) =>
        LoadCharacter(
            name,
            (SceneObject? template) =>
            {
                SceneObject? pooled = World
                    .Pools.Find(PoolKey.CREATURE)
                    ?.Spawn(template, Vector3.Zero, Quaternion.Identity);
                CreateCharacter(null, pooled ?? template, pooled != null, callback, playerID, name);
            }
        );

    /// <param name="resource">The resource to create the character from; if it is null, the template is copied.</param>
    /// <param name="isPoolObj">Whether the template is an object from a pool, to be used as it is.</param>
    public void CreateCharacter(
        Resource? resource,
        SceneObject? template,
        bool isPoolObj,
        Action<SceneObject?>? callback,
        int playerID,
        string name
    )
    {
        SceneObject? made =
            isPoolObj ? template
            : resource != null ? CreateGameObject(resource)
            : template.OrNone()?.Copy();
        if (made != null)
        {
            made.Name = $"{name}({playerID})";
            RoomStatic.AttachToScene(made);
        }
        Guard.Tell(callback, made);
    }

    private Resource? LoadInstance(string name, ResourceType type, Action<SceneObject?>? callback) =>
        LoadResource(name, type, resource => callback?.Invoke(CreateGameObject(resource)));

    private SceneObject? FindRuntimeAtlas(string name) => runtimeAtlases.GetValueOrDefault(name).OrNone();

    private SceneObject MakeGray(string name, Atlas raw)
    {
        var made = new SceneObject(name);
        runtimeAtlases[name] = made;
        RoomStatic.AttachToScene(made, AtlasHome);
        Atlas gray = made.AddComponent<Atlas>();
        gray.Material = raw.SpriteMaterial.Copy();
        gray.Material.Shader = World.Assets.Find<Shader>(GrayShader)!;
        gray.Sprites = raw.Sprites;
        gray.PixelSize = raw.PixelSize;
        gray.Replacement = raw.Replacement;
        return made;
    }
}
