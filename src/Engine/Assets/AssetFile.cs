namespace Engine;

/// <summary>An asset as it lies in a pack. It becomes an object when it is first asked for.</summary>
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

    /// <summary>It can't be had: what stands in its place, if anything, stays.</summary>
    internal bool IsMissing { get; set; }

    /// <summary>Written in the format of our data, so that it may name others.</summary>
    internal bool IsData => Kind is Assets.SceneKind or Assets.TemplateKind or "data" or "material";

    internal bool IsAt(PackEntry place) => entry == place;

    /// <summary>The file's content, checked.</summary>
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
