/*
 * Packs a handful of sources held in memory into a temporary folder and reads the packs back from
 * there. Each test may edit the sources and call Run again, which returns the packs written by
 * that run and notes how many were removed. This shows how sources are grouped, what a repeated
 * run leaves alone and how errors name their source.
 */
using System.Text;
using Engine;

public class PackingTests : IDisposable
{
    private readonly string output = Directory.CreateTempSubdirectory("packing").FullName;

    /// <summary>
    /// Maps the path of each source to its text. The template of Big Hero names Sword, which is
    /// what makes one pack depend on another.
    /// </summary>
    private readonly Dictionary<string, string> sources = new()
    {
        ["character/Big Hero/Body.material.json"] = """{ "shader": "Painted" }""",
        ["character/Big Hero/Big Hero.template.json"] = """/* heavy */ { "children": [ { "template": "Sword" } ] }""",
        ["character/Sword.template.json"] = "{}",
        ["character/Sword.txt"] = "sharp",
        ["common/words/deep/Title.txt"] = "Hello",
    };

    private int removed;

    public void Dispose() => Directory.Delete(output, recursive: true);

    /// <summary>The names of the packs that were written.</summary>
    private string[] Run()
    {
        // A new object for each run carries over no fields from the last one, so a repeated run
        // has to judge by what lies in the output folder.
        var packing = new Packing(output, [new DataConverter(), new FileConverter()]);
        packing.Run(
            sources.Select(source => new SourceFile(
                source.Key,
                source.Value,
                () => Encoding.UTF8.GetBytes(source.Value)
            ))
        );
        removed = packing.Removed;
        return [.. packing.Written.Select(path => Path.GetRelativePath(output, path).Replace('\\', '/'))];
    }

    private Pack Open(string pack) => Pack.Open(Path.Combine(output, pack));

    [Fact]
    public void Sources_become_packs_by_folder_with_the_main_asset_first()
    {
        // A folder inside character makes one pack, and loose files that share a name make
        // another. Names become lower case, with an underscore for the space.
        Assert.Equal(["character/big_hero.ab", "character/sword.ab", "common/words.ab"], Run());

        Assert.Equal(
            [("template", "Big Hero"), ("material", "Body")],
            Open("character/big_hero.ab").Files.Select(file => (file.Kind, file.Name))
        );
        Assert.Equal(
            [("template", "Sword"), ("text", "Sword")],
            Open("character/sword.ab").Files.Select(file => (file.Kind, file.Name))
        );
        // A folder further down makes no pack of its own but becomes part of the asset's name.
        Assert.Equal("deep/Title", Open("common/words.ab").Files[0].Name);
        // The manifest is in a pack named after its folder, which Run doesn't list among the
        // written ones.
        PackManifest manifest = PackManifest.Read(Open("character/character").Files[0]);
        Assert.Equal(["sword.ab"], manifest.AllDependencies("big_hero.ab"));
        Assert.Empty(manifest.AllDependencies("sword.ab"));
    }

    [Fact]
    public void Texts_lose_the_byte_order_mark_that_editors_write()
    {
        const char Mark = '\uFEFF';
        sources["common/some/a.txt"] = $"{Mark}text";
        sources["common/some/b.shader"] = $"{Mark}shader";
        sources["common/some/c.template.json"] = $"{Mark}{{}}";
        Run();
        Assert.Equal(
            ["text", "shader", "{}"],
            Open("common/some.ab").Files.Select(static file => Encoding.UTF8.GetString(file.ReadBytes()))
        );
    }

    [Fact]
    public void Only_what_changed_is_written_again()
    {
        Run();
        Assert.Empty(Run());

        sources["common/words/deep/Title.txt"] = "Welcome";
        sources.Remove("character/Sword.txt");
        sources.Remove("character/Sword.template.json");
        // The pack of the hero isn't written again although the one it depended on is gone. Only
        // the manifest loses that dependency, as checked below.
        Assert.Equal(["common/words.ab"], Run());
        Assert.False(File.Exists(Path.Combine(output, "character/sword.ab")));
        Assert.Equal(1, removed);
        Assert.Empty(PackManifest.Read(Open("character/character").Files[0]).AllDependencies("big_hero.ab"));

        // The sources are unchanged here, so the run has to look at the pack itself to notice the
        // damage.
        File.WriteAllText(Path.Combine(output, "common/words.ab"), "damaged");
        Assert.Equal(["common/words.ab"], Run());
    }

    /// <summary>
    /// In the first case the line begins with seven characters, name in quotes and a space, so the
    /// faulty 1 is in column 8. The last case adds a second text called Sword, and there the error
    /// names a pack and not the source.
    /// </summary>
    [Theory]
    [InlineData("common/a.template.json", "{\n\"name\" 1 }", "common/a.template.json", "line 2, column 8: ")]
    [InlineData("common/a.mystery", "", "common/a.mystery")]
    [InlineData("common/again/Sword.txt", "", "common/again.ab")]
    public void A_wrong_source_is_named(string path, string text, string named, string fault = "")
    {
        sources[path] = text;
        // The second round makes sure that a failed run leaves nothing behind that lets the same
        // wrong source pass the next time.
        for (int i = 0; i < 2; i++)
        {
            Exception error = Assert.ThrowsAny<Exception>(Run);
            // The error may arrive inside an AggregateException or bare. The cast fails the test
            // if it is of another kind.
            var wrong = (SourceException)((error as AggregateException)?.InnerException ?? error);
            Assert.EndsWith(named, wrong.File.Replace('\\', '/'));
            Assert.Contains(fault, wrong.Message);
        }
    }
}
