namespace KvPackSystem;

/// <summary>Something out of the packs that was asked for.</summary>
public class Resource : ABFile
{
    public ResourceType type { get; }

    public Resource(string name, ResourceType type)
    {
        resName = name;
        this.type = type;
    }

    public float LoadProgress() => GetProgress();
}
