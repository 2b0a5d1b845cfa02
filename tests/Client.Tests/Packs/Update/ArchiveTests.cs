/*
 * Checks the packing and unpacking of archives, and the small helpers for addresses and sizes.
 * Each test works in a temporary folder, where Zip writes an archive with predictable bytes.
 * Damaged, absent or locked archives must give false or an empty result, and never files outside
 * the target folder.
 */
using System.IO.Compression;
using KvPackSystem;

public sealed class ArchiveTests : IDisposable
{
    private readonly string home = Directory.CreateTempSubdirectory("archive").FullName;
    /// <summary>
    /// UnZip adds the bytes it has written to the first element, which a caller can read as
    /// progress.
    /// </summary>
    private readonly int[] written = [0];

    public void Dispose() => Directory.Delete(home, recursive: true);

    private string At(string name) => Path.Combine(home, name);

    private string Zip(params (string Name, int Length)[] entries)
    {
        using ZipArchive archive = System.IO.Compression.ZipFile.Open(At("a.zip"), ZipArchiveMode.Create);
        foreach ((string name, int length) in entries)
        {
            using Stream entry = archive.CreateEntry(name, CompressionLevel.NoCompression).Open();
            // Byte i is the low byte of i squared, so three bytes are 0, 1, 4. Without
            // compression, an entry takes as much room in the archive as its length says.
            entry.Write(Enumerable.Range(0, length).Select(static i => (byte)(i * i)).ToArray());
        }
        return At("a.zip");
    }

    [Fact]
    public void Folders_and_files_come_out_and_nothing_leaves_the_folder()
    {
        string archive = Zip(("a/", 0), ("a/small", 10), ("../evil", 3), ("..\\\\evil", 3), ("big", 5000));
        // Entries that point out of the folder are passed over without making the whole a failure.
        // Their 3 bytes each aren't counted either, which leaves 10 + 5000.
        Assert.True(ZipHelper.UnZip(archive, At("out"), null, written));
        Assert.Equal(5010, written[0]);
        Assert.Equal((10, 5000), (new FileInfo(At("out/a/small")).Length, new FileInfo(At("out/big")).Length));
        Assert.Empty(Directory.GetFiles(home, "*evil*", SearchOption.AllDirectories));
    }

    [Fact]
    public void A_cut_archive_gives_what_came_before()
    {
        string archive = Zip(("first", 3000), ("second", 3000));
        // The last 2000 bytes hold the archive's directory and much of the second entry. The first
        // can therefore only come out if the entries are read from the front.
        using (FileStream file = File.OpenWrite(archive))
            file.SetLength(file.Length - 2000);
        Assert.False(ZipHelper.UnZip(archive, At("out"), null, written));
        Assert.Equal(3000, new FileInfo(At("out/first")).Length);
        Assert.False(ZipHelper.UnZip(At("nothing"), At("elsewhere"), null, written));
        // An absent archive is noticed before the target folder is made.
        Assert.False(Directory.Exists(At("elsewhere")));
        Assert.False(ZipHelper.UnZip(archive, At("out/first"), null, written)); // A file, and no folder.
    }

    [Fact]
    public void An_entry_goes_by_its_exact_name()
    {
        string archive = Zip(("list.txt", 3));
        Assert.Equal([0, 1, 4], ZipHelper.Entry2Buffer(archive, "list.txt", null));
        // The case of the name counts, and an entry or archive that isn't there gives an empty
        // array instead of null.
        Assert.Empty(ZipHelper.Entry2Buffer(archive, "List.txt", null));
        Assert.Empty(ZipHelper.Entry2Buffer(At("nothing"), "list.txt", null));
    }

    [Fact]
    public void What_is_packed_can_be_unpacked_with_its_password_only()
    {
        Directory.CreateDirectory(At("in/deep"));
        File.WriteAllText(At("in/deep/word"), "secret");
        // With includeRoot the entries begin with the folder's own name, hence out/in/deep/word
        // below.
        Assert.True(ZipHelper.ZipDirectory(At("in"), At("b.zip"), includeRoot: true, "open"));
        Assert.True(ZipHelper.UnZip(At("b.zip"), At("out"), "open", written));
        Assert.Equal("secret", File.ReadAllText(At("out/in/deep/word")));
        Assert.False(ZipHelper.UnZip(At("b.zip"), At("other"), "wrong", written));

        ResourceUtil.CompressFileLZMA(At("in/deep/word"), At("word.lzma"));
        ResourceUtil.DecompressFileLZMA(At("word.lzma"), At("word"));
        Assert.Equal("secret", File.ReadAllText(At("word")));
    }

    [Fact]
    public void Without_the_program_that_packs_a_folder_nobody_takes_it_for_packed()
    {
        string? path = Environment.GetEnvironmentVariable("PATH");
        // The test's folder holds no programs, so the packer can't be found. PATH belongs to the
        // whole process and must be restored even if the check fails.
        Environment.SetEnvironmentVariable("PATH", home);
        try
        {
            Assert.Throws<IOException>(() => ResourceUtil.SevenZipFolder(home, At("a.7z")));
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", path);
        }
    }

    /// <summary>
    /// Empty parts add no slash, and slashes around a part are dropped, so "a/" alone gives "a". A
    /// part that is only a slash counts at the end, where it gives "a/", but not at the start.
    /// </summary>
    [Theory]
    [InlineData("a/b/c", "a/b/", "/c/")]
    [InlineData("a", "a/")]
    [InlineData("http://x/y", "http://x/", "", "y")]
    [InlineData("a/", "a", "/")]
    [InlineData("a", "/", "a")]
    public void Addresses_are_joined_with_one_slash(string expected, params string[] parts) =>
        Assert.Equal(expected, ResourceUtil.CombineUrl(parts));

    /// <summary>
    /// Each unit is 1024 of the one before, so 1536 is 1.50KB. PB is the last unit, which is why 2
    /// to the power of 60 stays 1024.00PB.
    /// </summary>
    [Theory]
    [InlineData(0, "0.00B")]
    [InlineData(1023, "1023.00B")]
    [InlineData(1536, "1.50KB")]
    [InlineData(1L << 60, "1024.00PB")]
    public void Sizes_are_written_for_people(double size, string expected) =>
        Assert.Equal(expected, ResourceUtil.HumanReadableFilesize(size));
}
