/*
 * Checks which content changes the digest that SharedContent makes. MakeDigest writes a pack with
 * a single entry, adds the folder to the world's assets and returns the digest. The tests compare
 * digests with each other and never with a fixed value, since the world's own content goes into
 * them as well.
 */
using System.Text;
using Engine;

/// <summary>The digest of all that must be the same for all players of a battle.</summary>
public sealed class SharedContentTests : WorldTest
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("content");

    public override void Dispose()
    {
        base.Dispose();
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData("common/food", "template", true)]
    [InlineData("scene/glade", "scene", true)]
    [InlineData("lua/lua64", "data", true)]
    [InlineData("character/fighters", "clip", true)]
    [InlineData("character/fighters", "mesh", false)]
    [InlineData("scene/glade", "texture", false)]
    [InlineData("common/sounds", "text", false)]
    [InlineData("ui/battle", "template", false)]
    public void Only_what_the_simulation_reads_counts(string pack, string kind, bool counts)
    {
        string summer = MakeDigest(pack, kind, "summer");
        // The same text must give the same digest even though the pack was written anew; otherwise
        // the comparison below would prove nothing.
        Assert.Equal(summer, MakeDigest(pack, kind, "summer"));
        // Only the text of the entry differs here. A clip in character/fighters changes the
        // digest, a mesh in the same pack does not.
        Assert.Equal(counts, summer != MakeDigest(pack, kind, "winter"));
    }

    [Fact]
    public void Other_code_counts_as_well()
    {
        string digest = SharedContent.MakeDigest(World.Assets);
        // The packs stay as they are, so the added assembly alone has to change the digest.
        World.Types.Add(typeof(SharedContentTests).Assembly);
        Assert.NotEqual(digest, SharedContent.MakeDigest(World.Assets));
    }

    private string MakeDigest(string pack, string kind, string text)
    {
        string path = Path.Combine(folder.FullName, pack + Pack.Extension);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        Pack.Write(path, "", [(kind, "Something", Encoding.UTF8.GetBytes(text))]);
        // The pack was overwritten at the same path, so the folder is added again before the
        // digest is made.
        World.Assets.AddPacks(folder.FullName);
        return SharedContent.MakeDigest(World.Assets);
    }
}
