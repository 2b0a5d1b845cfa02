namespace Engine;

/// <summary>Settings and other data in a file of their own, to which several components can refer by name.</summary>
public abstract class DataAsset : EngineObject
{
    [NotData]
    public string Name { get; set; } = "";

    public override string ToString() => Name;
}
