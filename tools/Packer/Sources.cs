/// <summary>A file in content/, or one that art code generates as if it were there.</summary>
/// <param name="Path">Below content/, with '/' between its parts: "character/hero/Hero.template.json".</param>
/// <param name="Stamp">A text that changes whenever the contents change.</param>
public sealed record SourceFile(string Path, string Stamp, Func<byte[]> Read)
{
    private static ReadOnlySpan<byte> ByteOrderMark => [0xEF, 0xBB, 0xBF];

    private readonly string[] steps = Path.Split('/');

    public string FileName => steps[^1];

    /// <summary>The top folder, which is the kind of resource.</summary>
    public string Folder => steps[0];

    /// <summary>The name of the pack for the file: the second folder, or the file itself if there is none.</summary>
    public string PackName => steps.Length > 2 ? steps[1] : BaseName(steps[1]);

    /// <summary>The name that the game finds it by: its path inside the pack without extensions.</summary>
    public string AssetName =>
        string.Join('/', steps.Skip(steps.Length > 2 ? 2 : 1).SkipLast(1).Append(BaseName(FileName)));

    /// <summary>Such as ".png", or with a kind ".template.json". Points before that belong to the name.</summary>
    public string Extension => FileName[BaseName(FileName).Length..].ToLowerInvariant();

    /// <summary>Reads a text without the byte order mark that spreadsheets and some editors write.</summary>
    public byte[] ReadText()
    {
        byte[] content = Read();
        return content.AsSpan().StartsWith(ByteOrderMark) ? content[ByteOrderMark.Length..] : content;
    }

    private static string BaseName(string fileName)
    {
        string name = System.IO.Path.GetFileNameWithoutExtension(fileName);
        return fileName.EndsWith(".json", StringComparison.OrdinalIgnoreCase)
            ? System.IO.Path.GetFileNameWithoutExtension(name)
            : name;
    }
}

/// <summary>An asset to be written to a pack.</summary>
/// <param name="Kind">Names the reader in the game; see the engine's <c>Assets</c>.</param>
public readonly record struct PackedAsset(string Kind, string Name, byte[] Bytes);

/// <summary>Turns one kind of source file into assets.</summary>
public interface IConverter
{
    bool Accepts(SourceFile file);

    /// <exception cref="InvalidDataException">The file is wrong; the message needn't name it.</exception>
    IEnumerable<PackedAsset> Convert(SourceFile file);
}

/// <summary>Generates source files by code. They are only generated again when the packer's code has changed.</summary>
public interface IGenerator
{
    IEnumerable<(string Path, Func<byte[]> Make)> Files { get; }
}
