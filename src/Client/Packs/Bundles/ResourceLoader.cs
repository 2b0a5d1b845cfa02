using Engine;

namespace KvPackSystem;

/// <summary>
/// Loads files of the packs in the background, those first that others need, and lets go of what nobody holds any more.
/// </summary>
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

    /// <summary>All records that were asked for or are needed, loaded or not.</summary>
    public IEnumerable<ABFile> Records => resources.Values.Concat<ABFile>(dependencies.Values);

    /// <summary>Who asks for something that is there is answered before the call returns.</summary>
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
        if (!File.Exists(resource.abPath))
        {
            // It may lie in a file with others, all of which are known from the start; if not, the answer is nothing.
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

    /// <summary>Whether files wait for their turn.</summary>
    public bool HaveLoadBundleRequest() => waiting.Count > 0;

    /// <summary>Ends a record and forgets it.</summary>
    public void RemoveABFile(ABFile file) => file.Dispose();

    public void ClearScene(Resource resource)
    {
        ResourceManager.Trace?.Invoke("ClearScene");
        RemoveABFile(resource);
    }

    /// <summary>
    /// Ends some records that nobody holds. What only they needed goes at once, too, if there are few; the rest has to wait
    /// for the next time.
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

    /// <summary>Other files have come in the place of those that were known.</summary>
    internal void ForgetManifests() => manifests.Clear();

    /// <summary>The request for a file, made if there is none.</summary>
    internal PackRequest Request(string path)
    {
        if (requests.TryGetValue(path, out PackRequest? request))
            return request;
        requests.Add(path, request = new(path, this));
        waiting.Enqueue(request);
        return request;
    }

    /// <summary>Nobody needs a file any more. One that is being read keeps its place until that is over.</summary>
    internal void Forget(PackRequest request)
    {
        requests.Remove(request.Path);
        request.Unload();
    }

    /// <summary>A record has ended: the next one who asks gets a new one.</summary>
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
            if (request.IsUsed)
                request.Finish();
        }
        while (underWay.Count < MaxLoadRequest && waiting.TryDequeue(out PackRequest? next))
        {
            if (!next.IsUsed)
                continue;
            next.Start();
            underWay.Add(next);
        }
    }

    protected override void OnDestroyed()
    {
        waiting.Clear();
        foreach (ABFile record in Records.Where(static record => record.loadCompleted).ToArray())
            record.Dispose();
    }

    /// <summary>What the files of a type need; null when nobody says. It is read once, or tried again when it can't be.</summary>
    private PackManifest? FindManifest(ResourceType type)
    {
        string folder = ResourcePathUtil.GetResFolderName(type);
        if (folder == "" || manifests.ContainsKey(type))
            return manifests.GetValueOrDefault(type);
        string path = ResourcePathUtil.GetResFullPath($"{folder}/{folder}", type);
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
