using System.Text.Json;
using Engine;

/// <summary>Determines the dependencies between the packs of a folder.</summary>
internal static class Needs
{
    public static Dictionary<string, string[]> Of(Pack[] packs)
    {
        var owners = packs
            .SelectMany(pack => pack.Files.Select(file => (file.Name, Pack: Path.GetFileName(pack.Path))))
            .ToLookup(owner => owner.Name, owner => owner.Pack);
        return packs.ToDictionary(pack => Path.GetFileName(pack.Path), pack => Of(pack, owners));
    }

    /// <summary>Data files begin with a brace; any string there that names an asset elsewhere is a reference.</summary>
    private static string[] Of(Pack pack, ILookup<string, string> owners) =>
        [
            .. pack
                .Files.Select(file => file.ReadBytes())
                .Where(bytes => bytes is [(byte)'{', ..])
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
