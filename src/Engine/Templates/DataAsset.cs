namespace Engine;

/// <summary>Settings and other data in a file of their own, which components refer to by name and share.</summary>
public abstract class DataAsset : EngineObject
{
    [NotData]
    public string Name { get; set; } = "";

    public override string ToString() => Name;
}
