namespace KvPackSystem;

/// <summary>A pack that resources depend on. Each of them holds a reference to it.</summary>
public sealed class ABDependency : ABFile
{
    public readonly List<Resource> resourceList = [];

    /// <param name="resource">The first resource that needs the pack, which is in the same folder.</param>
    public ABDependency(string bundleName, Resource resource)
    {
        abName = bundleName;
        abPath = ResourcePathUtil.GetDependencyPath(bundleName, resource);
    }

    public void AddResource(Resource resource)
    {
        if (resourceList.Contains(resource))
            return;
        refCount++;
        resourceList.Add(resource);
        ResourceManager.Trace?.Invoke(
            $"=== ABDependency.AddResource res:{resource} {this} {resourceList.Count} {abName}"
        );
    }

    public void RemoveResource(Resource resource) => resourceList.Remove(resource);

    public override void LoadABCompleted()
    {
        if (loadCompleted)
            return;
        base.LoadABCompleted();
        isLoading = false;
        loadCompleted = true;
        foreach (Resource resource in resourceList.ToArray())
            resource.DepLoadCompleted(this);
    }
}
