/*
 * Replaces the files under the two folders by three made ones and passes the others through.
 * Gather sorts the files, Hold makes a combined file from a group, and a describing function turns
 * each member into an entry of its list. The contents are read when the combined file is, not
 * while gathering.
 */
using System.Text.Json;
using Engine;
using KvPackSystem;

/// <summary>Combines configuration files and scripts into one asset each, since all are loaded at once.</summary>
internal static class Holders
{
    private const string Configuration = "config/";
    private const string Scripts = "lua/scripts/";

    /// <summary>Replaces the single files by the combined ones.</summary>
    public static IEnumerable<SourceFile> Gather(SourceFile[] files)
    {
        SourceFile[] configuration = [.. files.Where(file => file.Path.StartsWith(Configuration))];
        SourceFile[] scripts = [.. files.Where(file => file.Path.StartsWith(Scripts))];
        return files
            .Except(configuration)
            .Except(scripts)
            .Concat([
                Hold("config/config", "ConfigHolder", configuration, DescribeConfiguration),
                // Loaded on 32-bit devices.
                Hold("lua/lua", "LuaHolder", scripts, DescribeScript),
                Hold("lua/lua64", "LuaHolder", scripts, DescribeScript),
            ]);
    }

    /// <summary>
    /// The ending ".data.json" makes DataConverter pack the result as kind "data". The joined paths
    /// and stamps change when a file is added, removed or altered, which marks the combined file as
    /// changed too.
    /// </summary>
    private static SourceFile Hold(string path, string type, SourceFile[] files, Func<SourceFile, object> describe) =>
        new(
            $"{path}.data.json",
            string.Join(' ', files.Select(static file => $"{file.Path} {file.Stamp}")),
            () =>
                JsonSerializer.SerializeToUtf8Bytes(
                    new { type = $"{nameof(KvPackSystem)}.{type}", fileInfos = files.Select(describe) }
                )
        );

    /// <summary>
    /// The property names become the keys in the JSON, so renaming one changes the format.
    /// "config/a.csv" and "config/a.json" both get the name "a" and differ in fileType alone.
    /// </summary>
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
            content = ConfigScrambling.Apply(file.Extension == ".json" ? ReadJson(file) : file.ReadText()),
        };

    /// <summary>Reads a file and removes comments and spaces.</summary>
    private static byte[] ReadJson(SourceFile file)
    {
        try
        {
            using var document = JsonDocument.Parse(file.ReadText(), Json.Format);
            return JsonSerializer.SerializeToUtf8Bytes(document);
        }
        catch (JsonException exception)
        {
            // Names the file, because the combined asset wouldn't show which of its members is
            // broken.
            throw new InvalidDataException($"{file.Path}: {exception.Describe()}", exception);
        }
    }

    /// <summary>
    /// Scripts go in as text, without the scrambling that configuration gets.
    /// </summary>
    private static object DescribeScript(SourceFile file) =>
        new { fileName = NameOf(file, Scripts), content = file.ReadText() };

    /// <summary>The name of a file: "proto.dictionary" for "config/proto/dictionary.json".</summary>
    private static string NameOf(SourceFile file, string folder) =>
        Path.ChangeExtension(file.Path[folder.Length..], null).Replace('/', '.');
}
