namespace Engine;

/// <summary>An entry of a pack. The asset is created from it on first use.</summary>
public sealed class AssetFile
{
    private readonly Pack? pack;
    private readonly PackEntry entry;
    private byte[]? bytesAhead;

    internal AssetFile(Pack pack, PackEntry entry)
        : this(entry.Kind, entry.Name)
    {
        this.pack = pack;
        this.entry = entry;
    }

    /// <summary>An asset that was made while the game runs, without a file.</summary>
    internal AssetFile(string kind, string name)
    {
        Kind = kind;
        Name = name;
    }

    public string Kind { get; }
    public string Name { get; }

    /// <summary>The file of the pack in which it lies; empty for one that was made while the game runs.</summary>
    public string PackPath => pack?.Path ?? "";

    /// <summary>The checksum of the file's bytes, without reading them.</summary>
    public ulong Checksum => entry.Checksum;

    internal EngineObject? Asset { get; set; }
    internal bool IsLoading { get; set; }

    /// <summary>Loading failed or there is no such file; <see cref="Asset"/> is then the stand-in, or null.</summary>
    internal bool IsMissing { get; set; }

    /// <summary>Written in our JSON data format, so it may refer to other assets by name.</summary>
    internal bool IsData => Kind is Assets.SceneKind or Assets.TemplateKind or "data" or "material";

    internal bool IsAt(PackEntry place) => entry == place;

    /// <summary>The file's content, after its checksum was verified.</summary>
    /// <exception cref="InvalidDataException">The pack is damaged.</exception>
    public byte[] ReadBytes() => Interlocked.Exchange(ref bytesAhead, null) ?? pack?.Read(entry) ?? [];

    /// <summary>Reads it for the next <see cref="ReadBytes"/>, on any thread. Null when that is going to fail.</summary>
    internal byte[]? TryReadAhead()
    {
        try
        {
            return bytesAhead = pack?.Read(entry);
        }
        catch (Exception exception)
            when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    internal void ForgetBytes() => bytesAhead = null;

    public override string ToString() => pack == null ? Name : $"{Path.GetFileName(pack.Path)}/{Name}.{Kind}";
}
