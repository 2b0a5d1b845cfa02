/*
 * Checks that packs survive a round trip, that damaged ones are refused and that exchanged ones
 * are told apart from them. The tests write files with WritePack and open them with Pack; the last
 * one goes through World.Assets to read a PackManifest and asks it for dependencies.
 */
using Engine;

public class PackTests : PackTest
{
    [Fact]
    public async Task A_pack_gives_back_what_was_written_from_disk_and_from_memory()
    {
        string path = WritePack("hero", "template Hero: {}", "text notes/first: Grüße");
        var progress = new List<float>();
        Task<Pack> loading = Pack.LoadAsync(path, progress.Add);
        WaitUntil(() => loading.IsCompleted);

        foreach (Pack pack in new[] { Pack.Open(path), await loading })
        {
            Assert.Equal(
                [("template", "Hero"), ("text", "notes/first")],
                pack.Files.Select(file => (file.Kind, file.Name))
            );
            // The five letters take seven bytes in UTF-8, so a length counted in letters would
            // show here.
            Assert.Equal("Grüße"u8.ToArray(), pack.Files[1].ReadBytes());
            Assert.False(pack.IsScenePack);
        }
        Assert.Equal(1f, progress[^1]);
    }

    [Fact]
    public void Every_cut_and_every_changed_byte_is_noticed()
    {
        string path = WritePack("small", "text a: some words", "text b: more");
        byte[] whole = File.ReadAllBytes(path);

        for (int length = 0; length < whole.Length; length++)
            AssertRefused(whole[..length]);
        AssertRefused([.. whole, 0]);
        for (int i = 0; i < whole.Length; i++)
        {
            byte[] changed = [.. whole];
            // Flips one bit, so the byte surely differs from what was written.
            changed[i] ^= 0x10;
            AssertRefused(changed);
        }

        void AssertRefused(byte[] content)
        {
            File.WriteAllBytes(path, content);
            var error = Assert.Throws<InvalidDataException>(() =>
            {
                // Damage may show on opening or not until a file is read, so both happen inside
                // the check. Assert.Throws wants this exact type, and an ExchangedPackException
                // would fail it.
                foreach (AssetFile file in Pack.Open(path).Files)
                    file.ReadBytes();
            });
            Assert.StartsWith($"The pack {path} can't be used: ", error.Message);
        }
    }

    [Theory]
    [InlineData("text a: some words", "text b: others")]
    [InlineData("text a: short")]
    public void A_pack_that_was_replaced_while_it_was_open_is_not_taken_for_a_damaged_one(params string[] others)
    {
        Pack open = Pack.Open(WritePack("hero", "text x: first", "text a: and some more words"));
        WritePack("hero", others);
        // The list of files is that of the opened pack, so index 1 holds even where the new pack
        // has a single asset.
        Assert.Throws<ExchangedPackException>(() => open.Files[1].ReadBytes());
        // A pack that is gone counts as exchanged too.
        File.Delete(open.Path);
        Assert.Throws<ExchangedPackException>(() => open.Files[1].ReadBytes());
    }

    [Fact]
    public void A_manifest_lists_all_that_a_pack_needs_in_order()
    {
        byte[] manifest = PackManifest.Write(
            new Dictionary<string, string[]>
            {
                ["hero.ab"] = ["sword.ab", "cloth.ab"],
                ["sword.ab"] = ["metal.ab", "hero.ab"],
                ["cloth.ab"] = [],
            }
        );
        AddPack("hero", $"manifest {PackManifest.AssetName}: {System.Text.Encoding.UTF8.GetString(manifest)}");
        PackManifest read = World.Assets.Find<PackManifest>(PackManifest.AssetName)!;

        // Goes in depth: sword.ab, then its metal.ab, then cloth.ab. The circle from sword.ab back
        // to hero.ab neither runs on for ever nor lists hero.ab among its own needs, and metal.ab
        // needs no row of its own.
        Assert.Equal(["sword.ab", "metal.ab", "cloth.ab"], read.AllDependencies("hero.ab"));
        Assert.Empty(read.AllDependencies("cloth.ab"));
        Assert.Empty(read.AllDependencies("stranger.ab"));

        // Each name needs the next, "0" needs "1" and so on to "100000". A walk that called itself
        // for each link would risk running out of stack.
        const int Long = 100_000;
        var row = new PackManifest("", Enumerable.Range(0, Long).ToDictionary(i => $"{i}", i => new[] { $"{i + 1}" }));
        Assert.Equal(Long, row.AllDependencies("0").Count);
    }
}
