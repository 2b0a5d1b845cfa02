using System.Collections;
using Engine;

namespace KvPackSystem;

/// <summary>One file of the packs for one who needs it, and who holds it. A routine can wait for it.</summary>
public abstract class ABFile : IEnumerator
{
    private List<WeakReference<EngineObject>>? references;
    private EngineObject? ownMainObject;

    public string resName = "";
    public string abPath = "";
    public string abName = "";

    /// <summary>Shared by all who need the same file; null before loading and after <see cref="Dispose"/>.</summary>
    public PackRequest? abRequest { get; private set; }

    public bool isLoading;

    /// <summary>The file and all that it needs are there.</summary>
    public bool loadCompleted;

    /// <summary>The file itself is there.</summary>
    public bool loadABCompleted;
    public int refCount;
    public float minLifeTime = 5f;
    public Action<ABFile>? onBundleLoaded;
    public Action<ABFile>? onUnloaded;

    /// <summary>The last copy that <see cref="GetObject"/> made.</summary>
    public SceneObject? gameObject;

    /// <summary>What the file was made for: its first asset. Null while it isn't there, and for scenes.</summary>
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

    /// <summary>Nobody waits for what has ended: it won't come any more.</summary>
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

    /// <summary>A new copy of the template; null where the file holds none.</summary>
    public SceneObject? GetObject() => gameObject = (mainObject as SceneObject)?.Copy() ?? gameObject.OrNone();

    public void Retain() => refCount++;

    public virtual void Release() => refCount = Math.Max(0, refCount - 1);

    /// <summary>Holds it for as long as the owner lives.</summary>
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

    /// <summary>Forgets owners who are gone; whether any are left.</summary>
    internal bool UpdateReference()
    {
        references?.RemoveAll(static reference =>
            !reference.TryGetTarget(out EngineObject? known) || known.IsDestroyed
        );
        return references is { Count: > 0 };
    }

    public virtual bool IsUnused() => loadCompleted && refCount < 1 && !UpdateReference();

    public virtual float GetProgress() => abRequest?.Progress ?? 0f;

    /// <summary>The file itself was read, or can't be.</summary>
    public virtual void LoadABCompleted()
    {
        loadABCompleted = true;
        Guard.Tell(onBundleLoaded, this);
        ResourceManager.Trace?.Invoke($"LoadABCompleted:{this}");
    }

    /// <summary>Lets go of the file, which goes with the last one who needs it. Assets taken from it stay.</summary>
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
