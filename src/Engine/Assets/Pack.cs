using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>One asset's place in a pack.</summary>
/// <param name="Kind">What reads it, such as "texture" or "template".</param>
internal readonly record struct PackEntry(string Kind, string Name, long Offset, int Length, ulong Checksum);

/// <summary>
/// A file of assets. It begins with its length, then comes the table of contents with a checksum for every asset, then
/// the assets. The table is checked when the pack is opened, each asset when it is read.
/// </summary>
public sealed class Pack
{
    public const string Extension = ".ab";

    private const uint Mark = 0x4B_43_41_50; // "PACK"
    private const int Version = 1;
    private const int HeaderLength = 4 + 4 + 8 + 4 + 8;
    private const int LongestTable = 64 << 20;

    /// <summary>The file's bytes after <see cref="LoadAsync"/>; null when each asset is read from the disk.</summary>
    private byte[]? content;

    private Pack(string path, string stamp, IReadOnlyList<PackEntry> entries, byte[]? content)
    {
        Path = path;
        Stamp = stamp;
        this.content = content;
        Files = [.. entries.Select(entry => new AssetFile(this, entry))];
    }

    public string Path { get; }

    /// <summary>A hash of the sources: the packer rebuilds the pack when it has changed.</summary>
    public string Stamp { get; }

    /// <summary>The assets in their order; the first is the main one.</summary>
    public IReadOnlyList<AssetFile> Files { get; }

    /// <summary>The pack holds scenes, which are loaded by name, and no main asset.</summary>
    public bool IsScenePack => Files.Any(file => file.Kind == Assets.SceneKind);

    /// <summary>Reads the table of contents; each asset is read from the file when it is wanted.</summary>
    /// <exception cref="InvalidDataException">It isn't a whole pack.</exception>
    public static Pack Open(string path)
    {
        using FileStream file = File.OpenRead(path);
        return Read(path, file, content: null);
    }

    /// <summary>Reads the whole file in the background, so that no asset has to wait for the disk later.</summary>
    /// <param name="progress">Hears how much has been read, from 0 to 1, on the thread that reads.</param>
    /// <exception cref="InvalidDataException">It isn't a whole pack.</exception>
    public static Task<Pack> LoadAsync(string path, Action<float>? progress = null) =>
        Task.Run(() =>
        {
            const int Piece = 1 << 20;
            using FileStream file = File.OpenRead(path);
            var content = new byte[file.Length];
            for (int read = 0; read < content.Length; progress?.Invoke((float)read / content.Length))
            {
                int length = System.Math.Min(Piece, content.Length - read);
                file.ReadExactly(content, read, length);
                read += length;
            }
            return Read(path, new MemoryStream(content), content);
        });

    /// <summary>Writes a pack in one go: a reader sees the old file or the new one.</summary>
    public static void Write(string path, string stamp, IReadOnlyList<(string Kind, string Name, byte[] Bytes)> assets)
    {
        byte[] table = WriteTable(stamp, assets);
        string draft = path + ".draft";
        using (var writer = new BinaryWriter(File.Create(draft)))
        {
            writer.Write(Mark);
            writer.Write(Version);
            writer.Write(HeaderLength + table.Length + assets.Sum(asset => (long)asset.Bytes.Length));
            writer.Write(table.Length);
            writer.Write(Checksum(table));
            writer.Write(table);
            foreach ((_, _, byte[] bytes) in assets)
                writer.Write(bytes);
        }
        File.Move(draft, path, overwrite: true);
    }

    /// <summary>Frees the file's bytes. Assets that were made of them stay, and others are read from the disk again.</summary>
    public void Unload() => content = null;

    /// <summary>Takes over the bytes of the same file, loaded again.</summary>
    internal void TakeContent(Pack other) => content = other.content;

    internal byte[] Read(PackEntry entry)
    {
        byte[] bytes;
        if (content is { } loaded)
        {
            bytes = loaded.AsSpan((int)entry.Offset, entry.Length).ToArray();
        }
        else if (!File.Exists(Path))
        {
            throw new ExchangedPackException(Path); // An update lacks it.
        }
        else
        {
            bytes = new byte[entry.Length];
            using FileStream file = File.OpenRead(Path);
            file.Position = entry.Offset;
            file.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false);
        }
        if (Checksum(bytes) == entry.Checksum)
            return bytes;
        throw IsExchanged(entry) ? new ExchangedPackException(Path) : Refuse(Path, $"{entry.Name} is damaged");
    }

    /// <summary>The path now holds another valid pack, for example from an update.</summary>
    private bool IsExchanged(PackEntry entry)
    {
        try
        {
            return !Open(Path).Files.Any(file => file.IsAt(entry));
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException)
        {
            return false;
        }
    }

    public override string ToString() => Path;

    private static byte[] WriteTable(string stamp, IReadOnlyList<(string Kind, string Name, byte[] Bytes)> assets)
    {
        var table = new MemoryStream();
        using var writer = new BinaryWriter(table);
        writer.Write(stamp);
        writer.Write(assets.Count);
        foreach ((string kind, string name, byte[] bytes) in assets)
        {
            writer.Write(kind);
            writer.Write(name);
            writer.Write(bytes.Length);
            writer.Write(Checksum(bytes));
        }
        return table.ToArray();
    }

    private static Pack Read(string path, Stream file, byte[]? content)
    {
        try
        {
            using var reader = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
            if (reader.ReadUInt32() != Mark || reader.ReadInt32() != Version)
                throw Refuse(path, "it is no pack of this version");
            if (reader.ReadInt64() != file.Length)
                throw Refuse(path, "it is cut short or too long");
            int tableLength = reader.ReadInt32();
            ulong checksum = reader.ReadUInt64();
            if (tableLength is < 0 or > LongestTable || tableLength > file.Length - HeaderLength)
                throw Refuse(path, "its table of contents is damaged");
            byte[] table = reader.ReadBytes(tableLength);
            if (Checksum(table) != checksum)
                throw Refuse(path, "its table of contents is damaged");
            return ReadTable(path, table, file.Length, content);
        }
        catch (Exception exception) when (exception is IOException or FormatException)
        {
            throw Refuse(path, exception.Message);
        }
    }

    private static Pack ReadTable(string path, byte[] table, long fileLength, byte[]? content)
    {
        using var reader = new BinaryReader(new MemoryStream(table));
        string stamp = reader.ReadString();
        var entries = new List<PackEntry>();
        long offset = HeaderLength + table.Length;
        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            var entry = new PackEntry(
                reader.ReadString(),
                reader.ReadString(),
                offset,
                reader.ReadInt32(),
                reader.ReadUInt64()
            );
            offset += entry.Length;
            if (entry.Length < 0 || offset > fileLength)
                throw Refuse(path, "its table of contents is damaged");
            entries.Add(entry);
        }
        return new(path, stamp, entries, content);
    }

    private static ulong Checksum(ReadOnlySpan<byte> bytes) => BitConverter.ToUInt64(SHA256.HashData(bytes));

    private static InvalidDataException Refuse(string path, string why) => new($"The pack {path} can't be used: {why}");
}
