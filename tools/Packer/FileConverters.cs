using System.Text.Json;

/// <summary>"Arena.scene.json" is of kind "scene" and goes into its pack as it stands; the game reads it.</summary>
public sealed class DataConverter : IConverter
{
    public bool Accepts(SourceFile file) => file.Extension.EndsWith(".json") && file.Extension != ".json";

    public IEnumerable<PackedAsset> Convert(SourceFile file)
    {
        byte[] text = file.Read();
        CheckSyntax(text);
        yield return new(file.Extension.Split('.')[1], file.AssetName, text);
    }

    private static void CheckSyntax(byte[] text)
    {
        try
        {
            using var document = JsonDocument.Parse(text, Json.Format);
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException(exception.Message, exception);
        }
    }
}

/// <summary>Files that the game reads as they are.</summary>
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
        [new(Kinds[file.Extension], file.AssetName, file.Read())];
}
