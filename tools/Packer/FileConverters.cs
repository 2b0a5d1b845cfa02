/*
 * Turns source files into packed assets, the kind of which follows from the extension.
 * DataConverter takes double extensions such as ".scene.json", FileConverter the single ones in
 * its table, plain ".json" included, so the two don't accept the same file. Call Accepts before
 * Convert, which relies on its answer.
 */
using System.Text.Json;
using Engine;

/// <summary>Packs data files without comments and spaces. "Arena.scene.json" is of kind "scene".</summary>
public sealed class DataConverter : IConverter
{
    public bool Accepts(SourceFile file) => file.Extension.EndsWith(".json") && file.Extension != ".json";

    public IEnumerable<PackedAsset> Convert(SourceFile file)
    {
        try
        {
            using var document = JsonDocument.Parse(file.ReadText(), Json.Format);
            // Splitting ".scene.json" gives "", "scene" and "json", so the kind is at index 1.
            return [new(file.Extension.Split('.')[1], file.AssetName, JsonSerializer.SerializeToUtf8Bytes(document))];
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException(exception.Describe(), exception);
        }
    }
}

/// <summary>Packs files as they are.</summary>
public sealed class FileConverter : IConverter
{
    private static readonly Dictionary<string, string> Kinds = new()
    {
        [".txt"] = "text",
        [".csv"] = "text",
        [".json"] = "text",
        [".lua"] = "text",
        [".bytes"] = "text",
        [".shader"] = "shader",
        [".png"] = "texture",
        [".wav"] = "sound",
        [".ttf"] = "font",
    };

    public bool Accepts(SourceFile file) => Kinds.ContainsKey(file.Extension);

    public IEnumerable<PackedAsset> Convert(SourceFile file) =>
        [new(Kinds[file.Extension], file.AssetName, IsText(file) ? file.ReadText() : file.Read())];

    /// <summary>
    /// Files with ".bytes" are of kind "text" but may hold binary data, so they are read raw.
    /// </summary>
    private static bool IsText(SourceFile file) =>
        Kinds[file.Extension] is "text" or "shader" && file.Extension != ".bytes";
}
