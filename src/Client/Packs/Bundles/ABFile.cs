using System.Collections;
using Engine;

namespace KvPackSystem;

/// <summary>A request for one pack, with the references that keep it loaded. Coroutines can wait for it.</summary>
public abstract class ABFile : IEnumerator
{
    private List<WeakReference<EngineObject>>? references;
    private EngineObject? ownMainObject;

    public string resName = "";
    public string abPath = "";
    public string abName = "";

    /// <summary>Shared by all requests for the file; null before loading and after <see cref="Dispose"/>.</summary>
    public PackRequest? abRequest { get; private set; }

    public bool isLoading;

    /// <summary>Whether the file and all its dependencies have been loaded.</summary>
    public bool loadCompleted;

    /// <summary>Whether the file itself has been loaded.</summary>
    public bool loadABCompleted;
    public int refCount;
    public float minLifeTime = 5f;
    public Action<ABFile>? onBundleLoaded;
    public Action<ABFile>? onUnloaded;

    /// <summary>The last copy that <see cref="GetObject"/> made.</summary>
    public SceneObject? gameObject;

    /// <summary>The file's first asset, which is its main one. Null until it is loaded, and for scenes.</summary>
    public virtual EngineObject? mainObject
    {
        get
        {
            if (!ownMainObject.IsAlive() && abRequest?.Pack is { IsScenePack: false, Files: [var first, ..] })
                ownMainObject = World.Current.Assets.Load(first);
            return ownMainObject.OrNone();
        }
        set => ownMainObject = value;
    }

    object? IEnumerator.Current => null;

    /// <summary>False after <see cref="Dispose"/> as well, so that no coroutine waits for ever.</summary>
    bool IEnumerator.MoveNext() => isLoading;

    void IEnumerator.Reset() { }

    public void LoadBundle() => LoadBundle(abPath);

    /// <summary>Begins to load it, unless that was done before.</summary>
    public void LoadBundle(string path)
    {
        if (isLoading || loadABCompleted)
            return;
        abPath = path;
        isLoading = true;
        abRequest = ResourceManager.Instance.resLoader.Request(path);
        abRequest.AddUser(this);
        if (abRequest.IsDone)
            LoadABCompleted();
    }

    public bool IsDone() => loadABCompleted || abRequest is { IsDone: true };

    /// <summary>A new copy of the template. If the file has none, the previous copy or null.</summary>
    public SceneObject? GetObject() => gameObject = (mainObject as SceneObject)?.Copy() ?? gameObject.OrNone();

    public void Retain() => refCount++;

    public virtual void Release() => refCount = Math.Max(0, refCount - 1);

    /// <summary>Keeps the file loaded until the owner is destroyed, or releases it.</summary>
    public void Retain(EngineObject? owner)
    {
        if (owner == null)
            throw new ArgumentNullException(nameof(owner), "Please set the user!");
        references ??= ListPool<WeakReference<EngineObject>>.Get();
        if (!references.Exists(reference => reference.TryGetTarget(out EngineObject? known) && known == owner))
            references.Add(new(owner));
    }

    public void Release(EngineObject? owner)
    {
        references?.RemoveAll(reference => reference.TryGetTarget(out EngineObject? known) && known == owner);
        if (references is not { Count: > 0 })
            gameObject = null;
    }

    /// <summary>Removes the references of destroyed owners. Returns whether any are left.</summary>
    internal bool UpdateReference()
    {
        references?.RemoveAll(static reference =>
            !reference.TryGetTarget(out EngineObject? known) || known.IsDestroyed
        );
        return references is { Count: > 0 };
    }

    public virtual bool IsUnused() => loadCompleted && refCount < 1 && !UpdateReference();

    public virtual float GetProgress() => abRequest?.Progress ?? 0f;

    /// <summary>Called when the file itself has been read, or can't be.</summary>
    public virtual void LoadABCompleted()
    {
        loadABCompleted = true;
        Guard.Tell(onBundleLoaded, this);
        ResourceManager.Trace?.Invoke($"LoadABCompleted:{this}");
    }

    /// <summary>Stops using the file, which is unloaded when it has no other user. Assets taken from it stay.</summary>
    internal void UnloadBundle()
    {
        if (abRequest is not { } request)
            return;
        ResourceManager.Trace?.Invoke($"----- ABFile.UnloadBundle:{this}");
        abRequest = null;
        request.RemoveUser(this);
    }

    public virtual void Dispose()
    {
        ResourceManager.Trace?.Invoke($"Dispose:{this}");
        UnloadBundle();
        if (references != null)
            ListPool<WeakReference<EngineObject>>.Release(references);
        references = null;
        isLoading = loadCompleted = loadABCompleted = false;
        Living<ResourceManager>.Instance?.resLoader.Forget(this);
        Guard.Tell(onUnloaded, this);
    }

    public override string ToString() =>
        $"{GetType().Name} abName:{abName}, refCount:{refCount}, isLoading:{isLoading},"
        + $"loadABCompleted:{loadABCompleted}, loadCompleted:{loadCompleted}";
}
