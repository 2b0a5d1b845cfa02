using System.Text.Json;
using Engine;

/// <summary>Finds out which packs of a folder need which others.</summary>
internal static class Manifest
{
    public static void Write(string folder, Pack[] packs)
    {
        var owners = packs
            .SelectMany(pack => pack.Files.Select(file => (file.Name, Pack: Path.GetFileName(pack.Path))))
            .ToLookup(owner => owner.Name, owner => owner.Pack);
        var needs = packs.ToDictionary(pack => Path.GetFileName(pack.Path), pack => NeedsOf(pack, owners));
        Pack.Write(
            Path.Combine(folder, Path.GetFileName(folder)),
            "",
            [("manifest", PackManifest.AssetName, PackManifest.Write(needs))]
        );
    }

    /// <summary>A text in a data file that is the name of an asset elsewhere counts as a reference to it.</summary>
    private static string[] NeedsOf(Pack pack, ILookup<string, string> owners) =>
        [
            .. pack
                .Files.Select(file => file.ReadBytes())
                .Where(bytes => bytes.AsSpan().TrimStart(" \r\n\t"u8).StartsWith("{"u8))
                .SelectMany(TextsIn)
                .Distinct()
                .SelectMany(text => owners[text])
                .Distinct()
                .Where(other => other != Path.GetFileName(pack.Path))
                .Order(StringComparer.Ordinal),
        ];

    private static string[] TextsIn(byte[] json)
    {
        using var document = JsonDocument.Parse(json, Json.Format);
        return [.. Json.Texts(document.RootElement)];
    }
}
