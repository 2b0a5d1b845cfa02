/*
 * Builds the update by copying the game's platform folder into the target. Files that aren't packs
 * are copied as they are; packs are written anew with another stamp, and the arena's template gets
 * the bytes of the snowy one. At the end the description with the new version is written.
 */
using System.Xml.Linq;
using Engine;

namespace Updates;

/// <summary>An update for the built game that covers the arena with snow and changes every pack.</summary>
internal static class Winter
{
    private const string Version = "1.1.0";
    private const string Summer = "Arena";
    private const string Snow = "ArenaSnow";

    /// <param name="built">The game's folder.</param>
    /// <param name="target">The folder for the update's files.</param>
    public static void Make(string built, string target)
    {
        DateTimeOffset now = DateTimeOffset.UtcNow.AddMinutes(1); // Later than a game that was built just now.
        string source = Path.Combine(built, BuildDescription.Platform);
        byte[] snow = ReadTemplate(Path.Combine(source, "scene", "snow" + Pack.Extension), Snow);
        foreach (string file in Directory.GetFiles(source, "*", SearchOption.AllDirectories))
        {
            // Relative to the game's folder, not to the source, so that the platform's folder is
            // kept in the path.
            string copy = Path.Combine(target, Path.GetRelativePath(built, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            if (Path.GetExtension(file) != Pack.Extension)
            {
                File.Copy(file, copy, overwrite: true);
                continue;
            }
            // The time is added to the stamp, so that packs with unchanged files differ too.
            Pack pack = Pack.Open(file);
            Pack.Write(
                copy,
                $"{pack.Stamp} {now}",
                [.. pack.Files.Select(each => (each.Kind, each.Name, IsArena(each) ? snow : each.ReadBytes()))]
            );
        }
        // The main version is taken over from the built game.
        string main = (string)
            XElement
                .Load(Path.Combine(built, BuildDescription.VersionFile))
                .Elements()
                .First()
                .Attribute("MainVersion")!;
        new BuildDescription(target).Write(main, Version, now);
    }

    /// <summary>
    /// The kind is compared too, so another asset named "Arena" keeps its bytes.
    /// </summary>
    private static bool IsArena(AssetFile file) => file is { Kind: "template", Name: Summer };

    private static byte[] ReadTemplate(string pack, string name) =>
        Pack.Open(pack).Files.First(file => file.Kind == "template" && file.Name == name).ReadBytes();
}
