using Engine;

namespace KvPackSystem;

/// <summary>A resource that was requested from the packs.</summary>
public class Resource : ABFile
{
    private readonly List<ABDependency> dependencies = [];
    private Action<Resource>? loadCompleteHandlers;
    private bool isKnown;

    public Resource(string name, ResourceType type, Action<Resource>? callback = null)
    {
        resName = name;
        this.type = type;
        loadCompleteHandlers = callback;
        abName = ResourcePathUtil.GetResAssetBundleName(this);
        abPath = ResourcePathUtil.GetMainResFullPath(this);
    }

    public ResourceType type { get; }

    /// <summary>The scene that a <see cref="SceneResource"/> has loaded.</summary>
    public Scene? scene { get; protected set; }

    /// <summary>The number of dependencies that aren't loaded yet.</summary>
    public int loadingDepCount { get; private set; }

    /// <summary>All files that have to be loaded, its own last.</summary>
    internal ABFile[] Needs => [.. dependencies, this];

    public override EngineObject? mainObject
    {
        get => isKnown ? FindKnown() : base.mainObject;
        set => base.mainObject = value;
    }

    /// <summary>Calls back before it returns if the resource is loaded already.</summary>
    public void AddLoadCompleteHandler(Action<Resource>? callback)
    {
        if (callback == null)
            return;
        loadCompleteHandlers += callback;
        if (loadCompleted)
            LoadComplete();
    }

    public void AddDependency(ABDependency dependency)
    {
        dependencies.Add(dependency);
        dependency.AddResource(this);
        if (!dependency.loadCompleted)
            loadingDepCount++;
        ResourceManager.Trace?.Invoke(
            $"AddDependency: loadingDepCount {loadingDepCount} {abName} depName: {dependency.abName}"
        );
    }

    public void DepLoadCompleted(ABFile dependency)
    {
        loadingDepCount = Math.Max(0, loadingDepCount - 1);
        ResourceManager.Trace?.Invoke(
            $"DepLoadCompleted: loadingDepCount {loadingDepCount} {abName} depName {dependency.abName}"
        );
        CheckLoadCompleted();
    }

    public override void LoadABCompleted()
    {
        base.LoadABCompleted();
        ResourceManager.Trace?.Invoke($"LoadABCompleted: loadingDepCount {loadingDepCount} {abName}");
        CheckLoadCompleted();
    }

    public virtual void CheckLoadCompleted()
    {
        if (loadingDepCount == 0 && loadABCompleted && !loadCompleted)
            LoadComplete();
    }

    /// <summary>Calls all waiting callbacks, each once.</summary>
    public void LoadComplete()
    {
        isLoading = false;
        loadCompleted = true;
        ResourceManager.Trace?.Invoke($"LoadComplete {this}");
        Action<Resource>? waiting = loadCompleteHandlers;
        loadCompleteHandlers = null;
        Guard.Tell(waiting, this);
    }

    /// <summary>From 0 to 1: the file itself counts one half, its dependencies the other.</summary>
    public float LoadProgress()
    {
        if (loadCompleted)
            return 1f;
        float needed =
            dependencies.Count == 0 ? 0f : dependencies.Average(static dependency => dependency.GetProgress());
        return (GetProgress() + needed) / 2f;
    }

    /// <summary>Also calls the callbacks that still wait; they find no asset in the resource.</summary>
    public override void Dispose()
    {
        base.Dispose();
        foreach (ABDependency dependency in dependencies)
        {
            dependency.Release();
            dependency.RemoveResource(this);
        }
        dependencies.Clear();
        loadingDepCount = 0;
        Action<Resource>? waiting = loadCompleteHandlers;
        loadCompleteHandlers = null;
        Guard.Tell(waiting, this);
    }

    public override string ToString() => $"{base.ToString()} resType:{type}";

    /// <summary>For a resource without a file of its own, from a pack with others or created at run time.</summary>
    internal void UseKnown()
    {
        isKnown = isLoading = true;
        LoadABCompleted();
    }

    private EngineObject? FindKnown() =>
        type switch
        {
            ResourceType.Config or ResourceType.Lua => World.Current.Assets.Find<DataAsset>(resName),
            ResourceType.Sonant => World.Current.Assets.Find<TextAsset>(resName),
            _ => World.Current.Assets.Find<SceneObject>(resName),
        };
}
