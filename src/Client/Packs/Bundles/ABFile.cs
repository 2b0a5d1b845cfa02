using Engine;

namespace KvPackSystem;

/// <summary>One file of the packs, and who holds it.</summary>
public class ABFile
{
    private readonly List<WeakReference<EngineObject>> references = [];

    public string resName = "";
    public string abPath = "";
    public string abName = "";
    public bool isLoading;

    /// <summary>The file and all that it needs are there.</summary>
    public bool loadCompleted;
    public bool loadABCompleted;
    public int refCount;
    public float minLifeTime = 5f;

    /// <summary>The last copy that <see cref="GetObject"/> made.</summary>
    public SceneObject? gameObject;

    public virtual EngineObject? mainObject { get; set; }

    /// <summary>A new copy of the template; null where the file holds none.</summary>
    public SceneObject? GetObject() => gameObject = (mainObject.OrNone() as SceneObject)?.Copy() ?? gameObject;

    public void Retain() => refCount++;

    public virtual void Release() => refCount = Math.Max(0, refCount - 1);

    /// <summary>Holds it for as long as the owner lives.</summary>
    public void Retain(EngineObject owner)
    {
        if (!references.Exists(reference => reference.TryGetTarget(out EngineObject? known) && known == owner))
            references.Add(new(owner));
    }

    public void Release(EngineObject owner)
    {
        references.RemoveAll(reference => !reference.TryGetTarget(out EngineObject? known) || known == owner);
        if (references.Count == 0)
            gameObject = null;
    }

    /// <summary>Forgets owners who are gone; whether any are left.</summary>
    public bool UpdateReference()
    {
        references.RemoveAll(static reference => !reference.TryGetTarget(out EngineObject? known) || known.IsDestroyed);
        return references.Count > 0;
    }

    public virtual bool IsUnused() => loadCompleted && refCount < 1 && !UpdateReference();

    public virtual float GetProgress() => loadCompleted ? 1f : 0f;

    public virtual void UnloadBundle() { }
}
