using System.Text.Json;
using Engine;

/// <summary>Finds out which packs of a folder need which others.</summary>
internal static class Needs
{
    public static Dictionary<string, string[]> Of(Pack[] packs)
    {
        var owners = packs
            .SelectMany(pack => pack.Files.Select(file => (file.Name, Pack: Path.GetFileName(pack.Path))))
            .ToLookup(owner => owner.Name, owner => owner.Pack);
        return packs.ToDictionary(pack => Path.GetFileName(pack.Path), pack => Of(pack, owners));
    }

    /// <summary>A text in a data file, which begins with a brace, that is the name of an asset elsewhere counts as a reference to it.</summary>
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
