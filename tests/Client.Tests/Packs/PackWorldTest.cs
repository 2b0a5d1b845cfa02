/*
 * Gives tests a world with its own temporary folder, in which they write the packs they need
 * before they load them. The constructor maps four resource types to folders and gives each an
 * empty manifest. Write and WriteManifest then add packs and dependencies below the content
 * folder, and Dispose removes it all.
 */
using System.Text;
using Engine;
using KvPackSystem;

/// <summary>A game whose packs lie in a folder of their own: atlases, characters, effects and scenes.</summary>
public abstract class PackWorldTest : WorldTest
{
    protected PackWorldTest()
        : base(new World { Paths = PathsIn(Directory.CreateTempSubdirectory("game").FullName) })
    {
        ClientStart.Prepare(World);
        ResourcePathUtil.Init(
            new()
            {
                configs =
                [
                    new() { resType = ResourceType.Atlas, bundleFolder = "atlas" },
                    new() { resType = ResourceType.Character, bundleFolder = "character" },
                    new() { resType = ResourceType.Effect, bundleFolder = "effect" },
                    new() { resType = ResourceType.Scene, bundleFolder = "scene" },
                ],
            }
        );
        // A test that needs dependencies writes the folder's manifest again, before its first load
        // from there.
        foreach (string folder in (string[])["atlas", "character", "effect", "scene"])
            WriteManifest(folder, []);
    }

    protected static ResourceManager Resources => ResourceManager.Instance;

    public override void Dispose()
    {
        // The base class ends first, and only then is the folder deleted. The parent of the
        // program folder is the whole temporary folder, with the personal data in it.
        base.Dispose();
        Directory.Delete(Path.GetDirectoryName(World.Paths.Program)!, recursive: true);
    }

    /// <summary>Writes a pack with one asset, by default a template.</summary>
    protected string Write(string path, string name, string kind = "template", string content = "{}")
    {
        string file = PathOf(path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Pack.Write(file, content, [(kind, name, Encoding.UTF8.GetBytes(content))]);
        return file;
    }

    /// <summary>
    /// The manifest is a pack named like its folder, such as character/character. The keys are file
    /// names of packs, and the values are the packs that each one needs.
    /// </summary>
    protected void WriteManifest(string folder, Dictionary<string, string[]> needs)
    {
        Directory.CreateDirectory(PathOf(folder));
        Pack.Write(PathOf($"{folder}/{folder}"), "", [("manifest", PackManifest.AssetName, PackManifest.Write(needs))]);
    }

    protected string PathOf(string path) => Path.Combine(World.Paths.Content, path);

    /// <summary>
    /// It is static because it runs for the base constructor's argument, before the instance can be
    /// used.
    /// </summary>
    private static GamePaths PathsIn(string folder) =>
        new(Path.Combine(folder, "program"), Path.Combine(folder, "personal"));
}
