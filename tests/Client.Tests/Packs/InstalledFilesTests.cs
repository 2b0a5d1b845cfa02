/// <summary>The check of the game's own files before it starts.</summary>
public sealed class InstalledFilesTests : IDisposable
{
    private readonly string program = Directory.CreateTempSubdirectory("program").FullName;

    /// <summary>
    /// The three packs hold the same five bytes, but two are named in filelist.txt and one only in
    /// the scene folder's own list, so that both lists are tested.
    /// </summary>
    public InstalledFilesTests()
    {
        Directory.CreateDirectory(Path.Combine(program, "android", "scene"));
        foreach (string file in (string[])["android/a.ab", "android/b.ab", "android/scene/c.ab"])
            File.WriteAllText(PathOf(file), "hello");
        const string Hello = "5|5d41402abc4b2a76b9719d911017c592";
        File.WriteAllLines(PathOf("filelist.txt"), [$"android/a.ab|{Hello}", $"android/b.ab|{Hello}"]);
        File.WriteAllLines(PathOf("android/scene/scene.txt"), [$"c.ab|{Hello}"]);
    }

    public void Dispose() => Directory.Delete(program, recursive: true);

    private string PathOf(string file) => Path.Combine(program, file);

    [Theory]
    [InlineData("android/a.ab", null)]
    [InlineData("android/a.ab", "")]
    [InlineData("android/a.ab", "hell")]
    [InlineData("android/b.ab", "hellp")]
    [InlineData("android/scene/c.ab", null)]
    [InlineData("android/scene/scene.txt", null)]
    [InlineData("filelist.txt", "android/a.ab|5")]
    public void What_is_missing_or_changed_is_named(string file, string? content)
    {
        // An intact folder must give nothing first, so that what is named below comes from the one
        // change.
        Assert.Empty(InstalledFiles.FindDamaged(program));
        File.Delete(PathOf(file));
        // With null the file stays deleted. "hell" differs in length already, while "hellp" still
        // has 5 bytes and only its hash gives it away.
        if (content != null)
            File.WriteAllText(PathOf(file), content);
        // A spoilt list is named itself, and not the packs it would have listed.
        Assert.Equal([file], InstalledFiles.FindDamaged(program));
    }
}
