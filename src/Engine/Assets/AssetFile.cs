namespace Engine;

/// <summary>An asset as it lies in a pack. It becomes an object when it is first asked for.</summary>
public sealed class AssetFile
{
    private readonly Pack? pack;
    private readonly PackEntry entry;

    internal AssetFile(Pack pack, PackEntry entry)
        : this(entry.Kind, entry.Name)
    {
        this.pack = pack;
        this.entry = entry;
    }

    /// <summary>For one that was made while the game runs.</summary>
    internal AssetFile(string kind, string name)
    {
        Kind = kind;
        Name = name;
    }

    public string Kind { get; }
    public string Name { get; }

    internal EngineObject? Asset { get; set; }
    internal bool IsLoading { get; set; }

    /// <summary>It can't be had: what stands in its place, if anything, stays.</summary>
    internal bool IsMissing { get; set; }

    /// <summary>The file's content, checked.</summary>
    /// <exception cref="InvalidDataException">The pack is damaged.</exception>
    public byte[] ReadBytes() => pack?.Read(entry) ?? [];

    public override string ToString() => pack == null ? Name : $"{Path.GetFileName(pack.Path)}/{Name}.{Kind}";
}
