using Engine;

namespace KvPackSystem;

/// <summary>Loads packs in the background, dependencies first, and unloads those without references.</summary>
public class ResourceLoader : Component
{
    private const int MaxLoadRequest = 100;
    private const int MaxRemovals = 20;
    private const float SweepInterval = 5f;

    private readonly Dictionary<(ResourceType, string), Resource> resources = [];
    private readonly Dictionary<ResourceType, PackManifest> manifests = [];

    // By their paths: files in two folders may have the same name.
    private readonly Dictionary<string, ABDependency> dependencies = [];
    private readonly Dictionary<string, PackRequest> requests = [];
    private readonly Queue<PackRequest> waiting = new();
    private readonly List<PackRequest> underWay = [];

    /// <summary>The records of all requested resources and of their dependencies, loaded or not.</summary>
    public IEnumerable<ABFile> Records => resources.Values.Concat<ABFile>(dependencies.Values);

    /// <summary>Calls back before it returns if the resource is loaded already.</summary>
    public virtual Resource? LoadResource(string name, ResourceType type, Action<Resource>? callback)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (resources.TryGetValue((type, name), out Resource? known))
        {
            known.AddLoadCompleteHandler(callback);
            return known;
        }
        Resource resource = CreateResource(name, type, callback);
        resources.Add((type, name), resource);
        LoadResource(resource);
        ResourceManager.Trace?.Invoke($"load resource:{name}, reference:{resource.refCount}");
        return resource;
    }

    public static Resource CreateResource(string name, ResourceType type, Action<Resource>? callback) =>
        type == ResourceType.Scene ? new SceneResource(name, callback) : new Resource(name, type, callback);

    public virtual void LoadResource(Resource resource)
    {
        if (!ResourcePathUtil.IsOurs(resource.abPath) || !File.Exists(resource.abPath))
        {
            // It may be in a pack with others, which are known from the start; if not, the callback finds no asset.
            resource.UseKnown();
            return;
        }
        LoadDependencies(resource);
        resource.LoadBundle();
    }

    public void LoadDependencies(Resource resource)
    {
        if (FindManifest(resource.type) is not { } manifest)
            return;
        foreach (string name in manifest.AllDependencies(resource.abName))
            LoadDependency(resource, name);
    }

    public void LoadDependency(Resource resource, string bundleName)
    {
        string path = ResourcePathUtil.GetDependencyPath(bundleName, resource);
        if (!dependencies.TryGetValue(path, out ABDependency? dependency))
        {
            dependency = new(bundleName, resource);
            dependencies.Add(path, dependency);
            dependency.LoadBundle();
        }
        resource.AddDependency(dependency);
    }

    /// <summary>Whether packs are waiting to be loaded.</summary>
    public bool HaveLoadBundleRequest() => waiting.Count > 0;

    /// <summary>Disposes a record, which also removes it from the loader.</summary>
    public void RemoveABFile(ABFile file) => file.Dispose();

    public void ClearScene(Resource resource)
    {
        ResourceManager.Trace?.Invoke("ClearScene");
        RemoveABFile(resource);
    }

    /// <summary>
    /// Disposes records without references, 20 at most. Dependencies that lose their last reference are disposed in the
    /// same call, up to that limit, otherwise in a later one.
    /// </summary>
    public void CheckUnusedBundles()
    {
        if (HaveLoadBundleRequest())
            return;
        List<ABFile> records = ListPool<ABFile>.Get();
        int removed = 0;
        int removedBefore;
        do
        {
            removedBefore = removed;
            records.Clear();
            foreach (Resource resource in resources.Values)
                records.Add(resource);
            foreach (ABDependency dependency in dependencies.Values)
                records.Add(dependency);
            foreach (ABFile record in records)
            {
                if (removed >= MaxRemovals || record.isLoading || !record.IsUnused())
                    continue;
                RemoveABFile(record);
                removed++;
            }
        } while (removed > removedBefore && removed < MaxRemovals);
        ListPool<ABFile>.Release(records);
    }

    /// <summary>Lets the next requests load everything anew. Assets stay with those who use them.</summary>
    internal void ForgetLoaded()
    {
        manifests.Clear();
        foreach (ABFile record in Records.Where(static record => record.loadCompleted).ToArray())
            record.Dispose();
    }

    /// <summary>The request for a file, made if there is none.</summary>
    internal PackRequest Request(string path)
    {
        if (requests.TryGetValue(path, out PackRequest? request))
            return request;
        requests.Add(path, request = new(path, this));
        waiting.Enqueue(request);
        return request;
    }

    /// <summary>Waits until a resource is loaded. Its callbacks run before this returns.</summary>
    internal void FinishNow(Resource resource)
    {
        foreach (ABFile file in resource.Needs)
            file.abRequest?.FinishNow();
    }

    /// <summary>Removes a request without users. If its file is being read, that goes on to the end.</summary>
    internal void Forget(PackRequest request)
    {
        requests.Remove(request.Path);
        request.Unload();
    }

    /// <summary>Removes a disposed record, so that the next request creates a new one.</summary>
    internal void Forget(ABFile file)
    {
        if (file is Resource resource && resources.GetValueOrDefault((resource.type, resource.resName)) == file)
            resources.Remove((resource.type, resource.resName));
        else if (dependencies.GetValueOrDefault(file.abPath) == file)
            dependencies.Remove(file.abPath);
    }

    protected override void OnCreated() => StartRepeating(CheckUnusedBundles, SweepInterval);

    protected override void OnFrame()
    {
        for (int i = 0; i < underWay.Count; i++)
        {
            PackRequest request = underWay[i];
            if (!request.IsRead)
                continue;
            underWay.RemoveAt(i--);
            if (request is { IsUsed: true, IsDone: false })
                request.Finish();
        }
        while (underWay.Count < MaxLoadRequest && waiting.TryDequeue(out PackRequest? next))
        {
            if (!next.IsUsed || next.IsDone)
                continue;
            next.Start();
            underWay.Add(next);
        }
    }

    protected override void OnDestroyed()
    {
        waiting.Clear();
        ForgetLoaded();
    }

    /// <summary>The dependencies of a type's packs, or null. An invalid manifest is tried again next time.</summary>
    private PackManifest? FindManifest(ResourceType type)
    {
        string folder = ResourcePathUtil.GetResFolderName(type);
        if (folder == "" || manifests.ContainsKey(type))
            return manifests.GetValueOrDefault(type);
        string path = ResourcePathUtil.GetResFullPath($"{folder}/{folder}", type);
        if (!ResourcePathUtil.IsOurs(path)) // A scene may have set the folder.
            return null;
        try
        {
            manifests.Add(type, PackManifest.Of(Pack.Open(path)));
        }
        catch (Exception exception)
            when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error(exception.Message);
        }
        return manifests.GetValueOrDefault(type);
    }
}
