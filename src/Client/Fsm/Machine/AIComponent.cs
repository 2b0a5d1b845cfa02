using Engine;

/// <summary>The base of a state machine and of everything that it consists of.</summary>
public abstract class AIComponent : Component
{
    /// <summary>What authors and log messages call the component.</summary>
    public string displayName;

    /// <summary>The authoring tools' number for it; -1 until somebody asks.</summary>
    public int saveId = -1;

    /// <summary>
    /// Triggers look with their state's, and states with their machine's, unless they have one with tags of its own.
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

    /// <summary>Begins to look for objects with what the owner offers, unless it has something better.</summary>
    protected void InitObjectFinder(TaggedObjectFinder offered)
    {
        // What it took over before may have come from another state.
        if (!ownsObjectFinder || !objectFinder.useCustomTags)
            objectFinder = sharedFinder = offered;
    }
}
