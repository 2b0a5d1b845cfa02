using Engine;

/// <summary>The base of a state machine and of everything that it consists of.</summary>
public abstract class AIComponent : Component
{
    /// <summary>What authors and log messages call the component.</summary>
    public string displayName;

    /// <summary>The id for authoring tools; -1 until <see cref="GetSaveID"/> assigns one.</summary>
    public int saveId = -1;

    /// <summary>
    /// Finds tagged objects. Triggers share the finder of their state, and states that of their machine, unless their
    /// own has custom tags.
    /// </summary>
    public TaggedObjectFinder objectFinder;

    private TaggedObjectFinder? sharedFinder;

    protected AIComponent()
    {
        displayName = DefaultDisplayName();
        objectFinder = CreateObjectFinder();
    }

    /// <summary>Whether it looks for objects with a finder of its own.</summary>
    public bool ownsObjectFinder => objectFinder != sharedFinder;

    public virtual TaggedObjectFinder CreateObjectFinder() => new();

    public virtual string DefaultDisplayName() => GetType().FullName!;

    public virtual string GetDisplayName() => displayName;

    public virtual void SetDisplayName(string name) => displayName = name;

    public int GetSaveID() => saveId = SaveIdDistributor.GetId(saveId);

    public void SetSaveID(int id)
    {
        saveId = id;
        SaveIdDistributor.SetId(id);
    }

    /// <summary>Takes over the owner's finder, unless the component's own has custom tags.</summary>
    protected void InitObjectFinder(TaggedObjectFinder offered)
    {
        // A finder that was taken over before may come from another state.
        if (!ownsObjectFinder || !objectFinder.useCustomTags)
            objectFinder = sharedFinder = offered;
    }
}
