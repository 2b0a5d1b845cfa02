using Engine;

/// <summary>The base of a state machine and of everything that it consists of.</summary>
public abstract class AIComponent : Component
{
    /// <summary>What authors and log messages call the component.</summary>
    public string displayName;

    /// <summary>The authoring tools' number for it; -1 until somebody asks.</summary>
    public int saveId = -1;

    /// <summary>Has no effect: the game doesn't look for objects by tags of their own.</summary>
    [Unread]
    public TaggedObjectFinder objectFinder = new();

    protected AIComponent() => displayName = DefaultDisplayName();

    public virtual string DefaultDisplayName() => GetType().FullName!;

    public virtual string GetDisplayName() => displayName;

    public virtual void SetDisplayName(string name) => displayName = name;

    public int GetSaveID() => saveId = SaveIdDistributor.GetId(saveId);

    public void SetSaveID(int id)
    {
        saveId = id;
        SaveIdDistributor.SetId(id);
    }
}

[Data]
public class TaggedObjectFinder
{
    public bool useCustomTags;
}
