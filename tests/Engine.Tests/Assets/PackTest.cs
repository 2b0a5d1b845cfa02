/*
 * Gives tests a temporary folder and turns short strings into packs in it. AddPack writes a pack
 * with WritePack, opens it and adds it to the test's World. On disposal the world goes first and
 * then the folder with all its packs.
 */
using System.Text;
using Engine;

/// <summary>A test that writes packs into a folder of its own.</summary>
public abstract class PackTest : WorldTest
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("packs").FullName;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(Folder, recursive: true);
    }

    /// <summary>Assets are given as "kind name: text".</summary>
    protected string WritePack(string name, params string[] assets)
    {
        string path = Path.Combine(Folder, name + Pack.Extension);
        // A name may hold a folder, as "mods/hero" does, and that folder must exist before
        // writing.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        Pack.Write(path, "", [.. assets.Select(Parse)]);
        return path;
    }

    protected void AddPack(string name, params string[] assets) => World.Assets.Add(Pack.Open(WritePack(name, assets)));

    private static (string, string, byte[]) Parse(string asset)
    {
        string[] parts = asset.Split(' ', 2);
        // The first ": " ends the name, so the text may hold more of them: "text a: b: c" gives
        // "text", "a" and "b: c".
        int colon = parts[1].IndexOf(": ", StringComparison.Ordinal);
        return (parts[0], parts[1][..colon], Encoding.UTF8.GetBytes(parts[1][(colon + 2)..]));
    }
}
