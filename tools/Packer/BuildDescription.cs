using System.Security.Cryptography;
using System.Xml.Linq;

/// <summary>
/// Describes a folder of packs for updaters: "version.xml", and lists of the files with their lengths and checksums.
/// Scenes have a separate list.
/// </summary>
/// <param name="root">The folder that has the folder "android".</param>
public sealed class BuildDescription(string root)
{
    public const string Platform = "android";
    public const string VersionFile = "version.xml";
    public const string FileList = "filelist.txt";
    public const string SceneList = "scene.txt";

    private const int Full = 1;

    public string SceneFolder { get; } = Path.Combine(root, Platform, "scene");

    public bool Exists => File.Exists(Path.Combine(root, VersionFile));

    /// <param name="main">The version. Builds that differ in its first part need different programs.</param>
    /// <param name="full">The version as players see it.</param>
    /// <param name="time">The time of the build; the latest build is used.</param>
    /// <param name="more">Additional attributes, or replacements for the default ones.</param>
    public void Write(string main, string full, DateTimeOffset time, params (string Name, object Value)[] more)
    {
        string[] files = Directory.GetFiles(Path.Combine(root, Platform), "*", SearchOption.AllDirectories);
        ILookup<bool, string> isScene = files.ToLookup(file =>
            file.StartsWith(SceneFolder + Path.DirectorySeparatorChar)
        );
        WriteList(Path.Combine(root, FileList), root, isScene[false]);
        if (Directory.Exists(SceneFolder))
            WriteList(Path.Combine(SceneFolder, SceneList), SceneFolder, isScene[true]);

        var build = new XElement("build");
        build.SetAttributeValue("Time", time.ToString("u"));
        build.SetAttributeValue("TimeStamp", time.ToUnixTimeSeconds());
        build.SetAttributeValue("MainVersion", main);
        build.SetAttributeValue("FullVersion", full);
        build.SetAttributeValue("PackageMode", Full);
        foreach ((string name, object value) in more)
            build.SetAttributeValue(name, value);
        File.WriteAllText(Path.Combine(root, VersionFile), new XElement("version", build).ToString());
    }

    /// <summary>A file's line in a list.</summary>
    public static string LineOf(string folder, string file)
    {
        using FileStream content = File.OpenRead(file);
        string name = Path.GetRelativePath(folder, file).Replace('\\', '/');
        return $"{name}|{content.Length}|{Convert.ToHexStringLower(MD5.HashData(content))}";
    }

    private static void WriteList(string path, string folder, IEnumerable<string> files) =>
        File.WriteAllLines(
            path,
            files
                .Where(file => file != path)
                .Order(StringComparer.Ordinal)
                .AsParallel()
                .AsOrdered()
                .Select(file => LineOf(folder, file))
        );
}
