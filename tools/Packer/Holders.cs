using System.Text.Json;
using KvPackSystem;

/// <summary>The configuration's files, and all scripts, which the game wants at once: they lie in one asset each.</summary>
internal static class Holders
{
    private const string Configuration = "config/";
    private const string Scripts = "lua/scripts/";

    /// <summary>Puts the holders in the place of what they hold.</summary>
    public static IEnumerable<SourceFile> Gather(SourceFile[] files)
    {
        SourceFile[] configuration = [.. files.Where(file => file.Path.StartsWith(Configuration))];
        SourceFile[] scripts = [.. files.Where(file => file.Path.StartsWith(Scripts))];
        return files
            .Except(configuration)
            .Except(scripts)
            .Concat([
                Hold("config/config", "ConfigHolder", configuration, DescribeConfiguration),
                // A device with 32 bits asks for the first.
                Hold("lua/lua", "LuaHolder", scripts, DescribeScript),
                Hold("lua/lua64", "LuaHolder", scripts, DescribeScript),
            ]);
    }

    private static SourceFile Hold(string path, string type, SourceFile[] files, Func<SourceFile, object> describe) =>
        new(
            $"{path}.data.json",
            string.Join(' ', files.Select(static file => $"{file.Path} {file.Stamp}")),
            () =>
                JsonSerializer.SerializeToUtf8Bytes(
                    new { type = $"{nameof(KvPackSystem)}.{type}", fileInfos = files.Select(describe) }
                )
        );

    private static object DescribeConfiguration(SourceFile file) =>
        new
        {
            fileName = NameOf(file, Configuration),
            fileType = file.Extension switch
            {
                ".csv" => "Csv",
                ".json" => "Json",
                _ => "Txt",
            },
            content = ConfigScrambling.Apply(file.Extension == ".json" ? ReadJson(file) : file.Read()),
        };

    /// <summary>Without comments and spaces.</summary>
    private static byte[] ReadJson(SourceFile file)
    {
        try
        {
            using var document = JsonDocument.Parse(file.Read(), Json.Format);
            return JsonSerializer.SerializeToUtf8Bytes(document);
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{file.Path}: {exception.Message}", exception);
        }
    }

    private static object DescribeScript(SourceFile file) =>
        new { fileName = NameOf(file, Scripts), content = file.Read() };

    /// <summary>"config/proto/dictionary.json" is known as "proto.dictionary".</summary>
    private static string NameOf(SourceFile file, string folder) =>
        Path.ChangeExtension(file.Path[folder.Length..], null).Replace('/', '.');
}
